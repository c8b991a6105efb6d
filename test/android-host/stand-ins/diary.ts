const lines: string[] = [];
export const note = (line: string) => void lines.push(line);

/** What the app has asked of the phone's devices, in order. */
export const diary = () => lines;
