/** Android has all code in the package. */
export function loadTabCode(_views: { load: () => Promise<unknown> }[], _without: string): void {}
