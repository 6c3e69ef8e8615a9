import { expect, test } from 'vitest';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import { neighbourFile } from './neighbourFile';

const listElement = { uuid: 'files' };
const link = { id: 99, provider: 'link' };
const entryWith = (uuid: string, ...files: object[]) =>
  ({ uuid, [valueKey(listElement, 'filesData')]: files }) as unknown as Entry;

const entries = [
  entryWith('a', { id: 1 }, link, { id: 2 }),
  entryWith('b', link),
  entryWith('c', { id: 3 }, { id: 4 }),
];
const archived = entryWith('d', { id: 5 });

test.each([
  [1, undefined, 2],
  [2, 1, 3],
  [3, 2, 4],
  [4, 3, undefined],
  [5, undefined, 1],
])('file %i lies between %s and %s, past links and entries without uploads', (id, previous, next) => {
  const shown = [...entries, archived]
    .flatMap(listEntry => valueOf(listEntry, listElement, 'filesData')!.map(file => ({ file, listEntry })))
    .find(({ file }) => file.id === id)!;
  const idAt = (step: 1 | -1) => neighbourFile(shown, step, { listElement, entries })?.file.id;
  expect([idAt(-1), idAt(1)]).toEqual([previous, next]);
});
