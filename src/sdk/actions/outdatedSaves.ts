import { isError } from '@/shared/constants/errorCodes';

/** Removing what somebody else has removed already is no failure. */
export const unlessGone = <Answer>(removal: Promise<Answer>): Promise<Answer | null> =>
  removal.catch((error: unknown) => (isError(error, 'NOT_FOUND') ? null : Promise.reject(error)));

/** A uuid that is taken was taken by an earlier try, provided that the record is where it was to be made. */
export const orExisting = <Answer>(creation: Promise<Answer>, load: () => Promise<Answer>): Promise<Answer> =>
  creation.catch(async (error: unknown) => {
    if (!isError(error, 'RESOURCE_ALREADY_EXISTS')) throw error;
    return (await unlessGone(load())) ?? Promise.reject(error);
  });
