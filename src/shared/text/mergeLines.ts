import { sortedIndex } from 'es-toolkit/compat';
import { diffIndices } from 'node-diff3';
import { compileIndexOf } from './compileIndexOf';

export interface Comparison<Line> {
  /** Lines with the same key have the same text. */
  keyOf(line: Line): string;
  /** Whether two lines with the same text are the same in everything else. */
  isSame(a: Line, b: Line): boolean;
  /** How closely it belongs to the line above, as an item does to its list. Of two additions, the closer one is first. */
  closeness(line: Line): number;
}

/** Lines `start` to `end` of the base have become lines `from` to `to` of a side. */
interface Change {
  start: number;
  end: number;
  from: number;
  to: number;
}

/** With more pairs of lines than these, everything from the first changed line to the last counts as one change. */
const mostPairs = 1_000_000;

function changesBetween(base: string[], keys: string[]): Change[] {
  const shorter = Math.min(base.length, keys.length);
  let above = 0;
  while (above < shorter && base[above] === keys[above]) above++;
  let below = 0;
  while (below < shorter - above && base[base.length - 1 - below] === keys[keys.length - 1 - below]) below++;
  const [end, to] = [base.length - below, keys.length - below];
  if ((end - above) * (to - above) > mostPairs) return [{ start: above, end, from: above, to }];
  return diffIndices(base.slice(above, end), keys.slice(above, to)).map(({ buffer1, buffer2 }) => {
    const [start, from] = [above + buffer1[0], above + buffer2[0]];
    return { start, end: start + buffer1[1], from, to: from + buffer2[1] };
  });
}

/** The line from its first letter: items of a list all begin alike. */
const withoutMark = (line: string) => line.slice(Math.max(line.search(/\p{L}/u), 0));

/** Whether a line may have become the other one by an edit, which then begins or ends with half of it. */
function isReworded(line: string, other: string): boolean {
  const half = Math.ceil(Math.min(line.length, 100) / 2);
  return half > 0 && (other.startsWith(line.slice(0, half)) || other.endsWith(line.slice(-half)));
}

/** Of several lines that were reworded, each is a change of its own, and so is what was added or deleted between them. */
function lineByLine(base: string[], keys: string[], change: Change): Change[] {
  let { start, from } = change;
  const { end, to } = change;
  if ((end - start) * (to - from) > mostPairs) return [change];
  const [before, after] = [base.slice(start, end).map(withoutMark), keys.slice(from, to).map(withoutMark)];
  const parts: Change[] = [];
  for (let at = start; at < end; at++) {
    let next = from;
    const isPaired = start === at && end - start === to - from;
    while (!isPaired && next < to && !isReworded(before[at - change.start]!, after[next - change.from]!)) next++;
    if (next === to) continue;
    if (start < at || from < next) parts.push({ start, end: at, from, to: next });
    parts.push({ start: at, end: at + 1, from: next, to: next + 1 });
    [start, from] = [at + 1, next + 1];
  }
  if (start < end || from < to) parts.push({ start, end, from, to });
  return parts;
}

/** Whether both changes are about one line, or one of them adds lines where the other has changed some. */
function meet(a: Change, b: Change): boolean {
  const isAddition = a.start === a.end || b.start === b.end;
  return isAddition ? a.start <= b.end && b.start <= a.end : a.start < b.end && b.start < a.end;
}

const isInWord = (letter: string | undefined) => /[\p{L}\p{N}]/u.test(letter ?? '');

/** Whether the longer line may have gone on from the other one. */
function isWithin(line: string, longer: string): boolean {
  const at = compileIndexOf(line)(longer);
  return at >= 0 && !isInWord(longer[at - 1]) && !isInWord(longer[at + line.length]);
}

function placesOf(keys: string[], changes: Change[]): Map<string, number[]> {
  const places = new Map<string, number[]>();
  for (const { from, to } of changes)
    for (let at = from; at < to; at++) {
      const known = places.get(keys[at]!);
      if (known) known.push(at);
      else places.set(keys[at]!, [at]);
    }
  return places;
}

/** The changes whose lines do not stand at the same place in the other side's yet. After a repeated save, none is new. */
function findNew(keys: string[], changes: Change[], otherKeys: string[], others: Change[]): Set<Change> {
  let places: Map<string, number[]> | undefined;

  function isKnown(change: Change): boolean {
    const met = others.filter(other => meet(change, other));
    if (!met.length) return false;
    const { start, end, from, to } = change;
    const same = met.find(other => other.start <= start && end <= other.end);
    if (same && end - start === 1 && to - from === 1) {
      const at = same.from + start - same.start;
      if (at < same.to && isWithin(keys[from]!, otherKeys[at]!)) return true;
    }
    // Mostly spares the index where both have rewritten a long text.
    if (to - from > 1000 && !otherKeys.includes(keys[from]!)) return false;
    places ??= placesOf(otherKeys, others);
    let next = met[0]!.from;
    for (let at = from; at < to; at++) {
      const known = places.get(keys[at]!) ?? [];
      next = (known[sortedIndex(known, next)] ?? Infinity) + 1;
      if (next > met.at(-1)!.to) return false;
    }
    return true;
  }
  return new Set(changes.filter(change => !isKnown(change)));
}

/**
 * Applies what two sides have changed in the lines of `base`. Of a line that both have changed, both versions stay,
 * theirs first.
 */
export function mergeLines<Line>(
  base: Line[],
  theirs: Line[],
  mine: Line[],
  { keyOf, isSame, closeness }: Comparison<Line>,
): Line[] {
  const baseKeys = base.map(keyOf);
  const sideOf = (lines: Line[]) => {
    const keys = lines.map(keyOf);
    const runs = changesBetween(baseKeys, keys);
    return {
      lines,
      keys,
      runs,
      changes: runs.flatMap(run => lineByLine(baseKeys, keys, run)),
      next: 0,
      goneTo: 0,
      shift: 0,
    };
  };
  const [their, my] = [sideOf(theirs), sideOf(mine)];
  const myNew = findNew(my.keys, my.changes, their.keys, their.runs);
  const theirNew = findNew(their.keys, their.changes, my.keys, [...myNew]);

  const merged: Line[] = [];
  function takeFrom(side: typeof my, added: Set<Change>, change: Change | undefined) {
    if (!change) return;
    side.next++;
    side.goneTo = change.end;
    side.shift = change.to - change.end;
    if (added.has(change)) for (let i = change.from; i < change.to; i++) merged.push(side.lines[i]!);
  }
  const closenessOf = (side: typeof my, change: Change | undefined) =>
    change && change.from < change.to ? closeness(side.lines[change.from]!) : 0;

  /** Takes what was added above this line of the base, or what has become of the line. */
  function takeBoth(at: number, isAddition: boolean) {
    const [theirChange, myChange] = [their, my].map(({ changes, next }) => {
      const change = changes[next];
      return change?.start === at && (change.end === at) === isAddition ? change : undefined;
    });
    const isMineFirst = closenessOf(my, myChange) > closenessOf(their, theirChange);
    if (isMineFirst) takeFrom(my, myNew, myChange);
    takeFrom(their, theirNew, theirChange);
    if (!isMineFirst) takeFrom(my, myNew, myChange);
  }
  for (let at = 0; at <= base.length; at++) {
    takeBoth(at, true);
    takeBoth(at, false);
    if (at === base.length || at < their.goneTo || at < my.goneTo) continue;
    const theirLine = their.lines[at + their.shift]!;
    merged.push(isSame(theirLine, base[at]!) ? my.lines[at + my.shift]! : theirLine);
  }
  return merged;
}
