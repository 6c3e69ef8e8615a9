import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { readDrawnMap } from '../mindmap/DrawnMap';
import { seededRandom } from '../testing/seededRandom';
import { mergeMindmapData } from './mergeDrawnMaps';

interface Node {
  id: string;
  offset: { x: number; y: number };
  children: Node[];
}

/** "r(a5(b c) d)" is a tree; a number is how far its node has been moved. */
function draw(sketch: string) {
  if (!sketch) return null;
  const entries: Record<string, string> = {};
  const words = sketch.match(/[a-z]\d*|[()]/g)!;
  function siblings(): Node[] {
    const nodes: Node[] = [];
    for (let word = words.shift(); word && word !== ')'; word = words.shift()) {
      if (word === '(') nodes.at(-1)!.children = siblings();
      else nodes.push({ id: word[0]!, offset: { x: Number(word.slice(1)), y: 0 }, children: [] });
      if (word !== '(') entries[word[0]!] = `entry ${word[0]}`;
    }
    return nodes;
  }
  return { mindmapDocument: { mindmap: { root: siblings()[0] } }, nodeIdToEntryUuidMap: entries };
}

function sketch(data: unknown): string {
  const map = readDrawnMap(data);
  function write(id: string): string {
    const { offset, childIds } = map!.nodes.get(id)!;
    return `${id}${offset.x || ''}${childIds.length ? `(${childIds.map(write).join(' ')})` : ''}`;
  }
  return map ? write(map.rootId) : '';
}

test.each([
  ['each moves another node', 'r(a b)', 'r(a5 b)', 'r(a b7)', 'r(a5 b7)'],
  ['each adds one', 'r(a)', 'r(a x)', 'r(a y)', 'r(a x y)'],
  ['each begins the map', '', 'r(a)', 's(b)', 'r(a s(b))'],
  ['a removed branch stays away', 'r(a(b) c)', 'r(c)', 'r(a5(b) c)', 'r(c)'],
  ['what was hung on a removed node moves up', 'r(a(b))', 'r', 'r(a(b(x)))', 'r(x)'],
  ['my removal leaves what they added', 'r(a(b))', 'r(a(b(x)))', 'r', 'r(x)'],
  ['one moves a node, the other hangs it elsewhere', 'r(a b)', 'r(a b5)', 'r(a(b))', 'r(a(b5))'],
  ['each hangs one on the other’s', 'r(a b)', 'r(b(a))', 'r(a(b))', 'r(b(a))'],
  ['a cleared map stays cleared', 'r(a)', '', 'r(a5)', ''],
  ['my clearing counts', 'r(a)', 'r(a5)', '', ''],
  ['they cleared it and began anew', 'r(a)', 's', 'r(a x)', 's(x)'],
])('%s, also when it meets its own result', (_, base, held, edited, merged) => {
  for (const met of [held, merged]) expect(sketch(mergeMindmapData(draw(met), draw(edited), draw(base)))).toBe(merged);
});

test('any two edits give one tree that holds every node which neither has removed', () => {
  const { below } = seededRandom(1);
  const ids = [...'rabcdefg'];
  const some = () => {
    const children = new Map<string, string[]>([['r', []]]);
    for (const id of ids.slice(1).toSorted(() => below(3) - 1)) {
      if (below(4) === 0) continue;
      [...children.values()][below(children.size)]!.push(id);
      children.set(id, []);
    }
    const write = (id: string): string => `${id}(${children.get(id)!.map(write).join(' ')})`;
    return draw(write('r'));
  };
  for (const _ of range(1000)) {
    const [held, edited, base] = [some(), some(), some()];
    const [has, hasEdited, hasBase, result] = [held, edited, base, mergeMindmapData(held, edited, base)].map(data => {
      const { nodes } = readDrawnMap(data)!;
      return (id: string) => nodes.has(id);
    });
    const stays = (id: string) => (hasBase!(id) ? has!(id) && hasEdited!(id) : has!(id) || hasEdited!(id));
    expect(ids.filter(result!)).toEqual(ids.filter(stays));
  }
});
