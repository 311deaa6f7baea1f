interface Notice {
  title?: string
  message: string
  /** The label of the only button, which closes the notice. */
  button: string
}

/** A notice that the user has to close. */
export async function tellUser({ title, message, button }: Notice) {
  const { showDialog } = await import('./dialog')
  await showDialog({ title, message, confirmButtonText: button, confirmButtonColor: '#38BDF8' })
}
