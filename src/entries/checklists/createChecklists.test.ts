import { expect, test } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import type { Checklist } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { followEntry } from '../followEntry';
import { createChecklists } from './createChecklists';

async function signIn() {
  const account = await openAccount();
  const { voxnik, ada } = account;
  await loadLaterTexts();
  VoxnikStore.provide(() => voxnik);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(ada.user) }) as unknown as Session);
  return account;
}

/** Checklists are parted by "|", and each letter is an item. */
async function open(outline: string) {
  const { voxnik, inbox, shown } = await signIn();
  const uuids = [newUuid(), newUuid()];
  const checklistsOf = (text: string): Checklist[] =>
    text.split('|').map((letters, index) => ({
      uuid: uuids[index]!,
      name: '',
      items: letters.split('').map(letter => ({ text: letter, checked: false })),
    }));
  const entry = await inbox.add('Task', { checklists: checklistsOf(outline) });
  const scope = new Scope();
  const c = createChecklists(scope, followEntry(scope, entry));
  const outlineOf = (checklists: Checklist[]) =>
    checklists.map(({ items }) => items.map(({ text, checked }) => (checked ? '✓' : '') + text).join('')).join('|');
  return {
    c,
    uuids,
    first: () => c.checklists$.getValue()[0]!,
    onShow: () => outlineOf(c.checklists$.getValue()),
    stored: () => outlineOf(shown(entry).checklists),
    writeElsewhere: (text: string) =>
      voxnik.dispatch(voxnik.entry(entry).updateChecklists(checklistsOf(text), { from: shown(entry) })),
  };
}

test.each([
  ['adds above it', 'xab', 'B', 'xaB'],
  ['rewords it too', 'ay', 'B', 'ayB'],
  ['removes it', 'a', 'B', 'aB'],
  ['adds while it is emptied', 'abx', '', 'abx'],
])('an edited item keeps its row and its text when somebody %s', async (_, theirs, typed, result) => {
  const { c, first, onShow, writeElsewhere } = await open('ab');
  const item = first().items[1]!;
  c.startEdit(item);
  await writeElsewhere(theirs);
  expect(onShow()).toBe('ab');
  await c.endEdit(first(), item, typed);
  expect(onShow()).toBe(result);
});

test('of two items with the same text only the chosen one changes, and other checklists stay', async () => {
  const { c, first, stored, uuids } = await open('aba|a');
  await c.toggle(first().items[2]!);
  expect(stored()).toBe('ab✓a|a');
  await c.remove(first().items[0]!);
  expect(stored()).toBe('b✓a|a');
  await c.move({ item: first().items[1]!, target: uuids[1]!, previous: undefined });
  expect(stored()).toBe('b|✓aa');
});

test('a checklist in which somebody types outlasts its deletion by others, takes the new item, and goes by hand', async () => {
  const { c, onShow, stored, writeElsewhere } = await open('a|b');
  const typedIn = c.checklists$.getValue()[1]!;
  const letGo = c.hold(typedIn);
  await writeElsewhere('a');
  expect([onShow(), stored()]).toEqual(['a|', 'a']);
  letGo();
  await c.add(typedIn, ['c']);
  expect([onShow(), stored()]).toEqual(['a|c', 'a|c']);
  c.hold(typedIn);
  await writeElsewhere('a');
  await c.deleteChecklist(typedIn);
  expect(onShow()).toBe('a');
});

test('a first subtask from before a move and one from after it meet in one checklist', async () => {
  const { inbox, work, move, shown, context, synchronize } = await signIn();
  const entry = await inbox.add('Task');
  const moved = await move(entry, work);
  await context.flush();
  for (const [index, known] of [moved, entry].entries()) {
    const c = createChecklists(new Scope(), new ObservableValue(known));
    await c.add(c.blank, [`${index}`]);
  }
  await context.flush();
  await synchronize();
  expect(shown(moved).checklists).toMatchObject([{ items: [{ text: '0' }, { text: '1' }] }]);
});
