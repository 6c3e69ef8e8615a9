import type { TextType } from '@/shared/constants/formats';
import { valueKey, valueOf } from '@/shared/records/entry';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { localStore } from '@/shell/storage';

export interface TextPlace {
  listId: number;
  uuid: string;
  elementUuid: string;
}

interface TextDraft extends TextPlace {
  text: string;
  textType: TextType;
  /** What was stored when the last letter was typed. */
  storedText: string;
}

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

/** Only a draft with this text: one that was typed while the save was on its way stays. */
export const dropTextDraft = (place: TextPlace, text: string) =>
  writeDrafts(readDrafts().filter(draft => !isAt(draft, place) || draft.text !== text));

export const forgetTextDrafts = () => localStore.removeAll(KEY_PREFIX);

async function saveDraft(draft: TextDraft) {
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
  dropTextDraft(draft, draft.text);
}

/** Saves what was being typed when a page ended. A draft that cannot be saved now waits for the next start. */
export async function saveLeftoverTextDrafts(): Promise<void> {
  await Promise.all(readDrafts().map(draft => saveDraft(draft).catch(console.warn)));
}
