import { uniq } from 'es-toolkit';
import { filterTermModi as modi } from '@/shared/constants/filters';
import { getAllFilterTerms } from '@/shared/filters/getAllFilterTerms';
import type { FilterTree } from '@/shared/records/view';
import { VoxnikStore } from '@/shell/services';

/**
 * The personal tags that a new entry needs to pass the filter. If the filter accepts any tag, it gets the primary one.
 */
export async function tagsWantedBy(filter: FilterTree | null | undefined): Promise<number[]> {
  const terms = getAllFilterTerms(filter).filter(term => term.type === 'userTags');
  const named = terms.flatMap(({ modus, negated, tagIds }) =>
    !negated && (modus === modi.CONTAINS || modus === modi.EQUALS) ? ((tagIds as number[] | undefined) ?? []) : [],
  );
  const wantsAny = terms.some(({ modus, negated }) => negated && modus === modi.EMPTY);
  const primary = wantsAny ? (await VoxnikStore().userTags().load()).filter(tag => tag.isPrimary) : [];
  return uniq([...named, ...primary.map(tag => tag.id)]);
}
