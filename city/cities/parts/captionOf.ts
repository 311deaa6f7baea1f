/** The label of a row, for a place below its value. */
export const captionOf = (label: string) => label.replace(/[:：]\s*$/, '')
