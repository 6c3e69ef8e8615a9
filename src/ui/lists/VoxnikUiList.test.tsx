import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { Button } from '../buttons/Button';
import { VoxnikUiSwitch } from '../controls/VoxnikUiSwitch';
import { createDialog } from '../dialogs/createDialog';
import { DialogToggle } from '../dialogs/DialogToggle';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import { VoxnikUiSearch } from '../fields/VoxnikUiSearch';
import { useFocusHandOver } from './useFocusHandOver';
import { VoxnikUiList } from './VoxnikUiList';
import { VoxnikUiListRow } from './VoxnikUiListRow';
import { VoxnikUiListSection } from './VoxnikUiListSection';

const highlighted = () => document.querySelector('.voxnik-ui-list__row--selected')?.textContent;

test('the whole row is its button, except for other controls on it', async () => {
  const clicks: string[] = [];
  await mount(
    <VoxnikUiListRow
      icon="vx vx-edit"
      title="Open"
      aria-haspopup="menu"
      onClick={() => clicks.push('row')}
      right={
        <>
          <VoxnikUiSwitch readonly value label="State" />
          <Button icon="vx vx-more2" label="More" onClick={() => clicks.push('more')} />
        </>
      }
    />,
  );
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('switch').click({ force: true });
  await userEvent.click(document.querySelector('.vx-edit')!, { force: true });
  await userEvent.keyboard('{Enter}');

  expect(clicks).toEqual(['more', 'row', 'row', 'row']);
  await expect.element(page.getByRole('button', { name: 'Open' })).toHaveAttribute('aria-haspopup', 'menu');
});

test('arrows wrap over the rows that a search leaves, and Enter takes the highlighted one', async () => {
  const query$ = new ObservableValue('');
  const choose = vi.fn();
  const Fruits = () => (
    <VoxnikUiList>
      <VoxnikUiSearch model={query$} />
      <VoxnikUiListSection arrowNavigation>
        {['Apple', 'Pear', 'Peach']
          .filter(name => name.includes(query$.getValue()))
          .map(name => (
            <VoxnikUiListRow key={name} title={name} onClick={() => choose(name)} />
          ))}
      </VoxnikUiListSection>
      <Button onClick={() => choose('nothing')}>Cancel</Button>
    </VoxnikUiList>
  );
  await mount(<Fruits />);

  const steps = [
    ['{ArrowUp}', 'Peach'],
    ['{ArrowDown}', 'Apple'],
    ['{ArrowUp}Pe', 'Pear'],
    ['{ArrowDown}{Enter}', 'Peach'],
  ] as const;
  for (const [keys, expected] of steps) {
    await userEvent.keyboard(keys);
    await expect.poll(highlighted).toBe(expected);
  }
  const search = page.getByRole('searchbox').element();
  expect(document.getElementById(search.getAttribute('aria-activedescendant')!)?.textContent).toBe('Peach');

  await page.getByRole('button', { name: 'Clear' }).click();
  await userEvent.keyboard('{ArrowDown}{Enter}');
  page.getByRole('button', { name: 'Cancel' }).element().focus();
  await userEvent.keyboard('{Enter}');
  expect(choose.mock.calls.flat()).toEqual(['Peach', 'Pear', 'nothing']);
});

test('the highlight stays on its row while others come and go, and Enter takes nothing once that row has gone', async () => {
  const query$ = new ObservableValue('');
  const names$ = new ObservableValue('Apple Pear Peach Plum');
  const choose = vi.fn();
  const Fruits = () => (
    <VoxnikUiList arrowNavigation>
      <VoxnikUiSearch model={query$} />
      {names$
        .getValue()
        .split(' ')
        .filter(name => name.includes(query$.getValue()))
        .map(name => (
          <VoxnikUiListRow key={name} title={name} onClick={() => choose(name)} />
        ))}
    </VoxnikUiList>
  );
  await mount(<Fruits />);

  for (const [keys, names, expected] of [
    ['{ArrowDown}', 'Fig Apple Pear Peach Plum', 'Pear'],
    ['', 'Pear Peach Plum', 'Pear'],
    ['', 'Fig Peach Plum', undefined],
    ['{Enter}', 'Lime Fig Peach Plum', undefined],
    ['{ArrowDown}', 'Lime Peach Plum', 'Peach'],
    ['', 'Lime Plum', undefined],
    ['{ArrowUp}', 'Lime Plum', 'Lime'],
    ['{ArrowDown}m', 'Limequat Lime Plum', 'Lime'],
  ] as const) {
    if (keys) await userEvent.keyboard(keys);
    await new Promise(requestAnimationFrame);
    names$.setValue(names);
    await expect.element(page.getByRole('button', { name: names.split(' ')[0], exact: true })).toBeVisible();
    await expect.poll(highlighted).toBe(expected);
  }
  await userEvent.keyboard('{Enter}');
  expect(choose.mock.calls.flat()).toEqual(['Lime']);
});

