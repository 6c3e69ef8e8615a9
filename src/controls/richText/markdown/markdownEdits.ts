// The formatting of Markdown, as changes to the editor's state. Applying a format a second time removes it.
import {
  EditorSelection,
  type EditorState,
  type Line,
  type SelectionRange,
  type TransactionSpec,
} from '@codemirror/state';
import { escape } from 'es-toolkit';
import type { Insertion } from '../insert/insertCommands';

type Edit = (state: EditorState) => TransactionSpec;

function linesOf({ doc }: EditorState, { from, to }: SelectionRange): Line[] {
  const [first, last] = [doc.lineAt(from).number, doc.lineAt(to).number];
  return Array.from({ length: last - first + 1 }, (_, index) => doc.line(first + index));
}

export const toggleMarker =
  (marker: string): Edit =>
  state =>
    state.changeByRange(range => {
      // Blanks at the ends of the selection stay outside, because Markdown ignores a marker that stands beside a blank.
      const selected = state.sliceDoc(range.from, range.to);
      const from = range.to - selected.trimStart().length;
      const text = selected.trim();
      const [to, size] = [from + text.length, marker.length];
      const put = (start: number, end: number, inner: string, around = '') => ({
        changes: { from: start, to: end, insert: around + inner + around },
        range: EditorSelection.range(start + around.length, start + around.length + inner.length),
      });
      if (from >= size && state.sliceDoc(from - size, to + size) === marker + text + marker)
        return put(from - size, to + size, text);
      if (text.length >= 2 * size && text.startsWith(marker) && text.endsWith(marker))
        return put(from, to, text.slice(size, -size));
      return put(from, to, text, marker);
    });

const togglePrefix =
  (prefix: RegExp, prefixOf: (count: number) => string): Edit =>
  state =>
    state.changeByRange(range => {
      const lines = linesOf(state, range);
      let count = 0;
      const changes = state.changes(
        lines.map(({ from, text }, index) => {
          const found = prefix.exec(text)?.[0];
          if (found) return { from, to: from + found.length };
          return text === '' && index > 0 ? [] : { from, insert: prefixOf(++count) };
        }),
      );
      return { changes, range: EditorSelection.cursor(changes.mapPos(lines.at(-1)!.to, 1)) };
    });

export const toggleBullets = togglePrefix(/^[*+-] /, () => '* ');
export const toggleNumbers = togglePrefix(/^\d\. /, count => `${count}. `);

export const toggleCodeBlock: Edit = state =>
  state.changeByRange(range => {
    const lines = linesOf(state, range);
    const [from, to] = [lines[0]!.from, lines.at(-1)!.to];
    const fences: Line[] = [];
    for (let number = 1; number <= state.doc.lines; number++)
      if (state.doc.line(number).text.startsWith('```')) fences.push(state.doc.line(number));
    const at = fences.findIndex(
      (fence, index) => index % 2 === 0 && fence.from <= from && to <= (fences[index + 1]?.to ?? -1),
    );
    if (at === -1) {
      const changes = { from, to, insert: `\`\`\`\n${state.sliceDoc(from, to)}\n\`\`\`` };
      return { changes, range: EditorSelection.range(range.anchor + 4, range.head + 4) };
    }
    const [opening, closing] = [fences[at]!, fences[at + 1]!];
    const changes = state.changes([
      { from: opening.from, to: opening.to + 1 },
      { from: Math.max(closing.from - 1, opening.to + 1), to: closing.to },
    ]);
    return { changes, range: range.map(changes) };
  });

const table = `

| Column 1 | Column 2 | Column 3 |
| -------- | -------- | -------- |
| Text     | Text     | Text     |

`;

export const drawTable: Edit = ({ selection: { main } }) => ({
  changes: { from: main.to, insert: table },
  selection: { anchor: main.to + table.length },
});

/**
 * Names and addresses are typed by people. They are escaped, so that they cannot end their link or add other markup.
 */
export function markdownOf({ kind, url, name, embedIdentifier }: Insertion): string {
  const line = name.replace(/\s*\n\s*/g, ' ');
  if (kind === 'embed') {
    const mark = embedIdentifier ? ` voxnik-inline="${escape(embedIdentifier)}"` : '';
    const content = escape(line).replace(/[\\`*_~[\]|]/g, character => `&#${character.charCodeAt(0)};`);
    return `<a href="${escape(url)}"${mark}>${content}</a>`;
  }
  const address = url.replace(
    /[\s()<>\\]/g,
    character => ({ '(': '%28', ')': '%29' })[character] ?? encodeURI(character),
  );
  return `${kind === 'image' ? '!' : ''}[${line.replace(/[\\[\]<]/g, '\\$&')}](${address})`;
}
