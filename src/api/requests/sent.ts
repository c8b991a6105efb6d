type NullableKey<T> = { [K in keyof T]-?: null extends T[K] ? K : never }[keyof T];

/** A record as the server sends it: a field that the app holds as null may be missing. */
export type Sent<T> = Omit<T, NullableKey<T>> & Partial<Pick<T, NullableKey<T>>>;
