/** Some hosts write their answer as text. */
export const isYes = (answer: unknown): boolean => Boolean(answer) && answer !== 'false' && answer !== '0'
