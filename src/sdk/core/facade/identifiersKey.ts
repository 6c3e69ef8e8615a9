/** Equal for equal identifiers, in whatever order their keys were written; 5 and "5" differ. */
export const identifiersKey = (identifiers: object): string =>
  JSON.stringify(identifiers, Object.keys(identifiers).sort());
