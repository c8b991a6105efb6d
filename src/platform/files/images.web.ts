// The browser keeps its own cache of pictures, which a page cannot clear.
export const clearImageCaches: typeof import('./images').clearImageCaches = async () => {};
