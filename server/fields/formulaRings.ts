import { cyclicFormulas } from '@/shared/formula/cyclicFormulas';
import type { Element } from '@/shared/records/element';
import type { Context } from '../core/Context';
import { schemaOf } from './schemaOf';

/** The live field of any list, as far as formulas depend on it. */
export const findField = (c: Context) => (uuid: string) => {
  const found = c.db.get<{ elementcategory: number; listId: number; formulaWithIds: string | null }>(
    `SELECT elementcategory, listId, elementData ->> 'formulaWithIds' AS formulaWithIds FROM elements
      WHERE uuid = ? AND deprecated_at IS NULL`,
    [uuid],
  );
  return found && { uuid, ...found, elementData: { formulaWithIds: found.formulaWithIds ?? undefined } };
};

/** Saving refuses a ring. Some are older than that check. */
export const isInRing = (c: Context, { listId, uuid }: Element): boolean =>
  c.db
    .remember('elements', `formulas in rings from ${listId}`, () =>
      cyclicFormulas(schemaOf(c, listId).elements, findField(c)),
    )
    .includes(uuid);

/** The lists of all formulas that are in a ring with these fields. */
export const listsInRingWith = (c: Context, fields: readonly Element[]): number[] =>
  cyclicFormulas(fields, findField(c)).flatMap(uuid => findField(c)(uuid)?.listId ?? []);
