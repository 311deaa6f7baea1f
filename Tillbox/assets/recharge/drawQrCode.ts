/** The QR code of a text as the address of a PNG picture. Its code loads when it is needed. */
export async function drawQrCode(text: string): Promise<string> {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, { width: 660, margin: 2 })
}
