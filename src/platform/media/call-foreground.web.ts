type Foreground = typeof import('./call-foreground');

// A browser keeps a call going by itself, and shows so in its tab.
export const startCallForeground: Foreground['startCallForeground'] = async () => {};
export const stopCallForeground: Foreground['stopCallForeground'] = async () => {};
