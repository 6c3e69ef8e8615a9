import type { FilterTerm, FilterTree } from '../records/view';

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The terms of a tree in the order of its keys. Whatever is neither a group nor a term is passed over. */
export function getAllFilterTerms(filter: FilterTree | null | undefined): FilterTerm[] {
  return Object.entries(isRecord(filter) ? filter : {}).flatMap(([key, value]) => {
    if (key === 'TERMS') return [value].flat().filter(isRecord);
    return (key === 'AND' || key === 'OR') && isRecord(value) ? getAllFilterTerms(value) : [];
  });
}

export const isFilterEmpty = (filter: FilterTree | null | undefined) => getAllFilterTerms(filter).length === 0;
