/** In characters: of a name, and of a description. */
export const MAX_LENGTH_MEDIUM = 100;
export const MAX_LENGTH_LONG = 500;
