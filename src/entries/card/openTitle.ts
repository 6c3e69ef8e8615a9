import { saveTitle } from '@/controls/text/saveTitle';
import type { Entry } from '@/shared/records/entry';
import { listen } from '@/shell/dom/listen';
import { awaitField } from '@/shell/input/awaitField';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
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

type Place = Pick<Entry, 'listId' | 'uuid'>;

async function isOutOfSight(place: Place): Promise<boolean> {
  const entry = await VoxnikStore().entry(place).load();
  return !!entry && (!!entry.deprecated_at || !CollectionService().compileShown()(entry));
}

/** For a text whose end was typed when no card of the entry was left. */
async function writeOnUnseen(place: Place, saved: Promise<boolean>, writeOn: (text: string) => string): Promise<void> {
  if (!(await saved)) return;
  const entry = await VoxnikStore().entry(place).load();
  if (entry) await saveTitle(entry, writeOn(entry.displayString), entry.displayString);
}

/**
 * Opens the title when the entry's next card is there and `saved` holds. The keys that are pressed until then wait, and
 * go behind the title. `typed` is what the person has typed so far. If no card comes, the title is written on unseen,
 * and all other keys are dropped. Somebody who is in the middle of a text needs that for a while, at most until the
 * Enter that ends it. Others do not: their next key counts once the entry is archived or hidden by the list's filter, or
 * its card has had the time to come.
 */
async function openOnNextCard(
  place: Place,
  { typed, saved, isTyping }: { typed: string; saved: Promise<boolean>; isTyping: boolean },
): Promise<void> {
  const { uuid } = place;
  const title = awaitField(
    `${cardOf(uuid)} .voxnik-badge-title-input`,
    typed,
    writeOn => void writeOnUnseen(place, saved, writeOn).catch(reportDialogFailure),
  );
  let isSaved = false;
  let isGone = false;
  void saved.then(async succeeded => {
    isSaved = succeeded;
    if (!succeeded) return title.end();
    isGone = !!(await isOutOfSight(place).catch(console.warn));
  });
  const stopListening = listen(window, 'popstate', title.end);
  await title.hasCome(() => {
    if (!isSaved || openNow(uuid)) return;
    const isWriting = isTyping || title.hasText();
    if (isWriting ? isGone && title.hasEnd() : isGone || !isCardOnItsWay(uuid)) title.end();
  });
  stopListening();
  title.end();
}

/** Opens the title on the entry's card in the page. */
export function openTitle(place: Place): void {
  if (!openNow(place.uuid) && isCardOnItsWay(place.uuid))
    void openOnNextCard(place, { typed: '', saved: Promise.resolve(true), isTyping: false });
}

/**
 * For a card that leaves its place in the middle of an edit, because the entry belongs elsewhere now. `before` is the
 * title with which the edit began.
 */
export function typeOnInNextCard(place: Place, { saved, before }: { saved: Promise<boolean>; before: string }): void {
  const field = document.querySelector<HTMLElement>('.voxnik-badge-title-input:focus');
  if (!field) return;
  const typed = untrimmedText(field);
  void openOnNextCard(place, { typed, saved, isTyping: typed !== before });
}
