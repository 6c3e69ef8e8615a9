/*
 * Opens the header menu of one field in a real browser page and checks its filter term, its name
 * input, its bulk action and where typed keys go. openGrid provides stub services around a real
 * OpenList, so the menu and the list share a working filter, while spies record what would be
 * sent. Each test opens the menu through the Header button and then acts from both sides: through
 * the menu, and through the list or the stubbed store.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { loadLaterTexts } from '@/localization/textTables';
import type { Element } from '@/shared/records/element';
import { makeFullList } from '@/shared/testing/lists';
import { useKeys } from '@/shell/input/useKeys';
import { ObservableValue } from '@/shell/ObservableValue';
import {
  AuthenticationService,
  BulkOperationService,
  CollectionService,
  CollectionServiceSelectedEntries,
  VoxnikStore,
} from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { useOnPrintableCharacter } from '../cells/useOnPrintableCharacter';
import { FilterDialogService } from '../filter/FilterDialogService';
import { OpenList } from '../state/OpenList';
import { Selections } from '../state/Selections';
import { ListElementHeaderDialog } from './ListElementHeaderDialog';

// Grants every right, so the parts of the menu that depend on one are rendered.
vi.mock('@/ui/permissions/mayInList', () => ({ mayInList: () => true }));

const { list, elements, fields } = makeFullList();
const button = (name: string) => page.getByRole('button', { name, exact: true });
const textbox = (name: string) => page.getByRole('textbox', { name, exact: true });

/** A grid as small as can be: one header with its menu, and the keys of its cells. */
async function openGrid(listElement: Element) {
  await loadLaterTexts();
  const [dispatch, typed, bulk] = [vi.fn(), vi.fn(), vi.fn()];
  const open = new OpenList();
  const selections = new Selections(() => 2);
  // Returns a plain object in place of an action, so that a test can compare the uuid and the
  // changes that reach dispatch.
  const builder = ({ uuid }: { uuid: string }) => ({ update: (changes: object) => ({ uuid, changes }) });
  let change!: (fields: { elements: Element[] }) => void;
  // Keeps the subscriber's callback for renameElsewhere. Until something has subscribed, change
  // has no value, so the tests open the menu before they rename.
  const subscribe = (onChange: typeof change) => ((change = onChange), () => {});
  const voxnik = { dispatch, element: builder, entry: builder, elements: () => ({ subscribe }) };
  VoxnikStore.provide(() => ({ ...voxnik, onActionDropped: () => () => {} }) as never);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(null), getUserSettings() {} }) as never);
  BulkOperationService.provide(() => ({ openModalAndSetValues: bulk }) as never);
  CollectionService.provide(() => open);
  CollectionServiceSelectedEntries.provide(() => selections as never);
  open.setList(list);
  open.setElements(elements);
  open.setFilter(FilterDialogService.createDefaultFilter());
  onTestFinished(() => open.clear());
  const getFilterTree = () => open.getFilter()!.buildFilterCriteria();

  function Grid() {
    const keys = useKeys({});
    useOnPrintableCharacter(keys, (_, character) => typed(character));
    // The view can be null because only the action that hides the field uses it, and no test runs
    // that one.
    const params = { list, view: null as never, listElement, listElements: elements, getFilterTree };
    return (
      <DialogToggle mode="dropdown" open={() => ListElementHeaderDialog(params)}>
        {toggle => <button {...toggle}>Header</button>}
      </DialogToggle>
    );
  }
  await mountWithDialogs(<Grid />);
  // Finds the field by identity, so listElement must be one of the objects in elements. Each call
  // starts from the original elements, so a second rename replaces the first.
  const renameElsewhere = (name: string) =>
    change({ elements: elements.map(field => (field === listElement ? { ...field, name } : field)) });
  return { open, dispatch, typed, bulk, renameElsewhere, terms: () => getFilterTree().AND!.TERMS };
}

test("the menu's term and the list's filter follow each other, and a bulk action takes what is filtered by then", async () => {
  const { open, bulk, terms } = await openGrid(fields.title);
  const term = textbox(fields.title.name);
  await button('Header').click();
  await term.fill('a');
  expect(terms()).toMatchObject([{ elementId: fields.title.id, text: 'a' }]);
  await term.fill('');
  // The emptied term is gone from the criteria, yet the list's filter still counts one term, which
  // filters nothing. giveToList sets a default filter when no term would be left.
  expect([terms(), open.getFilter()!.termCount]).toEqual([[], 1]);

  await term.fill('b');
  // A filter set from outside has no active term for the field, so takeFromList drops "b" and the
  // input becomes empty.
  open.setFilter(FilterDialogService.createDefaultFilter());
  await expect.element(term).toHaveValue('');
  const filter = open.getFilter()!;
  filter.changeTerm(filter.findTerms(fields.title)[0]!, { values: { text: 'c' } });
  await expect.element(term).toHaveValue('c');

  await expect.element(button('Delete')).toBeDisabled();
  await button('Bulk action').click();
  // Polled, because the action runs only after the menu's submit has resolved. The "c" was set
  // after the menu had opened, which shows that the filter is read at the click.
  await expect.poll(() => bulk.mock.lastCall).toMatchObject([{ filter: { AND: { TERMS: [{ text: 'c' }] } } }]);
});

test('opening the menu filters nothing, and only a new name is sent', async () => {
  const { dispatch, terms } = await openGrid(fields.subentries);
  await button('Header').click();
  const name = textbox('Name');
  // Neither case may send anything: a blank name is reset on Enter, and Esc takes back an edit
  // while the menu stays open.
  for (const [text, key] of [
    ['  ', '{Enter}'],
    ['Other', '{Escape}'],
  ] as const) {
    await name.fill(text);
    await userEvent.keyboard(key);
    await expect.element(name).toHaveValue(fields.subentries.name);
  }
  // Leaving the input saves as Enter does, and the spaces around the name are trimmed before it is
  // sent.
  await name.fill(' Steps ');
  await userEvent.keyboard('{Tab}');
  expect(dispatch.mock.calls).toEqual([[{ uuid: fields.subentries.uuid, changes: { name: 'Steps' } }]]);
  expect(terms()).toEqual([]);
});

test('the name that a field gets elsewhere is shown, unless somebody is typing one', async () => {
  const { renameElsewhere, dispatch } = await openGrid(fields.subentries);
  await button('Header').click();
  const name = textbox('Name');
  await expect.element(name).toBeVisible();
  renameElsewhere('Parts');
  await expect.element(name).toHaveValue('Parts');
  await name.fill('Step');
  renameElsewhere('Pieces');
  // An input's value is not text content, so this waits until the new name is rendered elsewhere
  // on the page. Only then does going on typing prove that "Step" was kept.
  await expect.element(page.getByText('Pieces')).toBeInTheDocument();
  await userEvent.keyboard('s{Enter}');
  expect(dispatch.mock.lastCall).toMatchObject([{ changes: { name: 'Steps' } }]);
});

test('typing reaches the cells again once the menu is closed', async () => {
  const { typed } = await openGrid(fields.title);
  await button('Header').click();
  await expect.element(textbox('Name')).toBeVisible();
  await userEvent.keyboard('x');
  await userEvent.keyboard('{Escape}');
  await expect.element(textbox('Name')).not.toBeInTheDocument();
  // Neither the arrow nor Shift, which is released before the "y", counts as a character. The "x"
  // typed into the open menu must be missing as well.
  await userEvent.keyboard('{ArrowDown}{Shift}y');
  expect(typed.mock.calls).toEqual([['y']]);
});
