/** For a part of this length, the language's own search is quick enough on any text. */
const quickLength = 16;

/**
 * The search for a part of texts, with the results of `indexOf`. That one compares a long part anew at each letter of a
 * text that repeats the part's beginning, which can take minutes. This reads such a text once.
 */
export function compileIndexOf(part: string): (text: string, from?: number) => number {
  if (part.length <= quickLength) return (text, from) => text.indexOf(part, from);
  const beginning = part.slice(0, quickLength);

  /** For each beginning of the part: how many letters at its end are the part's first letters again. */
  let repeated: number[] | undefined;
  /** How many of the part's letters are found in a row with this one, after so many before it. */
  function foundWith(letter: number, found: number): number {
    while (found > 0 && part.charCodeAt(found) !== letter) found = repeated![found - 1]!;
    return part.charCodeAt(found) === letter ? found + 1 : 0;
  }
  function findRepeated() {
    repeated = [0];
    for (let at = 1; at < part.length; at++) repeated.push(foundWith(part.charCodeAt(at), repeated[at - 1]!));
  }

  return (text, from = 0) => {
    let at = text.length - from < part.length ? -1 : text.indexOf(beginning, from);
    if (at < 0) return -1;
    if (!repeated) findRepeated();
    for (let found = 0; at < text.length; at++) {
      found = foundWith(text.charCodeAt(at), found);
      if (found === part.length) return at + 1 - found;
    }
    return -1;
  };
}
