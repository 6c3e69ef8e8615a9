import { perChange } from '../core/change';
import { Refusal } from '../core/Refusal';

/** Of all texts that the terms of a request compare. To look for a term takes up to 6 ns for each. */
const mostLetters = 1_000_000_000;

/** Comparing even an empty text takes as long as reading so many. */
const lettersPerText = 20;

/** Shorter texts are made lower-case anew faster than they are found again. */
const shortestKnown = 100;

const mostKnown = 20;

/** For the filters of a request: all terms look at an entry in turn, so its long texts are made lower-case only once. */
export const lowerCaseOf = perChange(() => {
  const known = new Map<string, string>();
  let letters = 0;
  return (text: string): string => {
    letters += text.length + lettersPerText;
    if (letters > mostLetters) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_STORE');
    if (text.length < shortestKnown) return text.toLowerCase();
    let lowerCase = known.get(text);
    if (lowerCase === undefined) {
      if (known.size === mostKnown) known.clear();
      known.set(text, (lowerCase = text.toLowerCase()));
    }
    return lowerCase;
  };
});
