import { perChange } from '../core/change';
import { Refusal } from '../core/Refusal';

/** In all texts that the terms of a request compare. To look for a term takes up to 6 ns for each. */
const mostLetters = 500_000_000;

/** Comparing even an empty text takes as long as reading so many. */
const lettersPerText = 20;

const mostKnown = 20;

/** For the filters of a request: all terms look at an entry in turn, so its long texts are made lower-case only once. */
export const lowerCaseOf = perChange(() => {
  /** The last text of each length, which is found faster than by its letters. */
  const known = new Map<number, { text: string; lowerCase: string }>();
  let letters = 0;
  return (text: string): string => {
    letters += text.length + lettersPerText;
    if (letters > mostLetters) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_STORE');
    const last = known.get(text.length);
    if (last?.text === text) return last.lowerCase;
    const lowerCase = text.toLowerCase();
    if (known.size === mostKnown) known.clear();
    known.set(text.length, { text, lowerCase });
    return lowerCase;
  };
});
