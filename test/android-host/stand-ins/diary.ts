const lines: string[] = [];
export const note = (line: string) => void lines.push(line);

/** What the app has asked of the phone's devices, in order. */
export const diary = () => lines;

const words: string[] = [];
export const hear = (text: string) => void words.push(text);

/** What the app has had a screen reader say, in order. */
export const heard = () => words;
