/** The rows of an English table in another language. */
export type Translated<English> = { readonly [Key in keyof English]: string };

/** A table that still lacks rows, which show in English. */
export type Unfinished<English> = Partial<Translated<English>>;