test('Enter takes no row that was found for an earlier text, and a search on a covered page does not count', async () => {
  const found$ = new ObservableValue('');
  const choose = vi.fn();
  const People = () => (
    <>
      <VoxnikUiSearch />
      <VoxnikUiList arrowNavigation foundFor={found$.getValue()}>
        {['Ann', 'Bea', 'Bert']
          .filter(name => name.includes(found$.getValue()))
          .map(name => (
            <VoxnikUiListRow key={name} title={name} onClick={() => choose(name)} />
          ))}
      </VoxnikUiList>
    </>
  );
  await mountWithDialogs(null);
  const members = createDialog({
    body: ({ dialog }) => (
      <>
        <VoxnikUiSearch />
        <DialogToggle containerKey={dialog.containerKey} title="Add" body={People}>
          {toggle => <button {...toggle}>Add</button>}
        </DialogToggle>
      </>
    ),
  });
  members.open().catch(() => {});
  await page.getByRole('searchbox').fill('An');
  await page.getByRole('button', { name: 'Add' }).click();
  await expect.poll(highlighted).toBe('Ann');

  for (const [typed, found] of [
    ['Be', 'Bea'],
    ['rt', 'Bert'],
  ]) {
    await userEvent.keyboard(`${typed}{Enter}`);
    found$.setValue(found$.getValue() + typed);
    await expect.poll(highlighted).toBe(found);
  }
  expect(choose).not.toHaveBeenCalled();
  await userEvent.keyboard('{Enter}');
  expect(choose.mock.calls.flat()).toEqual(['Bert']);
});

test('a click does nothing on a row that came less than 250 ms before it, or under the finger', async () => {
  const names$ = new ObservableValue('Ann Bea Bert');
  const choose = vi.fn();
  const People = () => (
    <VoxnikUiList arrowNavigation foundFor="">
      {names$
        .getValue()
        .split(' ')
        .map(name => (
          <VoxnikUiListRow key={name} title={name} onClick={() => choose(name)} />
        ))}
    </VoxnikUiList>
  );
  const { container } = await mount(<People />);
  await expect.poll(() => container.querySelector('[aria-busy]')).toBeNull();
  function send(name: string, event: Event, timeStamp: number) {
    Object.defineProperty(event, 'timeStamp', { value: timeStamp });
    page.getByRole('button', { name }).element().dispatchEvent(event);
  }

  const before = performance.now();
  names$.setValue('Ann Bert');
  await expect.poll(() => container.textContent).toBe('AnnBert');
  const after = performance.now();
  for (const [name, pressedAt, clickedAt, detail, isChosen] of [
    ['Ann', before, before + 80, 1, true],
    ['Bert', before + 160, before + 240, 1, false],
    ['Bert', before - 1, after + 300, 1, false],
    // In Firefox, a screen reader's click follows no press.
    ['Bert', null, after + 300, 1, true],
    ['Bert', after + 170, after + 250, 1, true],
    ['Bert', before, before + 1, 0, true],
  ] as const) {
    choose.mockClear();
    if (pressedAt) send(name, new PointerEvent('pointerdown', { bubbles: true }), pressedAt);
    send(name, new MouseEvent('click', { bubbles: true, detail }), clickedAt);
    expect(choose.mock.calls, `${name} at ${clickedAt - before}`).toEqual(isChosen ? [[name]] : []);
  }
});

