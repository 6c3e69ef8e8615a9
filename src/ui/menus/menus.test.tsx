import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { DeviceKind } from '@/shell/device/device';
import { VoxnikUiColorPicker } from '../colors/VoxnikUiColorPicker';
import { VoxnikUiColorSelectDialog } from '../colors/VoxnikUiColorSelectDialog';
import type { DialogMode } from '../dialogs/DialogOptions';
import { DialogToggle } from '../dialogs/DialogToggle';
import { topDialogContainer } from '../dialogs/openDialogContainers';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { selectChoices } from './selectChoices';
import { VoxnikUiActionSheet } from './VoxnikUiActionSheet';
import { VoxnikUiMultiSelectDialog } from './VoxnikUiMultiSelectDialog';
import { VoxnikUiSelectDialog } from './VoxnikUiSelectDialog';

const button = (name: string) => page.getByRole('button', { name });
const option = (name: string) => page.getByRole('option', { name, exact: true });
const isClosed = () => expect.element(page.getByRole('dialog')).not.toBeInTheDocument();

const fruits = ['Apple', 'Banana', 'Cherry', 'Date', 'Elder', 'Fig', 'Grape', 'Mango'].map((name, id) => ({
  id,
  name,
}));
const readers = { key: 'id', displayKey: 'name' } as const;

async function openSheet(device: DeviceKind) {
  const done: string[] = [];
  const rows = () => (
    <>
      <VoxnikUiListRow title="Rename" onClick={() => done.push('rename')} />
      <DialogToggle
        mode="dropdown"
        open={() => VoxnikUiSelectDialog({ ...readers, options: fruits.slice(0, 2) })}
        onResult={fruit => done.push(fruit!.name)}
      >
        {toggle => <VoxnikUiListRow title="Move" {...toggle} />}
      </DialogToggle>
    </>
  );
  await mountWithDialogs(
    <VoxnikUiActionSheet title="More" rows={rows}>
      {toggle => <button {...toggle}>More</button>}
    </VoxnikUiActionSheet>,
    device,
  );
  await button('More').click();
  await expect.element(page.getByRole('menu')).toBeVisible();
  return done;
}

test('a sheet is worked by keys, and what a row opens outlives it', async () => {
  const done = await openSheet('desktop');
  await userEvent.keyboard('{ArrowDown}{Enter}');
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
  await userEvent.keyboard('{ArrowDown}{Enter}');
  await expect.poll(() => done).toEqual(['Banana']);
  await expect.element(button('More')).toHaveFocus();
});

test('on a phone, Cancel closes the sheet without an action and a row closes it with one', async () => {
  const done = await openSheet('phone');
  await button('Cancel').click();
  await isClosed();
  await button('More').click();
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  await isClosed();
  expect(done).toEqual(['rename']);
});

test('groups with whole numbers come first, and a search drops the empty ones', () => {
  const folders = [-1, 10, 'constructor', 2, -1, 7];
  const options = fruits.slice(0, 6).map(fruit => ({ ...fruit, folder: folders[fruit.id] }));
  const groupsFor = (query: string) =>
    selectChoices({ ...readers, groupBy: 'folder' }, options, query).map(group => group.groupKey);
  expect(groupsFor('')).toEqual(['2', '7', '10', '-1', 'constructor']);
  expect(groupsFor('ER')).toEqual(['-1', 'constructor']);
});

async function openSelect(count: number, mode: DialogMode, device?: DeviceKind) {
  const onResult = vi.fn();
  const open = () =>
    VoxnikUiSelectDialog({
      ...readers,
      options: fruits.slice(0, count),
      initialOption: { ...fruits[2]! },
      nullable: true,
      isOptionDisabled: fruit => fruit.name === 'Banana',
      createOption: async () => ({ id: 99, name: 'New' }),
    });
  await mountWithDialogs(
    <DialogToggle mode={mode} open={open} onResult={fruit => onResult(fruit?.name ?? null)}>
      {toggle => <button {...toggle}>Fruit</button>}
    </DialogToggle>,
    device,
  );
  await button('Fruit').click();
  await expect.element(option('Cherry')).toHaveAttribute('aria-selected', 'true');
  return onResult;
}

test('a search leaves its field where it is, also in a dropdown that opens upwards', async () => {
  const open = () => VoxnikUiSelectDialog({ ...readers, options: fruits });
  await mountWithDialogs(
    <DialogToggle mode="dropdown" open={open}>
      {toggle => (
        <button style="position:fixed;bottom:0" {...toggle}>
          Fruit
        </button>
      )}
    </DialogToggle>,
  );
  await button('Fruit').click();
  const top = () => Math.round(page.getByRole('searchbox').element().getBoundingClientRect().top);
  await Promise.all(document.getAnimations().map(({ finished }) => finished));
  const before = top();
  await userEvent.keyboard('man');
  await expect.element(option('Apple')).not.toBeInTheDocument();
  expect(top()).toBe(before);
});

