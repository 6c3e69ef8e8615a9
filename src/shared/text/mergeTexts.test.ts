import { expect, test } from 'vitest';
import { textTypes, type TextType } from '../constants/formats';
import { seededRandom } from '../testing/seededRandom';
import { mergeTexts } from './mergeTexts';

const { PLAIN, HTML } = textTypes;

function merge(textType: TextType, base: string, theirs: string, mine: string): string {
  const save = (held: string) => mergeTexts({ text: held, textType }, { text: mine, textType }, base).text;
  const merged = save(theirs);
  expect(save(merged), 'a repeated save changes nothing').toBe(merged);
  return merged;
}

test.each([
  ['neighbouring lines', 'a\nb\nc', 'A\nb\nc', 'a\nB\nc', 'A\nB\nc'],
  ['one line', 'a\nb', 'a\nb x', 'a\nb y', 'a\nb x\nb y'],
  ['one line, alike', 'a\nb', 'a\nb x', 'a\nb x', 'a\nb x'],
  ['one line, on which the other has gone on', 'a\nb', 'a\nb x and y', 'a\nb x', 'a\nb x and y'],
  ['several lines, one of them alike', 'a\nb', 'x\nb 1', 'x\nb 2', 'x\nb 1\nb 2'],
  ['a line that one deletes', 'a\nb\nc', 'a\nB\nc', 'a\nc', 'a\nB\nc'],
  ['a line that the other deletes', 'a\nb\nc', 'a\nc', 'a\nB\nc', 'a\nB\nc'],
  ['a line, above one with which the other goes on', 'a\nb', 'a\nb x\nc', 'a\nd\nb', 'a\nd\nb x\nc'],
  [
    'a checklist',
    '- [ ] tea',
    '- [ ] tea\n- [ ] rice',
    '- [ ] milk\n- [ ] green tea',
    '- [ ] milk\n- [ ] green tea\n- [ ] rice',
  ],
  [
    'an agenda',
    'Food\nMusic\nRoom',
    'Food: cake\nask Bea\nMusic: a band\nRoom: the barn',
    'Food\nMusic\nno techno\nRoom',
    'Food: cake\nask Bea\nMusic: a band\nno techno\nRoom: the barn',
  ],
  ['a text that both replace', 'All fine\nThe end', 'Theirs', 'Mine', 'Theirs\nMine'],
  ['paragraphs at the end', 'a', 'a\n\nb', 'a\n\nc', 'a\n\nb\n\nc'],
  ['lines at the end, one of them alike', 'a', 'a\nb', 'a\nb\nc', 'a\nb\nc'],
  ['a text that was empty', '', 'a', 'b', 'a\nb'],
  ['another line, which is part of theirs', 'a', 'a\nmilk chocolate', 'a\nmilk', 'a\nmilk chocolate\nmilk'],
  ['line breaks of another system', 'a\r\nb', 'a\r\nB', 'A\nb', 'A\nB'],
])('two people change %s', (_, base, theirs, mine, merged) => {
  expect(merge(PLAIN, base, theirs, mine)).toBe(merged);
});

