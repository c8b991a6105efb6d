/** Deletes the messages that still wait on the device to be sent. None are kept yet. */
export async function clearOutboxStorage(): Promise<void> {}
