import { expect, test } from 'vitest';
import { valueKey, type DependencyTag, type Entry } from '@/shared/records/entry';
import { OutlineTree } from '../common/outline/OutlineTree';
import { arrowsOf, lagSpan, linksIn } from './dependencyLinks';

const outline = { uuid: 'outline' };
const field = { uuid: 'dependencies' };

let entries = 0;
const entry = (uuid: string, { children = [] as string[], after = [] as string[] } = {}) =>
  ({
    uuid,
    [valueKey(outline, 'sortOrder')]: entries++,
    [valueKey(outline, 'references')]: children,
    [valueKey(field, 'references')]: after,
  }) as unknown as Entry;

const tree = new OutlineTree(
  [
    entry('plan', { children: ['draft', 'review'] }),
    entry('draft'),
    entry('review', { after: ['draft', 'elsewhere'] }),
    entry('build', { after: ['draft', 'test'] }),
    entry('test', { after: ['review'] }),
  ],
  outline,
);

function arrowsWith({ collapsed = [] as string[], filteredOut = [] as string[] }) {
  const isCollapsed = (uuid: string) => collapsed.includes(uuid);
  const rows = tree.unfolded(isCollapsed).filter(({ uuid }) => !filteredOut.includes(uuid));
  const rowOf = (uuid: string) => rows.findIndex(row => row.uuid === uuid);
  return arrowsOf(linksIn(tree, field), { tree, rowOf, isCollapsed }).map(
    ({ id, tip, end }) => `${id} ${tip.row}${tip.hull ? ' hull' : ''} < ${end.row}${end.hull ? ' hull' : ''}`,
  );
}

test('arrows end at the rows that are on show', () => {
  expect(arrowsWith({})).toEqual(['review-draft 2 < 1', 'build-draft 3 < 1', 'build-test 3 < 4', 'test-review 4 < 2']);
  expect(arrowsWith({ collapsed: ['plan'] })).toEqual([
    'build-draft 1 < 0 hull',
    'build-test 1 < 2',
    'test-review 2 < 0 hull',
  ]);
  expect(arrowsWith({ filteredOut: ['test', 'review'] })).toEqual([
    'review-draft -1 < 1',
    'build-draft 2 < 1',
    'build-test 2 < -1',
  ]);
});

test.each<[lag: string | undefined, span: unknown]>([
  ['2 day', { start: 11, end: 12, isLead: false }],
  ['-2 day', { start: 9, end: 10, isLead: true }],
  ['1 week', { start: 11, end: 17, isLead: false }],
  ['0 day', null],
  [undefined, null],
])('after a predecessor that ends on day 10, a lag of %s covers %o', (lag, span) => {
  const tag: DependencyTag = { type: 'sf', lag };
  expect(lagSpan(tag, { start: 8, end: 10 })).toEqual(span);
});