test('a folded section has no rows, and one that is reopened while it closes keeps them', async () => {
  const section = (isOpen: boolean) => (
    <VoxnikUiListSection header="Home" isOpen={isOpen}>
      <VoxnikUiListRow title="Garden" />
    </VoxnikUiListSection>
  );
  const { container, rerender } = await mount(section(false));
  const closedHeight = container.offsetHeight;
  const settled = () => expect.poll(() => document.getAnimations().length).toBe(0);
  expect(container.textContent).toBe('Home');

  for (const isOpen of [true, false, true]) rerender(section(isOpen));
  await settled();
  expect(container.offsetHeight).toBe(closedHeight + 34);

  rerender(section(false));
  await expect.poll(() => container.textContent).toBe('Home');
});

test('an arrow that is held down moves the highlight on, and a held Enter takes one row alone', async () => {
  const choose = vi.fn();
  await mount(
    <VoxnikUiListSection arrowNavigation onSelect={choose}>
      <VoxnikUiListRow title="Apple" />
      <VoxnikUiListRow title="Pear" />
      <VoxnikUiListRow title="Peach" />
    </VoxnikUiListSection>,
  );
  await userEvent.keyboard('{ArrowDown>2/}{Enter>3/}');
  expect(choose.mock.calls).toEqual([[2]]);
});

test('on a tablet nothing is highlighted, and Enter takes nothing, before the first arrow', async () => {
  const choose = vi.fn();
  await mount(
    <VoxnikUiListSection arrowNavigation onSelect={choose}>
      <VoxnikUiListRow title="Apple" />
      <VoxnikUiListRow title="Pear" />
    </VoxnikUiListSection>,
    'tablet',
  );
  await userEvent.keyboard('{Enter}');
  expect(highlighted()).toBeUndefined();
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{Enter}');
  expect(choose.mock.calls).toEqual([[1]]);
});

test('the focus goes to the next row only if the person has removed the row, and otherwise presses do nothing', async () => {
  const rows$ = new ObservableValue(['Ann', 'Bob', 'Cleo', 'Dan', 'Eve'].map(name => ({ name, isTicked: false })));
  const pressed = vi.fn();
  const remove = (gone: string) => rows$.setValue(rows$.getValue().filter(({ name }) => name !== gone));
  const Row = ({ name, isTicked }: { name: string; isTicked: boolean }) => (
    <VoxnikUiListRow
      ref={useFocusHandOver()}
      title={isTicked ? `${name}, ticked` : name}
      right={<Button label={name} icon="vx vx-close" onClick={() => pressed(name)} />}
    />
  );
  const Rows = () => (
    <VoxnikUiListSection>
      {rows$.getValue().map(row => (
        <Row key={row.name} {...row} />
      ))}
    </VoxnikUiListSection>
  );
  await mount(<Rows />);
  onTestFinished(listen(window, 'keydown', ({ key }) => void pressed(`shortcut ${key}`)));
  const focused = () => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.className;
  const hasFocus = (name: string) => expect.poll(focused).toBe(name);
  const section = 'voxnik-ui-list__section';

  await userEvent.keyboard('{Tab}');
  await hasFocus('Ann');
  remove('Ann');
  await hasFocus(section);
  await userEvent.keyboard('{Enter} {ArrowDown}{Enter}');
  expect(pressed.mock.calls.flat()).toEqual(['shortcut Tab', 'shortcut ArrowDown', 'shortcut Enter']);

  await userEvent.keyboard('{Tab}');
  await hasFocus('Bob');
  await userEvent.keyboard('{Enter}');
  // The answer to an earlier change may draw the rows anew before this one has gone.
  rows$.setValue(rows$.getValue().map(row => ({ ...row })));
  await new Promise(requestAnimationFrame);
  remove('Bob');
  await hasFocus('Cleo');

  // This press has only ticked the row, which others then remove.
  await userEvent.keyboard('{Enter}');
  rows$.setValue(rows$.getValue().map(row => ({ ...row, isTicked: row.name === 'Cleo' })));
  await expect.element(page.getByText('Cleo, ticked')).toBeVisible();
  remove('Cleo');
  await hasFocus(section);
});
