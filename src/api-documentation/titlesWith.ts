/** Those with the query in their title, in any letter case; after a "!", all the others. */
export function titlesWith<T extends { title: string }>(query: string, all: readonly T[]): T[] {
  const isNegated = query.startsWith('!');
  const words = query.slice(isNegated ? 1 : 0).toLowerCase();
  return all.filter(({ title }) => title.toLowerCase().includes(words) !== isNegated);
}
