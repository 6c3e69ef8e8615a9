import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { screenPathOf } from '@/platform/url/ownAddresses';
import { textTypes } from '@/shared/constants/formats';
import { getCaretPositionInContentEditableElement } from '@/shell/input/caret';
import type { EditorProps } from '../editorApis';
import { insertCommands, type Insertion } from '../insert/insertCommands';
import { createHtmlSurface } from './createHtmlSurface';

function elementOf({ kind, url, name, embedIdentifier }: Insertion): Element {
  if (kind === 'image') return Object.assign(new Image(), { src: url, alt: name });
  const link = Object.assign(document.createElement('a'), { rel: 'noopener', href: url });
  if (embedIdentifier) link.setAttribute('voxnik-inline', embedIdentifier);
  if (!screenPathOf(url)) link.target = '_blank';
  link.textContent = name;
  return link;
}

/** The editor for HTML. It shows either the formatted text or its source. */
export function TextfieldHtml({ initialValue, label, onChange, initButtonApi, insertContext }: EditorProps) {
  const formattedRef = useRef<HTMLDivElement>(null);
  const sourceRef = useRef<HTMLTextAreaElement>(null);

  useLayoutEffect(() => {
    const [formatted, source] = [formattedRef.current!, sourceRef.current!];
    let html = initialValue;
    let isSourceEdited = false;
    const surface = createHtmlSurface(formatted, html, changed => onChange((html = changed)));
    const command = (name: string) => () => surface.run(name);
    const focus = (moveCaretToEnd = false) => (source.hidden ? surface.focus(moveCaretToEnd) : source.focus());
    source.addEventListener('input', () => {
      isSourceEdited = true;
      onChange((html = source.value));
    });

    initButtonApi({
      type: textTypes.HTML,
      bold: command('bold'),
      italic: command('italic'),
      underline: command('underline'),
      alignLeft: command('justifyLeft'),
      alignCenter: command('justifyCenter'),
      alignRight: command('justifyRight'),
      unorderedList: command('insertUnorderedList'),
      orderedList: command('insertOrderedList'),
      removeFormat: command('removeFormat'),
      undo: () => surface.travel('undo'),
      redo: () => surface.travel('redo'),
      source() {
        if (source.hidden) source.value = html;
        else if (isSourceEdited) surface.setHtml(html);
        isSourceEdited = false;
        [formatted.hidden, source.hidden] = [source.hidden, formatted.hidden];
        focus();
      },
      ...insertCommands({
        scheme: 'https://',
        insertContext,
        selectedText: surface.selectedText,
        insert: insertion => formatted.isConnected && surface.insert(elementOf(insertion)),
      }),
      focus,
      isFocused: () => document.activeElement === (source.hidden ? formatted : source),
      isAtEnd: () =>
        document.activeElement === formatted &&
        getSelection()!.isCollapsed &&
        getCaretPositionInContentEditableElement(formatted) === formatted.textContent.length,
    });
    focus(true);
    return surface.destroy;
  }, []);

  return (
    <>
      <div
        ref={formattedRef}
        class="rich-text-editor__html voxnik-rich-text"
        contenteditable
        role="textbox"
        aria-multiline
        aria-label={label}
        aria-placeholder={t('RICH_TEXT_EDITOR.INPUT_PLACEHOLDER')}
      />
      <textarea
        ref={sourceRef}
        hidden
        class="rich-text-editor__source"
        spellcheck={false}
        autocapitalize="off"
        aria-label={label}
        placeholder={t('CONTROLS.TEXTFIELD.ENTER_A_TEXT')}
      />
    </>
  );
}
