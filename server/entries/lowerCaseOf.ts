import { perChange } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { heldUpFor } from '../core/turns';

/** In milliseconds. Nobody else is served while the texts of a list are compared. */
const longestFilter = 2000;

/** To look for a term in so many letters takes about a millisecond. Even an empty text counts as some of them. */
const lettersBetweenLooks = 1_000_000;
const lettersPerText = 20;

const mostKnown = 20;

/** The last text of each length, which is found faster than by its letters. */
const knownTexts = perChange(() => ({ byLength: new Map<number, { text: string; lowerCase: string }>() }));

/** For the filters of a request: all terms look at an entry in turn, so its long texts are made lower-case only once. */
export function lowerCaseOf(c: Context): (text: string) => string {
  const known = knownTexts(c);
  const begin = c.clock.now();
  let letters = 0;
  return text => {
    letters += text.length + lettersPerText;
    if (letters > lettersBetweenLooks) {
      letters = 0;
      // Neither what came before nor the turns of others count.
      if (Math.min(c.clock.now() - begin, heldUpFor(c)) > longestFilter)
        throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MUCH_TO_LOOK_THROUGH');
    }
    const last = known.byLength.get(text.length);
    if (last?.text === text) return last.lowerCase;
    const lowerCase = text.toLowerCase();
    // Node frees what a map held before `clear` only when it looks through all of its memory.
    if (known.byLength.size === mostKnown) known.byLength = new Map();
    known.byLength.set(text.length, { text, lowerCase });
    return lowerCase;
  };
}
