// A browser can hold the app open in several tabs over one storage. On the phone there is only this one.

/** Runs a task while no other tab runs one, so that two never spend the same refresh token. */
export const oneTabAtATime = <T>(task: () => Promise<T>): Promise<T> => task();

/**
 * Starts the other tabs anew: someone else may be signed in now. They stay where they are unless an address is given.
 */
export function restartOtherTabs(_address?: string) {}
