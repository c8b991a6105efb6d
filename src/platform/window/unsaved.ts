/** Tells of typed input that would be lost with the page. A phone has no page to leave: Back asks by itself. */
export function useUnsavedInput(_unsaved: boolean) {}
