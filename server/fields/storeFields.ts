import type { Context } from '../core/Context';
import { totalWeight, withinTotal } from '../core/withinSize';

const weight = totalWeight('description', 'businessData', 'elementData');

/** Does the writing unless the list's fields are then too much to be read together, as they always are, deleted ones too. */
export const storeFields = <Result>(c: Context, listId: number, isAdded: boolean, write: () => Result): Result =>
  withinTotal(
    () => c.db.column<number>(`SELECT ${weight} FROM elements WHERE listId = ?`, [listId])[0]!,
    isAdded,
    write,
  );