test.each([
  ['below a first line without a block', 'a', 'a<p>b</p>', 'a<p>c</p>', 'a<p>b</p><p>c</p>'],
  [
    'in the <p> into which a browser has put all further lines',
    'a<p><ul><li>b</li></ul><p>c</p></p>',
    'a<p></p><ul><li>B</li></ul><p>c</p><p></p>',
    'a<p><ul><li>b</li></ul><p>C</p></p>',
    'a<ul><li>B</li></ul><p>C</p>',
  ],
  [
    'in a list',
    '<ul><li>a</li><li>b</li></ul>',
    '<ul><li>x</li><li>a</li><li>b<ul><li>z</li></ul></li></ul>',
    '<ul><li>y</li><li>a</li><li>B</li></ul>',
    '<ul><li>x</li><li>y</li><li>a</li><li>B<ul><li>z</li></ul></li></ul>',
  ],
  [
    'below a list, and on in it',
    '<ul><li>a</li></ul>',
    '<ul><li>a</li></ul><p>b</p>',
    '<ul><li>a</li><li>c</li></ul>',
    '<ul><li>a</li><li>c</li></ul><p>b</p>',
  ],
  [
    'in a table',
    '<table><tbody><tr><td>a</td><td></td></tr></tbody></table>',
    '<table><tbody><tr><td>a</td><td></td></tr><tr><td>b</td><td></td></tr></tbody></table>',
    '<table><tbody><tr><td>a</td><td>1</td></tr></tbody></table>',
    '<table><tbody><tr><td>a</td><td>1</td></tr><tr><td>b</td><td></td></tr></tbody></table>',
  ],
  ['between line breaks', '<p>a<br>b</p>', '<p>a<br>B</p>', '<p>x<br>a<br>b</p>', '<p>x<br>a<br>B</p>'],
  [
    'within a format around all paragraphs',
    '<b style="font-weight:normal"><p>a</p><p>b</p></b>',
    '<b style="font-weight:normal"><p>a</p><p>B</p></b>',
    '<b style="font-weight:normal"><p>A</p><p>b</p></b>',
    '<b style="font-weight:normal"><p>A</p><p>B</p></b>',
  ],
  [
    'in a line that Enter in the one above has put into a <p>',
    'a<br>b',
    'a<p>c</p><p>b</p>',
    'a<br>b d',
    'a<p>c</p>b d',
  ],
  [
    'below lines that one deletes, and that the editor of the other writes in its own way',
    '<p>a &quot;b&quot;</p><p><a href="/c" title="" rel="noreferrer">c</a></p><p>d</p>',
    '<p>d</p>',
    '<p>a "b"</p><p><a href="/c" title="" rel="noopener" target="_blank">c</a></p><p>D</p>',
    '<p>D</p>',
  ],
  [
    'lines that differ in a quotation mark, or within the address of a link',
    '<p>a</p>',
    '<p>a</p><p>5"</p><p><a href="/?b=&quot;1&quot;">b</a></p>',
    '<p>a</p><p>5\'</p><p><a href="/?b=&quot;2&quot;">b</a></p>',
    '<p>a</p><p>5"</p><p><a href="/?b=&quot;1&quot;">b</a></p><p>5\'</p><p><a href="/?b=&quot;2&quot;">b</a></p>',
  ],
  ['in a text that is not well formed', '<p>a', '<p>b', '<p>c', '<div><p>b</div><br><div><p>c</div>'],
])('two people write %s', (_, base, theirs, mine, merged) => {
  expect(merge(HTML, base, theirs, mine)).toBe(merged);
});

test('two rewritten texts of 100,000 lines are kept whole', () => {
  const lines = (name: string) => Array.from({ length: 100_000 }, (_, at) => `${name}${at % 9}`).join('\n');
  expect(merge(PLAIN, lines(''), lines('a'), lines('b'))).toBe(`${lines('a')}\n${lines('b')}`);
});

const many = 'a'.repeat(400_000);
const [repeated, broken] = [many.repeat(4), `${many}b${many}`];

test.each([
  ['a tag without an end', HTML, `<${many}`, `<${many}b`, `<${many}b`],
  ['a line', PLAIN, repeated, broken, `${repeated}\n${broken}`],
  ['a text that is kept whole', HTML, `<p>${repeated}`, broken, `<div><p>${repeated}</div><br><div>${broken}</div>`],
])('one letter repeated 400,000 times does not slow down the merge of %s', (_, textType, theirs, mine, merged) => {
  expect(merge(textType, 'x', theirs, mine) === merged).toBe(true);
});

/** How lines are written in a text. */
const writing = {
  plain: { lineOf: (words: string) => `${words}\n`, lines: /.*\n/g },
  html: { lineOf: (words: string) => `<p>${words || '<br>'}</p>`, lines: /<p>.*?<\/p>/g },
};

test.each([PLAIN, HTML])('three people who write at once in a text, %s, keep each word once', textType => {
  const { lineOf, lines } = writing[textType as 'plain' | 'html'];
  for (let seed = 0; seed < 200; seed++) {
    const { below, pick } = seededRandom(seed);
    let stored = ['first', '', 'second', '', 'last'].map(lineOf).join('');
    const people = ['a', 'b', 'c'].map(name => ({ name, text: stored, base: stored }));
    const words = new Set<string>();

    function save(person: (typeof people)[number]) {
      stored = merge(textType, person.base, stored, person.text);
      person.base = person.text;
    }
    for (let step = 0; step < 40; step++) {
      const person = pick(people);
      const word = `${person.name}${step}.`;
      const shown = person.text.match(lines)!;
      const own = pick(shown.filter(line => line.includes(`>${person.name}`) || line.startsWith(person.name)));
      const deed = below(10);
      if (deed < 2) save(person);
      else if (deed < 3 && person.text === person.base) person.text = person.base = stored;
      else if (deed < 7 || !own) {
        shown.splice(below(shown.length + 1), 0, ...(below(2) ? [lineOf('')] : []), lineOf(word));
        person.text = shown.join('');
        words.add(word);
      } else if (deed < 9) {
        person.text = person.text.replace(own, own.replace('.', `. ${word}`));
        words.add(word);
      } else {
        person.text = person.text.replace(own, '');
        for (const gone of own.match(/\w\d+\./g)!) words.delete(gone);
      }
    }
    people.forEach(save);
    expect(stored.match(/[abc]\d+\./g)?.toSorted(), `seed ${seed}`).toEqual([...words].toSorted());
  }
});
