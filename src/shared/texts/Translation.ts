/** The rows of an English table in another language. */
export type Translated<English> = { readonly [Key in keyof English]: string };
