/** Resolves to a QR code as the data URL of a PNG. The library loads on the first call. */
export async function drawQrCode(text: string): Promise<string> {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, { width: 660, margin: 2 })
}
