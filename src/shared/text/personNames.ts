export function parseFullname(fullname: string | null | undefined): { firstName: string; lastName: string } {
  const name = fullname ?? '';
  const lastBlank = name.lastIndexOf(' ');
  if (lastBlank < 0) return { firstName: name, lastName: '' };
  return { firstName: name.slice(0, lastBlank), lastName: name.slice(lastBlank + 1) };
}

/** At most four units, and never half a character. */
export function buildInitialsFromFullname(fullname: string | null | undefined): string {
  const firstCharacters = fullname?.match(/(?<!\S)\S/gu) ?? [];
  return firstCharacters
    .join('')
    .toUpperCase()
    .slice(0, 4)
    .replace(/\p{Surrogate}/gu, '');
}
