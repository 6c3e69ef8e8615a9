/**
 * Changes that merge with what others have saved meanwhile. `mergeBase` holds, under the same keys, what the edit began
 * from. Changes without it replace.
 */
export type Edit<Changes, Merged extends keyof Changes = keyof Changes> = Changes & {
  mergeBase?: Partial<Pick<Changes, Merged>>;
};
