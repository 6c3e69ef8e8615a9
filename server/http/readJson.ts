import { Refusal } from '../core/Refusal';

/** Deeper values overflow the stack of whatever walks them, and would do so at every later read once stored. */
const deepestNesting = 200;
/** A record with one of these keys changes what it inherits, or throws when it is turned into a text. */
const harmfulKeys = new Set(['__proto__', 'constructor', 'toString', 'valueOf']);

/** Parsing takes time and memory by the number of values, of which a large body can hold tens of millions. */
const mostValues = 2_000_000;

/** Counts the marks that begin a value, and those within texts too, which is cheaper than telling them apart. */
function hasTooManyValues(text: string): boolean {
  if (text.length <= mostValues) return false;
  let count = 0;
  for (const mark of ',[{')
    for (let at = text.indexOf(mark); at >= 0; at = text.indexOf(mark, at + 1)) if (++count > mostValues) return true;
  return false;
}

function isHarmless(value: unknown, depth: number): boolean {
  if (typeof value !== 'object' || value === null) return true;
  if (depth > deepestNesting) return false;
  if (Array.isArray(value)) return value.every(inner => isHarmless(inner, depth + 1));
  // Several times as fast as a list of the keys, which counts with hundreds of thousands of records.
  for (const key in value)
    if (harmfulKeys.has(key) || !isHarmless((value as Record<string, unknown>)[key], depth + 1)) return false;
  return true;
}

/** A stranger's JSON text as a value that any code can handle, or a refusal. */
export function readJson(text: string): unknown {
  if (hasTooManyValues(text)) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_LARGE_TO_SEND');
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    throw new Refusal('BAD_REQUEST', 'This is no valid JSON.');
  }
  if (!isHarmless(value, 0)) throw new Refusal('BAD_REQUEST', 'This JSON is nested too deeply, or has a reserved key.');
  return value;
}
