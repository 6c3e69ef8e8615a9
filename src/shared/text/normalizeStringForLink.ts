const MAX_LENGTH = 128;

/** The readable end of a list's or an entry's address: "Ärger & Co. 2020" becomes "ärger-co-2020". */
export const normalizeStringForLink = (text: string | null | undefined): string =>
  (text ?? '')
    .toLowerCase()
    .replace(/[^\s\d\p{Ll}]|[\u{10000}-\u{10ffff}]/gu, '')
    .trim()
    .replace(/\s+/g, '-')
    .slice(0, MAX_LENGTH);
