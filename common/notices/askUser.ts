interface Question {
  title?: string
  message: string
  no: string
  yes: string
}

/** Has the user choose between two answers. Closing the question is a no. */
export async function askUser({ title, message, no, yes }: Question): Promise<boolean> {
  const { showConfirmDialog } = await import('./dialog')
  return showConfirmDialog({
    title,
    message,
    cancelButtonText: no,
    confirmButtonText: yes,
    confirmButtonColor: '#38BDF8',
  }).then(
    () => true,
    () => false,
  )
}