test.each<[number, DialogMode, string, string | null]>([
  [7, 'dropdown', '{Enter}', 'Cherry'],
  [8, 'dropdown', '{Enter}', 'Cherry'],
  [8, 'dropdown', 'MAN{Enter}', 'Mango'],
  [7, 'dropdown', 'g{ArrowDown}{Enter}', 'Date'],
  [7, 'dropdown', '{ArrowUp}{Enter}{ArrowUp}{Enter}', 'Apple'],
  [3, 'dropdown', '{ArrowDown}{Enter}', null],
  [3, 'dropdown', '{ArrowDown}{ArrowDown}{Enter}', 'New'],
  [8, 'modal', '{ArrowDown}{Enter}', 'Date'],
])('among %i options in a %s, %s chooses %s', async (count, mode, keys, expected) => {
  const onResult = await openSelect(count, mode);
  await userEvent.keyboard(keys);
  await expect.poll(() => onResult.mock.calls).toEqual([[expected]]);
});

test('a long choice draws its rows as they are reached, and finds the others too', async () => {
  const options = Array.from({ length: 3000 }, (_, id) => ({ id, name: `No ${id}` }));
  const { container } = await mountWithDialogs(null);
  const chosen = VoxnikUiSelectDialog({ ...readers, options }).open({ toggleElement: container });
  const drawn = () => page.getByRole('option').elements();
  await expect.poll(() => drawn().length).toBe(500);
  await userEvent.keyboard('{ArrowDown}');
  drawn().at(-1)!.scrollIntoView();
  await expect.poll(() => drawn().length).toBe(1000);
  await userEvent.keyboard('{ArrowDown}{Enter}');
  expect(await chosen).toBe(options[2]);
  const found = VoxnikUiSelectDialog({ ...readers, options }).open({ toggleElement: container });
  await expect.element(page.getByRole('searchbox')).toHaveFocus();
  await userEvent.keyboard('2999{Enter}');
  expect(await found).toBe(options[2999]);
});

test('in a modal the choice waits for Done', async () => {
  const onResult = await openSelect(3, 'modal', 'phone');
  await option('None').click();
  await option('Apple').click();
  expect(onResult).not.toHaveBeenCalled();
  await button('Done').click();
  await expect.poll(() => onResult.mock.calls).toEqual([['Apple']]);
});

test('the palette is worked by arrows, and the picker shows the choice', async () => {
  const onChange = vi.fn();
  await mountWithDialogs(<VoxnikUiColorPicker initialColor="#f08c1a" onChange={onChange} />);
  await button('Orange').click();
  await expect.element(option('Orange')).toHaveFocus();
  await expect.element(option('Coral')).not.toBeInTheDocument();
  await userEvent.keyboard('{ArrowDown}{ArrowRight}{Enter}');
  await expect.element(button('Pink')).toHaveFocus();
  expect(onChange.mock.calls).toEqual([[{ colorHex: '#e0559b' }]]);
});

test('only the row for no colour clears one', async () => {
  const { container } = await mountWithDialogs(null);
  const palette = VoxnikUiColorSelectDialog({ nullable: true, extendedPicker: true });
  const untouched = palette.open({ toggleElement: container });
  await expect.element(option('Coral')).toBeVisible();
  await palette.submit('toggleButtonClicked');
  await expect(untouched).rejects.toThrow('toggleButtonClicked');
  await isClosed();

  const cleared = palette.open({ toggleElement: container });
  await button('Clear color').click();
  expect(await cleared).toBeNull();
});

/** A dialog that has only just opened takes no notice of such a click. */
async function clickBeside() {
  await expect.poll(() => topDialogContainer()?.isYoung).toBe(false);
  await userEvent.click(document.querySelector('.voxnik-ui-dialog-backdrop')!, {
    position: { x: 5, y: innerHeight - 5 },
  });
}

test.each<[string, boolean, string[], () => Promise<unknown>, string[] | null]>([
  [
    'in the order of the clicks',
    false,
    ['Cherry', 'Banana'],
    () => userEvent.keyboard('{Enter}'),
    ['Apple', 'Cherry', 'Banana'],
  ],
  ['the last one stays', false, ['Apple'], clickBeside, ['Apple']],
  ['unless none is allowed', true, ['Apple'], () => button('Fruits').click(), []],
  ['Esc discards them', false, ['Cherry'], () => userEvent.keyboard('{Escape}'), null],
])('several choices: %s', async (_, allowEmptySelection, clicks, close, expected) => {
  const onResult = vi.fn((chosen: typeof fruits) => chosen.map(({ name }) => name));
  const params = { ...readers, options: fruits.slice(0, 3), initialOptions: [{ ...fruits[0]! }], allowEmptySelection };
  await mountWithDialogs(
    <DialogToggle mode="dropdown" open={() => VoxnikUiMultiSelectDialog(params)} onResult={onResult}>
      {toggle => <button {...toggle}>Fruits</button>}
    </DialogToggle>,
  );
  await button('Fruits').click();
  for (const name of clicks) await option(name).click();
  await close();
  await isClosed();
  expect(onResult.mock.results.map(({ value }) => value)).toEqual(expected ? [expected] : []);
});
