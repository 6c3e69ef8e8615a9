import type { TextType } from '@/shared/constants/formats';
import { getListEntryUpdateOrCreateParams } from '@/shared/entries/getListEntryUpdateOrCreateParams';
import { valueKey, valueOf } from '@/shared/records/entry';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { localStore } from '@/shell/device/storage';

export interface TextPlace {
  listId: number;
  uuid: string;
  /** Without it, the entry's title. */
  elementUuid?: string;
}

interface TitleDraft extends TextPlace {
  elementUuid?: undefined;
  text: string;
}

interface FieldDraft extends TextPlace {
  elementUuid: string;
  text: string;
  textType: TextType;
  /** What was stored when the last letter was typed. */
  storedText: string;
}

type TextDraft = TitleDraft | FieldDraft;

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
  draft.uuid === place.uuid && draft.elementUuid === place.elementUuid;

/** Written at once, since a page that is closed or reloaded gets no time to dispatch anything. */
export const keepTextDraft = (draft: TextDraft) =>
  writeDrafts([...readDrafts().filter(old => !isAt(old, draft)), draft]);

/** Given a text, only a draft with that text: one that was typed while the save was on its way stays. */
export const dropTextDraft = (place: TextPlace, text?: string) =>
  writeDrafts(readDrafts().filter(draft => !isAt(draft, place) || draft.text !== (text ?? draft.text)));

export const forgetTextDrafts = () => localStore.removeAll(KEY_PREFIX);

/** A title that was emptied to type another one is not worth the old one. */
async function saveTitle({ listId, uuid, text }: TitleDraft) {
  const voxnik = VoxnikStore();
  const entry = voxnik.entry({ listId, uuid });
  const [listEntry, listElements] = await Promise.all([entry.load(), voxnik.elements({ listId }).load()]);
  if (!text.trim() || text.trim() === listEntry.displayString) return;
  const values = getListEntryUpdateOrCreateParams({ text: text.trim(), listElements, listEntry });
  await voxnik.dispatch(entry.update(values, { from: listEntry }));
}

async function saveField(draft: FieldDraft) {
  const voxnik = VoxnikStore();
  const element = { uuid: draft.elementUuid };
  const stored = valueOf(await voxnik.entry(draft).load(), element, 'text') ?? '';
  // Days may have passed: what somebody has written since then stays above the draft.
  const together = stored.includes(draft.text) ? stored : `${stored}\n\n${draft.text}`.trimStart();
  const text = stored === draft.storedText ? draft.text : together;
  if (text !== stored) {
    const values = { [valueKey(element, 'text')]: text, [valueKey(element, 'textType')]: draft.textType };
    await voxnik.dispatch(voxnik.entry(draft).update(values));
  }
}

async function saveDraft(draft: TextDraft) {
  await (draft.elementUuid === undefined ? saveTitle(draft) : saveField(draft));
  dropTextDraft(draft, draft.text);
}

/** Saves what was being typed when a page ended. A draft that cannot be saved now waits for the next start. */
export async function saveLeftoverTextDrafts(): Promise<void> {
  await Promise.all(readDrafts().map(draft => saveDraft(draft).catch(console.warn)));
}
