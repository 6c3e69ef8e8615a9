import {
  defaultKeymap,
  history,
  historyKeymap,
  insertNewlineAndIndent,
  redo,
  selectAll,
  undo,
} from '@codemirror/commands';
import { markdownKeymap, markdownLanguage } from '@codemirror/lang-markdown';
import { HighlightStyle, syntaxHighlighting } from '@codemirror/language';
import { EditorState, type TransactionSpec } from '@codemirror/state';
import {
  Decoration,
  EditorView,
  keymap,
  MatchDecorator,
  placeholder,
  ViewPlugin,
  type Command,
} from '@codemirror/view';
import { tags } from '@lezer/highlight';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { textTypes } from '@/shared/constants/formats';
import type { ButtonApi, EditorProps } from '../editorApis';
import { insertCommands } from '../insert/insertCommands';
import { drawTable, markdownOf, toggleBullets, toggleCodeBlock, toggleMarker, toggleNumbers } from './markdownEdits';

const highlights = HighlightStyle.define([
  { tag: [tags.heading, tags.strong], fontWeight: 'var(--weight-strong)' },
  { tag: tags.heading1, fontWeight: 'var(--weight-strong)', fontSize: '1.3em' },
  { tag: tags.heading2, fontWeight: 'var(--weight-strong)', fontSize: '1.15em' },
  { tag: tags.emphasis, fontStyle: 'italic' },
  { tag: tags.strikethrough, textDecoration: 'line-through' },
  { tag: tags.monospace, fontFamily: 'var(--font-code)', fontSize: '0.92em' },
  { tag: tags.link, color: 'var(--accent-text)' },
  { tag: [tags.processingInstruction, tags.url, tags.quote], color: 'var(--text-faint)' },
]);

const tableRows = new MatchDecorator({ regexp: /^\|.*/g, decoration: Decoration.mark({ class: 'cm-table-row' }) });

/** Rows of tables are shown in a font with letters of equal width, so that the columns line up. */
const alignedTables = ViewPlugin.define(
  view => ({
    rows: tableRows.createDeco(view),
    update(update) {
      this.rows = tableRows.updateDeco(update, this.rows);
    },
  }),
  { decorations: ({ rows }) => rows },
);

/**
 * The editor's own styles are in no cascade layer and win over our style sheets. Only a theme of the editor can
 * override them.
 */
const theme = EditorView.theme({
  '&': { flex: '1 0 auto' },
  '&.cm-focused': { outline: 'none' },
  '.cm-scroller': {
    flex: '1 0 auto',
    height: 'auto',
    fontFamily: 'inherit',
    lineHeight: 'inherit',
    overflow: 'visible',
    alignItems: 'stretch !important',
  },
  '.cm-content': { padding: 'var(--editor-padding)', caretColor: 'var(--text) !important' },
  '.cm-line': { padding: '0' },
  '.cm-table-row': { fontFamily: 'var(--font-code)', fontSize: '0.92em' },
  '.cm-placeholder': { color: 'var(--text-faint)' },
});

/** Esc and Ctrl+Enter end the edit. That is done by the component around the editor. */
const ownKeys = defaultKeymap.filter(({ key }) => key !== 'Escape' && key !== 'Mod-Enter');

const namedCommands = new Map<string | undefined, Command>(
  Object.entries({ undo, redo, selectAll, newlineAndIndent: insertNewlineAndIndent }),
);

const applying =
  (edit: (state: EditorState) => TransactionSpec): Command =>
  view => {
    view.dispatch(edit(view.state), { scrollIntoView: true });
    view.focus();
    return true;
  };

const [bold, italic] = [applying(toggleMarker('**')), applying(toggleMarker('_'))];

function buttonApiOf(view: EditorView, { insertContext }: EditorProps): ButtonApi {
  const button = (command: Command) => () => void command(view);
  const isFocused = () => view.contentDOM === document.activeElement;
  return {
    type: textTypes.MARKDOWN,
    bold: button(bold),
    italic: button(italic),
    code: button(applying(toggleCodeBlock)),
    unorderedList: button(applying(toggleBullets)),
    orderedList: button(applying(toggleNumbers)),
    table: button(applying(drawTable)),
    ...insertCommands({
      scheme: 'http://',
      insertContext,
      selectedText: () => view.state.sliceDoc(view.state.selection.main.from, view.state.selection.main.to),
      insert: insertion =>
        view.dom.isConnected && applying(state => state.replaceSelection(markdownOf(insertion)))(view),
    }),
    focus(moveCaretToEnd) {
      view.focus();
      if (moveCaretToEnd) view.dispatch({ selection: { anchor: view.state.doc.length }, scrollIntoView: true });
    },
    isFocused,
    isAtEnd: () => isFocused() && view.state.selection.main.from === view.state.doc.length,
    execCommand: name => void namedCommands.get(name)?.(view),
    forceMinHeight(height, { paddingTop, paddingBottom } = { paddingTop: 0, paddingBottom: 0 }) {
      view.dom.style.minHeight = height === 'clear' ? '' : `${height - paddingTop - paddingBottom}px`;
    },
  };
}

/** The editor for Markdown. It shows the text as it is stored, and marks the formatting. */
export function BrolixUiTextfieldMarkdown(props: EditorProps) {
  const host = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const view = new EditorView({
      parent: host.current!,
      doc: props.initialValue,
      extensions: [
        markdownLanguage,
        syntaxHighlighting(highlights),
        alignedTables,
        theme,
        history(),
        keymap.of([
          { key: 'Mod-b', run: bold },
          { key: 'Mod-i', run: italic },
          ...markdownKeymap,
          ...ownKeys,
          ...historyKeymap,
        ]),
        placeholder(t('RICH_TEXT_EDITOR.INPUT_PLACEHOLDER')),
        EditorState.tabSize.of(4),
        EditorView.lineWrapping,
        EditorView.contentAttributes.of({ 'aria-label': props.label, autocapitalize: 'sentences' }),
        EditorView.updateListener.of(({ docChanged, state }) => docChanged && props.onChange(state.doc.toString())),
      ],
    });
    const api = buttonApiOf(view, props);
    props.initButtonApi(api);
    api.focus(true);
    return () => view.destroy();
  }, []);
  return <div ref={host} class="voxnik-control-textfield-editor-markdown" />;
}
