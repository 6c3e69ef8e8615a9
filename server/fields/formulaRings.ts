import { cyclicFormulas } from '@/shared/formula/cyclicFormulas';
import type { Element } from '@/shared/records/element';
import type { Context } from '../core/Context';
import { schemaOf } from './schemaOf';

/** The live field of any list. */
export const findField =
  (c: Context) =>
  (uuid: string): Element | undefined => {
    const [listId] = c.db.column<number>('SELECT listId FROM elements WHERE uuid = ?', [uuid]);
    return listId === undefined ? undefined : schemaOf(c, listId).elementByUuid.get(uuid);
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
