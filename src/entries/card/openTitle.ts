import { listen } from '@/shell/dom/listen';
import { awaitField } from '@/shell/input/awaitField';
import { untrimmedText } from '@/ui/fields/editableText';

/** In ms after the end of an edit. The new title may have moved the entry to where its card must first be loaded. */
const LONGEST_WAY = 2000;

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

/**
 * Opens the title when the entry's next card is there and `saved` holds. The keys that are pressed until then wait, and
 * go behind the title. `typed` is what the person has typed so far. Without a card, or after Back, the keys are dropped.
 */
async function openOnNextCard(uuid: string, typed: string, saved: Promise<boolean>): Promise<void> {
  const title = awaitField(`${cardOf(uuid)} .voxnik-badge-title-input`, typed);
  let isSaved = false;
  void saved.then(succeeded => (succeeded ? (isSaved = true) : title.end()));
  const stopListening = listen(window, 'popstate', title.end);
  await title.hasCome(() => isSaved && openNow(uuid));
  stopListening();
  title.end();
}

/** Opens the title on the entry's card in the page. */
export function openTitle(uuid: string): void {
  if (!openNow(uuid) && isCardOnItsWay(uuid)) void openOnNextCard(uuid, '', Promise.resolve(true));
}

/** For a card that leaves its place in the middle of an edit, because the entry belongs elsewhere now. */
export function typeOnInNextCard(uuid: string, saved: Promise<boolean>): void {
  const field = document.querySelector<HTMLElement>('.voxnik-badge-title-input:focus');
  if (field) void openOnNextCard(uuid, untrimmedText(field), saved);
}
