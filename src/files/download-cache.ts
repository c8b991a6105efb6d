/** Deletes every downloaded attachment. None are kept yet. */
export async function clearAttachmentCache(): Promise<void> {}
