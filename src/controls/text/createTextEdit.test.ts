import { expect, test, vi } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { hasTextDrafts, TEXT_DRAFTS } from '@/accounts/session/hasTextDrafts';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import { makeEntry } from '@/shared/testing/records';
import { newUuid } from '@/shared/uuid';
import { localStore } from '@/shell/device/storage';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { openList } from '../../../server/entries/testing/openList';
import { createTextEdit } from './createTextEdit';
import { forgetTextDrafts, saveLeftoverTextDrafts } from './textDrafts';

async function editNotes({ isBegun = false } = {}) {
  const { voxnik, inbox, shown, ada } = await openAccount();
  VoxnikStore.provide(() => voxnik);
  const currentUser$ = new ObservableValue(ada.user);
  AuthenticationService.provide(() => ({ currentUser$ }) as unknown as Session);
  const element = inbox.field('notes');
  const { listId } = inbox;
  const entry = isBegun
    ? makeEntry(0, { listId, uuid: newUuid() })
    : await inbox.add('Task', { [valueKey(element, 'text')]: 'old' });
  const create = isBegun ? () => new Promise(() => {}) : undefined;
  const [scope, listEntry$, onFailure] = [new Scope(), new ObservableValue<Entry>(entry), vi.fn()];
  voxnik.entry(entry).subscribe(changed => listEntry$.setValue(changed));
  const edit = createTextEdit(scope, { listEntry$, element, create }, onFailure);
  edit.start();
  return {
    voxnik,
    user: ada.user,
    scope,
    edit,
    onFailure,
    stored: () => valueOf(shown(entry), element, 'text'),
    writeElsewhere: (text: string) =>
      voxnik.dispatch(voxnik.entry(entry).update({ [valueKey(element, 'text')]: text })),
  };
}

test('an editor in which nothing was typed does not undo a change from elsewhere', async () => {
  const { edit, stored, writeElsewhere } = await editNotes();
  await writeElsewhere('theirs');
  await edit.accept();
  expect(stored()).toBe('theirs');
});

test('what somebody else stores during the edit stays, and does not move into the text that is being typed', async () => {
  const { edit, stored, writeElsewhere } = await editNotes();
  edit.setText('old\nmine');
  await writeElsewhere('old, theirs');
  await edit.update();
  expect([stored(), edit.copy$.getValue()?.text]).toEqual(['old, theirs\nmine', 'old\nmine']);
  edit.setText('old\nmine!');
  await edit.accept();
  expect([stored(), edit.copy$.getValue()]).toEqual(['old, theirs\nmine!', null]);
});

test.each([
  ['mine', 'theirs\nmine, too', true],
  ['mine', 'mine\nbelow', false],
  ['mine', 'mine, too\nbelow', true],
  ['mine\nand\nmine', 'mine\nand\nmine, too\nbelow', true],
  ['', 'below', true],
  ['a<p><ul><li>mine</li></ul></p>', 'a<ul><li>mine</li></ul><p>below</p>', false],
  ['<p>&quot;mine&quot;</p>', '<p>"mine"</p><p>below</p>', false],
])('whoever would type on behind "%s" is shown "%s": %s', async (typed, others, isShown) => {
  const { edit, writeElsewhere } = await editNotes();
  edit.setText(typed);
  await edit.update();
  await writeElsewhere(others);
  edit.refresh();
  expect(edit.copy$.getValue()?.text).toBe(isShown ? others : typed);
  edit.refresh(true);
  expect(edit.copy$.getValue()?.text, 'to somebody who is away').toBe(others);
});

test('a save that begins while another one is running goes on from what was stored if that one fails', async () => {
  const { voxnik, edit, stored, writeElsewhere } = await editNotes();
  edit.setText('old\nfirst');
  let fail!: () => void;
  vi.spyOn(voxnik, 'dispatch').mockReturnValueOnce(
    new Promise((_, reject) => (fail = () => reject(new Error('Lost')))),
  );
  void edit.update();
  edit.setText('old\nfirst\nsecond');
  const saved = edit.accept();
  fail();
  await saved;
  expect(stored()).toBe('old\nfirst\nsecond');
  await writeElsewhere('later');
  await saveLeftoverTextDrafts();
  expect(stored()).toBe('later');
});

test('an open text goes on from what others store, unless something in it is not saved', async () => {
  const { edit, stored, writeElsewhere } = await editNotes();
  edit.setText('mine');
  edit.refresh();
  await edit.update();
  await writeElsewhere('mine, theirs');
  edit.refresh();
  edit.setText(`${edit.copy$.getValue()!.text}!`);
  await writeElsewhere('tea');
  edit.refresh();
  await edit.accept();
  expect(stored()).toBe('tea\nmine, theirs!');
});

