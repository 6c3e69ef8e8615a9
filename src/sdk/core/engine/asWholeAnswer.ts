import type { PublishOptions } from '../resources/State';

/**
 * How the server's answer with a whole set is taken in. If the set was known before, the screens are told of additions
 * now: the push that follows finds them in the state already, and so tells nothing.
 */
export const asWholeAnswer = (set: { isKnown: boolean }): PublishOptions => ({
  publish: set.isKnown ? 'all' : 'known',
});
