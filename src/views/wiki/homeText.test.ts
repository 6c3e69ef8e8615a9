import { expect, test, vi } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { WikiViewSettings } from '@/collection/viewModel/viewSettings';
import { saveLeftoverTextDrafts } from '@/controls/text/textDrafts';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { textTypes } from '@/shared/constants/formats';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { createHomeTextEdit, homeTextOf } from './homeText';

async function openHome() {
  const [{ voxnik, inbox, ada }] = await Promise.all([openAccount(), loadLaterTexts()]);
  VoxnikStore.provide(() => voxnik);
  const currentUser$ = new ObservableValue(ada.user);
  AuthenticationService.provide(() => ({ currentUser$, isGuest: () => false }) as unknown as Session);
  const { listId } = inbox;
  const [record] = await voxnik.listViews({ listId }).load();
  const view = new ViewModel<WikiViewSettings>(record!);
  view.follow();
  const edit = createHomeTextEdit(new Scope(), view, vi.fn());
  const write = (text: string) =>
    voxnik.dispatch(
      voxnik
        .listView({ listId, uuid: view.uuid })
        .update({ settings: { mainTextData: { text, textType: textTypes.MARKDOWN } } }, { from: record! }),
    );
  return { view, edit, write, text: () => homeTextOf(view).text };
}

test('a welcome stands on the home page, unsaved, until somebody writes another text', async () => {
  const { view, edit, text } = await openHome();
  expect(text()).toMatch(/^# Welcome.*\n\n---$/s);
  expect(text()).not.toContain(']()');
  edit.start();
  await edit.accept();
  expect(view.settings.mainTextData).toBeUndefined();

  edit.start();
  edit.setText('Ours');
  await edit.accept();
  expect(text()).toBe('Ours');
});

test.each([
  ['a save', async ({ edit }: Awaited<ReturnType<typeof openHome>>) => edit.accept()],
  ['the next start, when the page has died', () => saveLeftoverTextDrafts()],
])('a home text that a colleague has changed meanwhile is kept above the typed one by %s', async (_, save) => {
  const home = await openHome();
  home.edit.start();
  home.edit.setText('Mine');
  await home.write('Theirs');
  await save(home);
  await expect.poll(home.text).toBe('Theirs\nMine');
  await saveLeftoverTextDrafts();
  expect(home.text()).toBe('Theirs\nMine');
});
