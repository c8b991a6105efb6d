/** Draws the home-screen widgets anew. There are none yet. */
export async function refreshWidgets(_options: { force?: boolean } = {}): Promise<void> {}
