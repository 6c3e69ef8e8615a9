/*
 * Adds entries to a filtered list on a real data layer and reads the resulting toasts. The order
 * matters: the filter and the services are in place before noticeHiddenEntries subscribes, and the
 * view is switched between additions, because filter and view are read anew for each change.
 */
import { expect, onTestFinished, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { viewTypes } from '@/shared/constants/viewTypes';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, CollectionService, ToastService, VoxnikStore } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { ListFilter } from '../filter/ListFilter';
import { OpenList } from '../state/OpenList';
import { ViewModel } from '../viewModel/ViewModel';
import { noticeHiddenEntries } from './noticeHiddenEntries';

test('one note names the new entries that the filter hides, and offers to clear it', async () => {
  const { voxnik, ada, inbox, data, context } = await openAccount();
  const { listId } = inbox;
  const open = new OpenList();
  await loadLaterTexts();
  VoxnikStore.provide(() => voxnik);
  ToastService.provide(() => new Toasts());
  CollectionService.provide(() => open);
  AuthenticationService.provide(() => ({ currentUser$: { getValue: () => ada } }) as never);
  open.setList(ada.inbox);
  open.setElements(data.elements(listId).all());
  // Of the three titles added in the list view below, only "Oat milk" contains this text, so
  // "Bread" and "Eggs" are the ones to be named.
  const filterTree = { AND: { TERMS: [{ elementId: inbox.field('title').id, text: 'milk' }] } };
  open.setFilter(ListFilter.deserializeFromJSON({ listId, filterTree }, open.getElements()));
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  noticeHiddenEntries(scope, listId);
  const notes = () =>
    ToastService()
      .getAll()
      .map(toast => toast.content$.getValue().message);

  // An outline only dims such an entry.
  const showAs = (type: number) => open.setView(new ViewModel({ uuid: 'view', type, name: '', settings: {} } as never));
  // "Salt" does not pass the filter either, but must be absent from the note, since it is added
  // while the outline shows.
  showAs(viewTypes.HIERARCHY);
  await inbox.add('Salt');
  showAs(viewTypes.LIST);
  for (const title of ['Bread', 'Oat milk', 'Eggs']) await inbox.add(title);
  // Each entry is published again when it is saved, which must not cause a second message.
  await context.flush();
  // Polled because the code that writes the note is loaded only when the first hidden entry turns
  // up.
  await expect.poll(notes).toEqual(['Bread, Eggs']);

  const [note] = ToastService().getAll();
  // Presses the note's own button, which must leave the filter without any conditions.
  note!.content$.getValue().onCustomButtonClicked?.(null as never, note!);
  expect(open.getFilter()?.getTotal()).toBe(0);
  await inbox.add('Flour');
  await inbox.add('Milk');
  // With a filter total of 0 the subscriber returns early, so "Flour" causes no further note. The
  // first one is still listed.
  expect(notes()).toEqual(['Bread, Eggs']);
});
