/** Takes up the unsent messages that one person left in one school. None are kept yet. */
export async function hydrateOutbox(_owner: { uid: string; tid: string }): Promise<void> {}
