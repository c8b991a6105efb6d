/** What the screen of a session that could not be loaded shows. */
export type SessionFailure = { message: string; code?: string; status?: number; detail?: string };