test('a failed save keeps the editor and its text, and the end of the screen saves it', async () => {
  const { voxnik, scope, edit, stored, onFailure } = await editNotes();
  edit.setText('mine');
  vi.spyOn(voxnik, 'dispatch').mockRejectedValueOnce(new Error('No room'));
  await edit.accept();
  expect(onFailure).toHaveBeenCalledOnce();
  expect(edit.copy$.getValue()?.text).toBe('mine');

  scope.destroy();
  await expect.poll(stored).toBe('mine');
});

test('whoever gives up a text whose list was taken away hears no more of it, nor does the text come back', async () => {
  const { ada, bob, voxnik, data, questions, synchronize } = await openAccount();
  VoxnikStore.provide(() => voxnik);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(ada.user) }) as unknown as Session);
  const trip = await openList(bob, 'Trip');
  const { access } = await bob.share(trip.list, ada);
  const hotel = await trip.add('Hotel');
  const listEntry$ = new ObservableValue<Entry>(hotel);
  await synchronize();
  const [element] = data.elements(trip.list.id).all();
  const [scope, onFailure] = [new Scope(), vi.fn()];
  const edit = createTextEdit(scope, { listEntry$, element: element! }, onFailure);
  edit.start();
  edit.setText('Hostel');
  const params = { ...trip.params, accessAllId: access.id };
  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', { params });
  await synchronize();

  scope.destroy();
  await expect.poll(questions).toHaveLength(1);
  await voxnik.dropAction();
  await expect.poll(() => onFailure.mock.calls).toEqual([[expect.any(DialogClosed)]]);

  await bob.share(trip.list, ada);
  await synchronize();
  await saveLeftoverTextDrafts();
  expect(data.entries(trip.list.id).get(hotel.uuid)!.displayString).toBe('Hotel');
});

test.each([
  ['is saved at the next start', 'mine', undefined, 'mine'],
  ['may also be a deletion', '', undefined, ''],
  ['stands below what others have written since', 'mine', 'theirs', 'theirs\nmine'],
  ['is merged with what others have changed since', 'old\nmine', 'theirs\nold', 'theirs\nold\nmine'],
  ['is not doubled when it had been saved after all', 'mine', 'mine', 'mine'],
])('what was being typed when the page died %s', async (_, typed, meanwhile, result) => {
  const { edit, stored, writeElsewhere } = await editNotes();
  edit.setText(typed);
  if (meanwhile) await writeElsewhere(meanwhile);
  await saveLeftoverTextDrafts();
  expect(stored()).toBe(result);

  await writeElsewhere('later');
  await saveLeftoverTextDrafts();
  expect(stored()).toBe('later');
});

test('an edit that moves to the large editor keeps its draft, and what it knew of the stored text', async () => {
  const { edit, stored, writeElsewhere } = await editNotes();
  edit.setText('mine');
  await writeElsewhere('theirs');
  edit.takeOver(edit.handOver()!);
  expect(stored()).toBe('theirs');
  await saveLeftoverTextDrafts();
  expect(stored()).toBe('theirs\nmine');
});

test('what was dropped does not come back at the next start', async () => {
  const { edit, stored } = await editNotes();
  edit.setText('mine');
  edit.reset();
  await saveLeftoverTextDrafts();
  expect(stored()).toBe('old');
});

test('a text counts as begun only while it differs from the stored one', async () => {
  forgetTextDrafts();
  const { edit } = await editNotes();
  const counts = ['old, mine', 'old'].map(text => {
    edit.setText(text);
    return hasTextDrafts();
  });
  expect(counts).toEqual([true, false]);
});

test('what is typed, or taken back, in one window leaves the draft of the same text in another one', async () => {
  forgetTextDrafts();
  const { edit, user } = await editNotes();
  const key = `${TEXT_DRAFTS}${user.id}`;
  edit.setText('old, there');
  const there = (localStore.getJson(key) as object[]).map(draft => ({ ...draft, page: 'another window' }));
  localStore.setJson(key, there);
  for (const text of ['old, here', 'old']) edit.setText(text);
  expect(localStore.getJson(key)).toEqual(there);
  forgetTextDrafts();
});

test('a text in an entry that was only begun creates it at the next start, and only once', async () => {
  const { edit, stored, writeElsewhere } = await editNotes({ isBegun: true });
  edit.setText('mine');
  await saveLeftoverTextDrafts();
  expect(stored()).toBe('mine');

  await writeElsewhere('later');
  await saveLeftoverTextDrafts();
  expect(stored()).toBe('later');
});
