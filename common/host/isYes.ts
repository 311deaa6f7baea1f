/** Whether the host has answered yes. Some hosts answer in text, such as "false". */
export const isYes = (answer: unknown): boolean => Boolean(answer) && answer !== 'false' && answer !== '0'
