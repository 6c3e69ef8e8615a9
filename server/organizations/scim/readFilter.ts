/*
 * Turns the text of a filter into a test of records. The nested functions of `readFilter` read the
 * tokens from left to right and share the position `at`. `anyOf` reads `allOf`, which reads
 * `term`, so `and` binds tighter than `or`. The text is read to its end before a record is tested,
 * so a malformed filter is refused even where there are no records.
 */
import { isRecord } from '../../core/shapes';
import { ScimRefusal } from './ScimRefusal';

type Test = (record: unknown) => boolean;

/** Longer ones could be nested so deeply that reading them overflows the stack. */
const longestFilter = 1000;
/**
 * The lone quote at the end catches a text that is never closed. Without it the quote would be
 * skipped, and `a eq "1` would read as `a eq 1`.
 */
const token = /"(?:[^"\\]|\\.)*"|[()[\]]|[^\s()[\]"]+|"/g;
const withCase = new Set(['id', 'externalid']);

/**
 * Both sides have been through `comparable`, so order is that of texts. `ne` and `pr` are handled
 * in `comparison`.
 */
const comparisons: Record<string, (actual: string, wanted: string) => boolean> = {
  eq: (actual, wanted) => actual === wanted,
  co: (actual, wanted) => actual.includes(wanted),
  sw: (actual, wanted) => actual.startsWith(wanted),
  ew: (actual, wanted) => actual.endsWith(wanted),
  gt: (actual, wanted) => actual > wanted,
  ge: (actual, wanted) => actual >= wanted,
  lt: (actual, wanted) => actual < wanted,
  le: (actual, wanted) => actual <= wanted,
};

/** What a path leads to, through every item of a list. The names of attributes have no case. */
function valuesAt(record: unknown, [name, ...rest]: string[]): unknown[] {
  if (Array.isArray(record)) return record.flatMap(item => valuesAt(item, name === undefined ? [] : [name, ...rest]));
  // Null gives no value, but `false` and an empty text do, so `pr` holds for them.
  if (name === undefined) return record == null ? [] : [record];
  if (!isRecord(record)) return [];
  const key = Object.keys(record).find(each => each.toLowerCase() === name);
  return key === undefined ? [] : valuesAt(record[key], rest);
}

/** Times may be written with or without milliseconds; other texts are compared without regard to case. */
function comparable(value: unknown, name: string | undefined): string {
  const text = String(value);
  // "2011-05-13T04:42:34Z" becomes "2011-05-13T04:42:34.000Z", and the order of such texts is the
  // order of time.
  const time = /^\d{4}-\d\d-\d\dT/.test(text) ? Date.parse(text) : Number.NaN;
  if (!Number.isNaN(time)) return new Date(time).toISOString();
  return name && withCase.has(name) ? text : text.toLowerCase();
}

/** A filter of RFC 7644, section 3.4.2.2, as a test of records. */
export function readFilter(text: string): Test {
  // Too long a text leaves no tokens, which fails in `comparison` for want of an operator.
  const tokens = text.length > longestFilter ? [] : (text.match(token) ?? []);
  let at = 0;

  const fail = () => new ScimRefusal('invalidFilter', `This filter cannot be read: ${text.slice(0, 100)}`);
  // Moves on only if the word is there. A quoted token keeps its quotes, so the value "and" is not
  // taken for the word.
  const takes = (word: string) => tokens[at]?.toLowerCase() === word && ++at > 0;
  function need(word: string) {
    if (!takes(word)) throw fail();
  }

  function literal(): unknown {
    try {
      return JSON.parse(tokens[at++] ?? '');
    } catch {
      throw fail();
    }
  }

  function comparison(path: string[]): Test {
    const operator = (tokens[at++] ?? '').toLowerCase();
    if (operator === 'pr') return record => valuesAt(record, path).length > 0;
    const compare = comparisons[operator === 'ne' ? 'eq' : operator];
    if (!compare) throw fail();
    const given = literal();
    const name = path.at(-1);
    const wanted = comparable(given, name);
    const isSo: Test = record => {
      const values = valuesAt(record, path);
      if (given === null) return !values.length;
      // Where an attribute is a list of records, a filter compares their `value`.
      return values.some(value => compare(comparable(isRecord(value) ? value.value : value, name), wanted));
    };
    // Over a list, `ne` holds only if no item is equal; one differing item is not enough.
    return operator === 'ne' ? record => !isSo(record) : isSo;
  }

  function term(): Test {
    // `not` covers a single term: `not (a pr) and b pr` negates only the first part.
    if (takes('not')) {
      const test = term();
      return record => !test(record);
    }
    if (takes('(')) {
      const test = anyOf();
      need(')');
      return test;
    }
    const path = (tokens[at++] ?? '')
      .toLowerCase()
      .replace(/^urn:.*:/, '')
      .split('.');
    if (!takes('[')) return comparison(path);
    const within = anyOf();
    need(']');
    // In `emails[type eq "home"].value ew "jensen.org"`, the token ".value" starts a comparison on
    // the very item that fits the brackets.
    const rest = tokens[at]?.startsWith('.') ? comparison(tokens[at++]!.slice(1).toLowerCase().split('.')) : () => true;
    return record => valuesAt(record, path).some(item => within(item) && rest(item));
  }

  function allOf(): Test {
    const tests = [term()];
    while (takes('and')) tests.push(term());
    return record => tests.every(test => test(record));
  }

  function anyOf(): Test {
    const tests = [allOf()];
    while (takes('or')) tests.push(allOf());
    return record => tests.some(test => test(record));
  }

  const test = anyOf();
  // Tokens left over, as in `title pr)`, make the whole filter invalid.
  if (at !== tokens.length) throw fail();
  return test;
}
