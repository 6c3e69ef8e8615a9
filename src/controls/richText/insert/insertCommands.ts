import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { InsertCommands, InsertContext } from '../editorApis';
import { findEmbedIdentifier } from '../embeds/embedTargetOf';
import {
  RichTextAddImageDialog,
  RichTextAddLinkDialog,
  RichTextEmbedExternalLinkDialog,
  type InsertRecord,
} from './addressDialogs';
import { RichTextAddVoxnikInlineDialog } from './RichTextAddVoxnikInlineDialog';

export interface Insertion {
  kind: 'link' | 'image' | 'embed';
  url: string;
  name: string;
  /** An embed without an identifier is inserted as an ordinary link. */
  embedIdentifier?: string;
}

interface Editor {
  /** Put before an address that was typed without a scheme. */
  scheme: string;
  insertContext?: InsertContext;
  selectedText(): string;
  insert(insertion: Insertion): unknown;
}

/**
 * The four commands that insert something, for any editor. Each opens a dialog and passes its result to the editor's
 * `insert`.
 */
export function insertCommands({ scheme, insertContext, selectedText, insert }: Editor): InsertCommands {
  function finish(asked: Insertion['kind'], { linkUrl, linkName, isImage }: InsertRecord) {
    const url = /^(https?:\/\/|mailto:|tel:)/i.test(linkUrl) ? linkUrl : scheme + linkUrl;
    const kind = isImage ? 'image' : asked;
    const embedIdentifier = kind === 'embed' ? findEmbedIdentifier(url) : undefined;
    // An embed that stays a link needs a name. Without one it would be invisible.
    const name = linkName || (kind === 'embed' && !embedIdentifier ? url : '');
    insert({ kind, url, name, embedIdentifier });
  }

  const command =
    (kind: Insertion['kind'], Dialog: (selected: string) => DialogOpener<InsertRecord>, modeAtButton?: 'dropdown') =>
    (event?: MouseEvent) => {
      const toggleElement = event?.currentTarget as Element | undefined;
      Dialog(selectedText())
        .open(toggleElement ? { toggleElement, isForm: true, mode: modeAtButton } : { mode: 'modal' })
        .then(record => finish(kind, record))
        .catch(reportDialogFailure);
    };

  return {
    insertLink: command('link', selected => RichTextAddLinkDialog({ selectedText: selected }), 'dropdown'),
    insertImage: command('image', selected => RichTextAddImageDialog({ selectedText: selected }), 'dropdown'),
    embedExternalLink: command('embed', RichTextEmbedExternalLinkDialog, 'dropdown'),
    insertVoxnikInline: command('embed', initialText => RichTextAddVoxnikInlineDialog({ initialText, insertContext })),
  };
}
