import type { WikiViewSettings } from '@/collection/viewModel/viewSettings';
import type { TextType } from '@/shared/constants/formats';
import { valueKey, type Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { localStore } from '@/shell/device/storage';
import { keepBoth } from '@/shared/text/keepBoth';
import { saveTitle } from './saveTitle';
import { storedTextOf } from '@/shared/text/TypedText';

export interface TextPlace {
  listId: number;
  /** Of the entry, or of the view whose own text it is. */
  uuid: string;
  /** Without either, the entry's title. */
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
  /** The item's text before the edit. */
  storedText: string;
}

interface FieldDraft extends TextPlace {
  elementUuid: string;
  checklistUuid?: undefined;
  text: string;
  textType: TextType;
  /** The stored text that the writer knew of. */
  storedText: string;
  /** The text stood in an entry that was only begun. */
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

type TextDraft = TitleDraft | FieldDraft | ItemDraft | ViewDraft;

const KEY_PREFIX = 'voxnik-text-drafts-';
const storageKey = () => `${KEY_PREFIX}${AuthenticationService().currentUser$.getValue()?.id}`;

function readDrafts(): TextDraft[] {
  const found = localStore.getJson(storageKey());
  return Array.isArray(found) ? found.filter(draft => typeof draft?.text === 'string') : [];
}

function writeDrafts(drafts: TextDraft[]) {
  if (drafts.length > 0) localStore.setJson(storageKey(), drafts);
  else localStore.removeItem(storageKey());
}

const isAt = (draft: TextPlace, place: TextPlace) =>
  draft.uuid === place.uuid && draft.elementUuid === place.elementUuid && draft.checklistUuid === place.checklistUuid;

/** Written at once, since a page that is closed or reloaded gets no time to dispatch anything. */
export const keepTextDraft = (draft: TextDraft) =>
  writeDrafts([...readDrafts().filter(old => !isAt(old, draft)), draft]);

/** Given a text, only a draft with that text: one that was typed while the save was on its way stays. */
export const dropTextDraft = (place: TextPlace, text?: string) =>
  writeDrafts(readDrafts().filter(draft => !isAt(draft, place) || draft.text !== (text ?? draft.text)));

export const forgetTextDrafts = () => localStore.removeAll(KEY_PREFIX);

/** The text of a field that saves nothing by itself, such as a new subtask. It waits on the device until it is emptied. */
export function keptInput(scope: Scope, name: string): ObservableValue<string> {
  const key = `${storageKey()}-${name}`;
  const text$ = new ObservableValue(localStore.getItem(key) ?? '');
  scope.add(text$.onChange(text => (text ? localStore.setItem(key, text) : localStore.removeItem(key))));
  return text$;
}

/** A title that was emptied to type another one is not worth the old one. */
async function saveTitleDraft({ listId, uuid, text, storedText }: TitleDraft) {
  const listEntry = await VoxnikStore().entry({ listId, uuid }).load();
  if (text.trim()) await saveTitle(listEntry, text, storedText ?? listEntry.displayString);
}

async function saveField(draft: FieldDraft) {
  const voxnik = VoxnikStore();
  const element = { uuid: draft.elementUuid };
  const typed = { [valueKey(element, 'text')]: draft.text, [valueKey(element, 'textType')]: draft.textType };
  // It changes nothing if the entry had been created after all.
  if (draft.newEntry) await voxnik.dispatch(voxnik.entry(draft).create({ ...draft.newEntry, ...typed }));
  const stored = storedTextOf(await voxnik.entry(draft).load(), element);
  const kept = keepBoth(stored, draft, draft.storedText);
  // The device may not have heard of the latest text yet.
  if (kept.text !== stored.text || kept.textType !== stored.textType)
    await voxnik.dispatch(voxnik.entry(draft).updateText(element, kept, stored.text));
}

/** Where the item has been reworded or removed meanwhile, the draft becomes a new one. */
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

async function saveTextOfView({ storedText, listId, uuid, ...typed }: ViewDraft) {
  const voxnik = VoxnikStore();
  const from = (await voxnik.listViews({ listId }).load()).find(view => view.uuid === uuid);
  if (!from) return;
  const { mainTextData: stored = { text: storedText, textType: typed.textType } } = from.settings as WikiViewSettings;
  const { text, textType } = keepBoth(stored, typed, storedText);
  await voxnik.dispatch(
    voxnik.listView({ listId, uuid }).update({ settings: { mainTextData: { text, textType } } }, { from }),
  );
}

async function saveDraft(draft: TextDraft) {
  if ('isOfView' in draft) await saveTextOfView(draft);
  else if (draft.checklistUuid !== undefined) await saveItem(draft);
  else await (draft.elementUuid === undefined ? saveTitleDraft(draft) : saveField(draft));
  dropTextDraft(draft, draft.text);
}

/** Saves what was being typed when a page ended. A draft that cannot be saved now waits for the next start. */
export async function saveLeftoverTextDrafts(): Promise<void> {
  await Promise.all(readDrafts().map(draft => saveDraft(draft).catch(console.warn)));
}
