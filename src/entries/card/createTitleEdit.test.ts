import { expect, onTestFinished, test } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { saveLeftoverTextDrafts } from '@/controls/text/textDrafts';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { CardSources, createCardSources } from './CardSources';
import { createTitleEdit } from './createTitleEdit';

/** The open title of "Milk", on a device whose changes are not taken before `answer` is called. */
async function openTitle() {
  const { voxnik, inbox, shown, ada } = await openAccount();
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  let answer!: () => void;
  const isAnswering = new Promise<void>(resolve => (answer = resolve));
  const dispatch = (action: never) => isAnswering.then(() => voxnik.dispatch(action));
  VoxnikStore.provide(() => ({ ...voxnik, dispatch }) as never);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(ada.user) }) as unknown as Session);
  CardSources.provide(() => createCardSources(scope));

  const listEntry = await inbox.add('Milk');
  let isOpen = true;
  const card = { listEntry, isOpen: () => isOpen, open: () => (isOpen = true), close: () => (isOpen = false) };
  const edit = createTitleEdit(scope, { ...card, onGone() {}, onSaved() {} });
  const title = () => shown(listEntry).displayString;
  const rename = (name: string) =>
    voxnik.dispatch(voxnik.entry(listEntry).update(inbox.titled(name), { from: listEntry }));
  return { edit, card, answer, title, rename, scope, restart: () => VoxnikStore.provide(() => voxnik) };
}

test('a title closes at once, and further edits go on from it before it is saved', async () => {
  const { edit, card, answer, title } = await openTitle();
  edit.text$.setValue('Oat milk');
  const saves = [edit.end()];
  expect([card.isOpen(), edit.text$.getValue(), title()]).toEqual([false, 'Oat milk', 'Milk']);
  card.open();
  edit.text$.setValue('Tea');
  saves.push(edit.end());
  card.open();
  edit.text$.setValue('Coffee');
  edit.cancel();
  expect(edit.text$.getValue()).toBe('Tea');
  answer();
  expect([await Promise.all(saves), title()]).toEqual([[true, true], 'Tea']);
});

test.each([
  ['nobody else', undefined, 'Tea'],
  ['somebody else', 'Oats', 'Oats / Tea'],
])('a word that has set a label is no part of the title that %s has stored', async (_, others, expected) => {
  const { edit, card, answer, title, rename } = await openTitle();
  if (others) await rename(others);
  edit.text$.setValue('Coffee #done');
  void edit.end();
  card.open();
  answer();
  await expect.poll(title).toBe(expected.replace('Tea', 'Coffee'));
  edit.text$.setValue('Tea');
  await edit.end();
  expect(title()).toBe(expected);
});

test('a page that ends before the answer has kept the title for the next start', async () => {
  const { edit, title, scope, restart } = await openTitle();
  edit.text$.setValue('Oat milk');
  void edit.end();
  scope.destroy();
  restart();
  await saveLeftoverTextDrafts();
  expect(title()).toBe('Oat milk');
});
