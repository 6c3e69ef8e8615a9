import { listen } from '@/shell/dom/listen';
import { awaitField } from '@/shell/input/awaitField';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { untrimmedText } from '@/ui/fields/editableText';

/** In ms after the end of an edit. The new title may have moved the entry to where its card must first be loaded. */
const LONGEST_WAY = 1500;

let lastEdit = { uuid: '', end: 0 };

export const noteTitleEnd = (uuid: string) => void (lastEdit = { uuid, end: performance.now() });

/** The entry's card may be missing only because it is on its way to another place. */
export const isCardOnItsWay = (uuid: string) =>
  lastEdit.uuid === uuid && performance.now() - lastEdit.end < LONGEST_WAY;

/** A docked search may show the same entry, and so may the page behind a dialog. */
const cardOf = (uuid: string) =>
  `.voxnik-badge[list-entry-uuid="${CSS.escape(uuid)}"]:not(.voxnik-ui-dialog *, [inert] *)`;

function openNow(uuid: string): boolean {
  const card = document.querySelector(cardOf(uuid));
  return !!card?.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
}

/** No card of the list will show the entry: it is archived, or the filter hides it. */
async function isHiddenByList(uuid: string): Promise<boolean> {
  const list = CollectionService().getList();
  const entry = list && (await VoxnikStore().entry({ listId: list.id, uuid }).load());
  return !!entry && (!!entry.deprecated_at || !CollectionService().compileShown()(entry));
}

/**
 * Opens the title when the entry's next card is there and `saved` holds. The keys that are pressed until then wait, and
 * go behind the title. `typed` is what the person has typed so far. Without a card, or after Back, the keys are dropped.
 * Somebody who is in the middle of a text needs that until they end it or pause. Others do not: their next key counts
 * once the list hides the entry, or its card has had the time to come.
 */
async function openOnNextCard(
  uuid: string,
  { typed, saved, isTyping }: { typed: string; saved: Promise<boolean>; isTyping: boolean },
): Promise<void> {
  const title = awaitField(`${cardOf(uuid)} .voxnik-badge-title-input`, typed);
  let [isSaved, isHidden] = [false, false];
  void saved.then(async succeeded => {
    isSaved = succeeded;
    isHidden = succeeded && !!(await isHiddenByList(uuid).catch(console.warn));
    if (!succeeded || (isHidden && !isTyping)) title.end();
  });
  const stopListening = listen(window, 'popstate', title.end);
  await title.hasCome(() => {
    if (!isSaved || openNow(uuid)) return;
    if (!isTyping && !isCardOnItsWay(uuid) && !title.hasText()) title.end();
    if (isTyping && isHidden) title.giveUp();
  });
  stopListening();
  title.end();
}

/** Opens the title on the entry's card in the page. */
export function openTitle(uuid: string): void {
  if (!openNow(uuid) && isCardOnItsWay(uuid))
    void openOnNextCard(uuid, { typed: '', saved: Promise.resolve(true), isTyping: false });
}

/** For a card that leaves its place in the middle of an edit, because the entry belongs elsewhere now. */
export function typeOnInNextCard(uuid: string, edit: { saved: Promise<boolean>; isTyping: boolean }): void {
  const field = document.querySelector<HTMLElement>('.voxnik-badge-title-input:focus');
  if (field) void openOnNextCard(uuid, { typed: untrimmedText(field), ...edit });
}
