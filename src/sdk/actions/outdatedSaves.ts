import { isError } from '@/shared/constants/errorCodes';
import type { WritableCollection } from '../core/resources/Data';
import type { Key } from '../core/resources/tables';

/** Removing what somebody else has removed already is no failure. */
export const unlessGone = <Answer>(removal: Promise<Answer>): Promise<Answer | null> =>
  removal.catch((error: unknown) => (isError(error, 'NOT_FOUND') ? null : Promise.reject(error)));

/** If the uuid is taken and the record is where it was to be made, then an earlier try has made it. */
export const orExisting = <Answer>(creation: Promise<Answer>, load: () => Promise<Answer>): Promise<Answer> =>
  creation.catch(async (error: unknown) => {
    if (!isError(error, 'RESOURCE_ALREADY_EXISTS')) throw error;
    return (await unlessGone(load())) ?? Promise.reject(error);
  });

/**
 * Ends a removal. With the trashed record's time, if the server has sent it, late pushes cannot bring the record back.
 */
export function takeOut<Item, K extends Key>(collection: WritableCollection<Item, K>, key: K, trashed?: Item | null) {
  if (trashed) collection.set(trashed);
  collection.delete(key);
}
