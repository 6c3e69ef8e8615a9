// Helpers that only outside scripts use.
import { clamp, range } from 'es-toolkit';
import { ascending, sortOrderOf } from '@/shared/entries/entryOrder';
import type { Entry } from '@/shared/records/entry';
import { validateParameters } from '@/shared/validateParameters';

export function hexToRgba(hex: string, alpha = 1): string {
  const digits = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(hex)?.[1];
  if (!digits) {
    console.error('Invalid hexadecimal', hex);
    return 'rgba(0,0,0,0)';
  }
  const pairs = (digits.length === 3 ? digits.replace(/./g, '$&$&') : digits).match(/../g)!;
  return `rgba(${pairs.map(pair => Number.parseInt(pair, 16)).join(',')}, ${clamp(alpha, 0, 1)})`;
}

type Time = Date | number | string;

export const isDateBetweenMinMax = (date: Time, minimum: Time, maximum: Time) =>
  !(new Date(date) < new Date(minimum) || new Date(date) > new Date(maximum));

export const capitaliseFirstLetter = (text: string) => text.replace(/^./u, letter => letter.toUpperCase());

export const normalizePath = (path: string) => path.replace(/\/$/, '');

export function createNumberArray(params: { start?: number; length: number }): number[] {
  const { start, length } = validateParameters(params, {
    start: { type: 'number', default: 0 },
    length: { type: 'number', customCheck: length => Number(length) >= 0 },
  });
  return range(start, start + length);
}

type Placed = Pick<Entry, 'uuid' | 'id' | 'sortOrder'> & Record<string, unknown>;
type SortKey = string | ((entry: Placed) => unknown);

/** The position that the entry takes among the others. A gap in the list stays behind the entry before it. */
export function findIndexOfListEntryViaSortOrderAndId(params: {
  listEntries: readonly (Placed | null)[];
  listEntry: Placed;
  preSort?: SortKey[];
  postSort?: SortKey[];
}): number {
  const { listEntries, listEntry, preSort, postSort } = validateParameters(params, {
    listEntries: { type: 'array' },
    listEntry: { type: 'object' },
    preSort: { type: 'array', default: [] },
    postSort: { type: 'array', default: [] },
  });
  const keys: SortKey[] = [...preSort, sortOrderOf, 'id', ...postSort];
  let values: unknown[] | undefined;
  const rows = [...listEntries, listEntry].map(entry => {
    if (entry) values = keys.map(key => (typeof key === 'string' ? entry[key] : key(entry)));
    return { uuid: entry?.uuid, values };
  });
  const compare = (a: unknown, b: unknown) =>
    Number(a == null) - Number(b == null) || ascending(a as number, b as number);
  return rows
    .toSorted(({ values: a }, { values: b }) =>
      a && b ? (a.map((value, index) => compare(value, b[index])).find(Boolean) ?? 0) : Number(!!a) - Number(!!b),
    )
    .findIndex(({ uuid }) => uuid === listEntry.uuid);
}

export function getNamespaceEventsFn(namespace: string) {
  return (events: string | string[] = [''], surplus?: unknown) => {
    if (surplus !== undefined)
      console.error(
        'namespaceEvents only accepts one parameter, which can be an array. Got invalid second parameter:',
        surplus,
      );
    return (typeof events === 'string' ? events.split(' ') : events).map(name => `${name}.${namespace}`).join(' ');
  };
}

export const isAttributeTruthy = (attributes: Record<string, unknown>, name: string) =>
  ['', 'true', name].some(truthy => attributes[name] === truthy);

export function startPerformanceTest(name: string) {
  const start = Date.now();
  return <T>(result: T): T => {
    console.info(name, 'took', Date.now() - start, 'ms', '(result was', result ? 'truthy' : 'falsy', ')');
    return result;
  };
}

const busy = new Set<string>();

/** Refuses a second start under the same identifier until the first has ended. It does not queue. */
export async function preventParallelPromiseExecution<T>(identifier: string, start: () => Promise<T>): Promise<T> {
  if (busy.has(identifier))
    throw `starting promise asynchronously prevented by preventParallelPromiseExecution, identifier: ${identifier}`;
  busy.add(identifier);
  try {
    return await start();
  } finally {
    busy.delete(identifier);
  }
}
