import { TEXT_DRAFTS } from '@/accounts/session/hasTextDrafts';
import { holdLifeLock, onLifeLockReleased } from '@/sdk/core/ports/lifeLock';
import type { TextType } from '@/shared/constants/formats';
import { valueKey, type Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { localStore } from '@/shell/device/storage';
import { saveTitle } from './saveTitle';
import { storedTextOf } from '@/shared/text/TypedText';

export interface TextPlace {
  listId: number;
  /** The uuid of the entry, or of a view with a text of its own. */
  uuid: string;
  /** Names the field. If neither this nor `checklistUuid` is given, the draft is the entry's title. */
  elementUuid?: string;
  checklistUuid?: string;
}

interface TitleDraft extends TextPlace {
  elementUuid?: undefined;
  checklistUuid?: undefined;
  text: string;
  /** The title before the edit. */
  storedText?: string;
}

interface ItemDraft extends TextPlace {
  checklistUuid: string;
  text: string;
  /** The item's text before the edit. It identifies the item, since items have no ids. */
  storedText: string;
}

interface FieldDraft extends TextPlace {
  elementUuid: string;
  checklistUuid?: undefined;
  text: string;
  textType: TextType;
  /** The stored text on which the edit is based. */
  storedText: string;
  /** The entry, if it was not saved yet when the text was typed. */
  newEntry?: Entry;
}

/** The text that a view shows on its home page. */
interface ViewDraft extends TextPlace {
  elementUuid?: undefined;
  checklistUuid?: undefined;
  isOfView: true;
  text: string;
  textType: TextType;
  storedText: string;
}

type TextDraft = (TitleDraft | FieldDraft | ItemDraft | ViewDraft) & {
  /** The life lock of the page in which the text is being typed. Without one, the draft is left over. */
  page?: string;
};

const storageKey = () => `${TEXT_DRAFTS}${AuthenticationService().currentUser$.getValue()?.id}`;

function readDrafts(found = localStore.getJson(storageKey())): TextDraft[] {
  return Array.isArray(found) ? found.filter(draft => typeof draft?.text === 'string') : [];
}

function writeDrafts(drafts: TextDraft[]) {
  if (drafts.length > 0) localStore.setJson(storageKey(), drafts);
  else localStore.removeItem(storageKey());
}

let ownPage: string | undefined;

/** The same text may also be open in another window, whose draft stays. */
const isAt = (draft: TextDraft, place: TextPlace & { page?: string }) =>
  (!draft.page || draft.page === (place.page ?? ownPage)) &&
  draft.uuid === place.uuid &&
  draft.elementUuid === place.elementUuid &&
  draft.checklistUuid === place.checklistUuid;

/** Stored immediately, because a page that is closed or reloaded has no time to send anything. */
export const keepTextDraft = (draft: TextDraft) =>
  writeDrafts([...readDrafts().filter(old => !isAt(old, draft)), { ...draft, page: ownPage }]);

/**
 * If a text is given, the draft is dropped only when it has that text. What was typed while it was being saved stays.
 */
export const dropTextDraft = (place: TextPlace & { page?: string }, text?: string) =>
  writeDrafts(readDrafts().filter(draft => !isAt(draft, place) || draft.text !== (text ?? draft.text)));

export const forgetTextDrafts = () => localStore.removeAll(TEXT_DRAFTS);

/**
 * The text of an input that is saved only on request, such as that for a new subtask. It is kept on the device until
 * the input is empty.
 */
export function keptInput(scope: Scope, name: string): ObservableValue<string> {
  const key = `${storageKey()}-${name}`;
  const text$ = new ObservableValue(localStore.getItem(key) ?? '');
  scope.add(text$.onChange(text => (text ? localStore.setItem(key, text) : localStore.removeItem(key))));
  return text$;
}

/** Empties all such inputs whose names begin so, and gives their texts. */
export const takeKeptInputs = (name: string): string[] => localStore.takeAll(`${storageKey()}-${name}`);

/** If the person had deleted the old title and not yet typed a new one, the old title stays. */
async function saveTitleDraft({ listId, uuid, text, storedText }: TitleDraft) {
  const listEntry = await VoxnikStore().entry({ listId, uuid }).load();
  if (text.trim()) await saveTitle(listEntry, text, storedText ?? listEntry.displayString);
}

async function saveField(draft: FieldDraft) {
  const voxnik = VoxnikStore();
  const element = { uuid: draft.elementUuid };
  const typed = { [valueKey(element, 'text')]: draft.text, [valueKey(element, 'textType')]: draft.textType };
  // If the entry was created after all, this changes nothing.
  if (draft.newEntry) await voxnik.dispatch(voxnik.entry(draft).create({ ...draft.newEntry, ...typed }));
  const stored = storedTextOf(await voxnik.entry(draft).load(), element);
  if (draft.text !== stored.text || draft.textType !== stored.textType)
    await voxnik.dispatch(voxnik.entry(draft).updateText(element, draft, draft.storedText));
}

/** If somebody has changed or removed the item meanwhile, the draft is added as a new item. */
async function saveItem({ listId, uuid, checklistUuid, storedText, text: typed }: ItemDraft) {
  const entry = VoxnikStore().entry({ listId, uuid });
  const from = await entry.load();
  const [checklists, text] = [structuredClone(from.checklists), typed.trim()];
  const items = checklists.find(checklist => checklist.uuid === checklistUuid)?.items;
  if (!text || !items || items.some(item => item.text === text)) return;
  const item = items.find(each => each.text === storedText);
  if (item) item.text = text;
  else items.push({ text, checked: false });
  await VoxnikStore().dispatch(entry.updateChecklists(checklists, { from }));
}

async function saveTextOfView(draft: ViewDraft) {
  const voxnik = VoxnikStore();
  const views = await voxnik.listViews(draft).load();
  if (views.some(view => view.uuid === draft.uuid))
    await voxnik.dispatch(voxnik.listView(draft).updateText(draft, { ...draft, text: draft.storedText }));
}

async function saveDraft(draft: TextDraft) {
  if ('isOfView' in draft) await saveTextOfView(draft);
  else if (draft.checklistUuid !== undefined) await saveItem(draft);
  else await (draft.elementUuid === undefined ? saveTitleDraft(draft) : saveField(draft));
  dropTextDraft(draft, draft.text);
}

const saveDraftsOf = (pages: (string | undefined)[]) =>
  Promise.all(
    readDrafts()
      .filter(({ page }) => pages.includes(page))
      .map(draft => saveDraft(draft).catch(console.warn)),
  );

/** A page that the browser keeps for its Back button holds its lock, but nobody types in it. */
const leaveOwnDrafts = () =>
  writeDrafts(readDrafts().map(draft => (draft.page === ownPage ? { ...draft, page: undefined } : draft)));

const isElsewhere = (page?: string): page is string => !!ownPage && !!page && page !== ownPage;

const followedPages = new Set<string>();

/** Saves what somebody is typing in another page when that one ends. */
function followPages(drafts: TextDraft[]) {
  for (const { page } of drafts) {
    if (!isElsewhere(page) || followedPages.has(page)) continue;
    followedPages.add(page);
    onLifeLockReleased(page, () => void saveDraftsOf([undefined, page]));
  }
}

/** Reads the event's own value: a suspended tab hears of a page late, when its name may be gone from the storage. */
function followLaterPages({ key, newValue }: StorageEvent) {
  if (key === storageKey() && newValue) followPages(readDrafts(JSON.parse(newValue)));
}

/**
 * To be called at the start, before anybody types: saves texts that were being typed when a page was closed. What
 * somebody is typing in another page, now or later, is saved when that one ends. Drafts that cannot be saved now are kept
 * for the next start.
 */
export async function saveLeftoverTextDrafts(): Promise<void> {
  ownPage = await holdLifeLock();
  globalThis.addEventListener?.('pagehide', leaveOwnDrafts);
  globalThis.addEventListener?.('storage', followLaterPages);
  const drafts = readDrafts();
  followPages(drafts);
  await saveDraftsOf(drafts.map(({ page }) => page).filter(page => !isElsewhere(page)));
}
