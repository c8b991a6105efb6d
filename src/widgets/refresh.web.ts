/** A browser has no widgets: there is nobody to ask the school for. */
export const refreshWidgets: typeof import('./refresh').refreshWidgets = async () => {};
