/** Android has all code in the package. */
export function loadTabCode(): void {}
