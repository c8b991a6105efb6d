// A browser's own Back button belongs to its history.
export const useBackButton: typeof import('./back').useBackButton = () => {};
