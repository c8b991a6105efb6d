/** Ids that came from outside (links, pushes, route parameters) go into addresses only when they fit this. */
const ID_PATTERN = /^[A-Za-z0-9_-]{1,128}$/;

export const isId = (value: unknown): value is string => typeof value === 'string' && ID_PATTERN.test(value);
