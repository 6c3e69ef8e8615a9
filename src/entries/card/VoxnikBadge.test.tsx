import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { RoleId } from '@/shared/constants/roles';
import { valueKey, type Entry } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import * as services from '@/shell/services';
import { mount } from '@/testing/mount';
import { provideCardServices } from './testing/provideCardServices';
import { VoxnikBadge } from './VoxnikBadge';
import type { VoxnikBadgeProps } from './VoxnikBadgeProps';

const { list, elements, fields, done } = makeTodoList();
const milk = makeEntry(1, { displayString: 'Milk' });
const bread = makeEntry(2, { displayString: 'Bread' });

/** A card over a store in which only one change waits to be saved, which belongs to `milk`. */
async function mountCard(roleId: RoleId) {
  const renamed: unknown[][] = [];
  const dispatch = vi.fn(async (action: unknown[]) => void renamed.push(action));
  let publish!: (changes: { changed: Entry[] }) => void;
  const quiet = () => () => {};
  provideCardServices({
    list,
    elements,
    roleId,
    store: {
      entries: () => ({ subscribe: (observer: typeof publish) => ((publish = observer), quiet()) }),
      entry: ({ id }: Entry) => ({ update: (values: Entry) => [id, values[valueKey(fields.title, 'text')]] }),
      dispatch,
      onActionDropped: quiet,
      isActionQueuedFor: ({ identifiers }: { identifiers: Entry }) => identifiers.uuid === milk.uuid,
    },
    router: { href: (_: string, params: object) => `/${Object.values(params).join('/')}` },
  });

  const { container, rerender } = await mount(<VoxnikBadge list={list} listEntry={milk} />);
  await expect.element(page.getByRole('checkbox')).toBeVisible();
  return {
    card: container.firstElementChild!,
    renamed,
    dispatch,
    publish: (entry: Entry) => publish({ changed: [entry] }),
    give: (listEntry: Entry, props?: Partial<VoxnikBadgeProps>) =>
      rerender(<VoxnikBadge {...{ list, listEntry }} {...props} />),
  };
}

test('a card that is given another entry forgets its former one', async () => {
  const { card, renamed, publish, give } = await mountCard('listOwner');
  const unsavedMark = () => card.querySelector('.voxnik-badge-synchronization-indicator');
  publish({ ...milk, displayString: 'Oat milk' });
  await page.getByRole('link', { name: 'Oat milk' }).hover();
  await expect.poll(unsavedMark).not.toBeNull();

  give(bread);
  expect([card.isConnected, card.textContent, unsavedMark()]).toEqual([true, 'Bread', null]);
  expect(card.querySelector('a')!.href).toContain(bread.shortId);
  publish({ ...milk, displayString: 'Soy milk' });

  // If the card gets another entry during an edit, the typed title belongs to the first one.
  card.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
  await expect.element(page.getByRole('textbox')).toHaveTextContent('Bread');
  await page.getByRole('textbox').fill('Rolls');
  give(milk);
  expect([card.textContent, card.querySelector('[contenteditable]')]).toEqual(['Milk', null]);
  await expect.poll(() => renamed).toEqual([[bread.id, 'Rolls']]);
});

test('a title that could not be saved opens again with its text once nobody types elsewhere', async () => {
  const { card, renamed, dispatch } = await mountCard('listOwner');
  const toast = vi.fn();
  services.ToastService.provide(() => ({ create: toast }) as never);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const other = card.parentElement!.appendChild(document.createElement('input'));
  dispatch.mockImplementationOnce(async () => {
    other.focus();
    throw new Error('Too long');
  });
  card.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
  const title = page.getByRole('textbox', { name: 'Title' });
  await title.fill('Oat milk');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => toast.mock.calls.length).toBe(1);
  await new Promise(resolve => setTimeout(resolve, 300));
  expect([card.textContent, document.activeElement]).toEqual(['Oat milk', other]);

  other.blur();
  await expect.element(title).toHaveFocus();
  await userEvent.keyboard('!{Enter}');
  await expect.poll(() => renamed).toEqual([[milk.id, 'Oat milk!']]);
});

test('the link holds no button, and Tab goes from it to the tick', async () => {
  const { card } = await mountCard('listOwner');
  await page.getByRole('link').hover();
  await expect.poll(() => card.querySelectorAll('button').length).toBe(2);
  expect(document.querySelector('a button')).toBeNull();
  page.getByRole('link').element().focus();
  await userEvent.tab();
  await expect.element(page.getByRole('checkbox', { name: 'Milk' })).toHaveFocus();
});

test.each([
  ['{Enter}', 'link'],
  ['{Tab}', 'checkbox'],
] as const)('%s leads from a title that was opened by keyboard to the %s', async (key, role) => {
  const { card, renamed } = await mountCard('listOwner');
  await userEvent.tab();
  card.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
  await expect.element(page.getByRole('textbox')).toHaveFocus();
  await userEvent.keyboard(`!${key}`);
  await expect.poll(() => renamed).toEqual([[milk.id, 'Milk!']]);
  await expect.element(page.getByRole(role)).toHaveFocus();
});

test.each(['has had its title open', 'was pressed'])(
  'the focus no longer returns to a card once another one %s',
  async how => {
    const { card } = await mountCard('listOwner');
    const other = (await mount(<VoxnikBadge list={list} listEntry={bread} />)).container.firstElementChild!;
    await userEvent.tab();
    vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame'] });
    onTestFinished(() => void vi.useRealTimers());
    for (const edited of how === 'was pressed' ? [card] : [card, other]) {
      edited.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
      await expect.element(page.getByRole('textbox')).toHaveFocus();
      await userEvent.keyboard('!{Enter}');
      await expect.element(page.getByRole('textbox')).not.toBeInTheDocument();
    }
    if (how === 'was pressed') await userEvent.click(other, { modifiers: ['Alt'] });
    vi.advanceTimersToNextFrame();
    expect(document.activeElement).toBe(document.body);
  },
);

test('a card that moves away from under the mouse hides its buttons', async () => {
  await mountCard('listOwner');
  const entries = [milk, bread, makeEntry(3, { displayString: 'Eggs' })];
  const cards = (shown: Entry[]) => (
    <div>
      {shown.map(listEntry => (
        <VoxnikBadge key={listEntry.uuid} {...{ list, listEntry }} />
      ))}
    </div>
  );
  const { container, rerender } = await mount(cards(entries));
  const withButtons = () =>
    [...container.querySelectorAll('.voxnik-badge:has([aria-label=Actions])')].map(card => card.textContent);
  await userEvent.hover(container.querySelector('.voxnik-badge:last-child')!);
  await expect.poll(withButtons).toEqual(['Eggs']);
  rerender(cards(entries.toReversed()));
  await expect.poll(withButtons).toEqual(['Milk']);
});

test('the menu opens at the end of every card, however long its title is', async () => {
  const { card, give } = await mountCard('listOwner');
  for (const displayString of ['Milk', 'Milk '.repeat(200)]) {
    give({ ...milk, displayString });
    await page.getByRole('link').hover();
    const end = () => card.querySelector('button')?.getBoundingClientRect().right;
    await expect.poll(end).toBe(card.getBoundingClientRect().right);
  }
});

test('in one line, a short title stays whole beside many values, and a long one takes all the room that they leave', async () => {
  const { card, give } = await mountCard('listOwner');
  card.parentElement!.style.width = '232px';
  const values = {
    [valueKey(fields.stage, 'categories')]: [done.id],
    [valueKey(fields.notes, 'text')]: 'From the market',
    [valueKey(fields.dueDate, 'date')]: new Date(2040, 2, 25).toISOString(),
  };
  for (const displayString of ['Project 001', 'Projects of the coming year']) {
    give({ ...milk, ...values, displayString }, { oneLine: true, maxListElements: 'MAX' });
    await expect.poll(() => card.querySelector('.voxnik-badge-marks')?.childElementCount).toBe(3);
    const title = card.querySelector('.voxnik-badge-element-heading')!;
    const { right, bottom } = title.getBoundingClientRect();
    const marks = [...card.querySelectorAll('.voxnik-badge-marks > *')].map(mark => mark.getBoundingClientRect());
    const besideTitle = marks.filter(mark => mark.top < bottom);
    expect(besideTitle.length).toBeGreaterThan(0);
    const isWhole = title.scrollWidth <= title.clientWidth;
    expect(isWhole).toBe(displayString === 'Project 001');
    if (!isWhole) expect(besideTitle[0]!.left - right).toBeLessThan(10);
  }
});

test.each([true, false])('an endless label leaves no gap at the end of a wide card, in one line: %s', async oneLine => {
  const { card, give } = await mountCard('listOwner');
  card.parentElement!.style.width = '700px';
  give({ ...milk, [valueKey(fields.stage, 'categories')]: [done.id] }, { oneLine, maxListElements: 'MAX' });
  const label = () => card.querySelector('.voxnik-label-chip')!;
  await expect.poll(label).not.toBeNull();
  const { right } = label().getBoundingClientRect();
  label().textContent = 'Endless '.repeat(20);
  expect(label().getBoundingClientRect().right).toBe(right);
});

test('in one line, the mark of an unsaved change stands beside the title and covers none of it', async () => {
  const { card, give } = await mountCard('listOwner');
  give(milk, { oneLine: true });
  await page.getByRole('link').hover();
  const mark = () => card.querySelector('.voxnik-badge-synchronization-indicator');
  await expect.poll(mark).not.toBeNull();
  const title = card.querySelector('.voxnik-badge-element-heading')!;
  expect(title.scrollWidth).toBe(title.clientWidth);
  expect(mark()!.getBoundingClientRect().left).toBeGreaterThanOrEqual(title.getBoundingClientRect().right);
});

test('a click on the mark of an unsaved change opens the card', async () => {
  const { card, give } = await mountCard('listOwner');
  const onOpen = vi.fn();
  give(milk, { noActionOnOpen: true, onOpen });
  await page.getByRole('link').hover();
  const mark = () => card.querySelector('.voxnik-badge-synchronization-indicator');
  await expect.poll(mark).not.toBeNull();
  await userEvent.click(mark()!);
  expect(onOpen).toHaveBeenCalledOnce();
});

test('a done card keeps the colour of its label', async () => {
  const { card, give } = await mountCard('listOwner');
  const colorful = { ...list, settings: { colorfulEntries: { categoriesElementUuid: fields.stage.uuid } } };
  const inDone = { ...milk, [valueKey(fields.stage, 'categories')]: [done.id] };
  const colors = [list, colorful].map(shown => {
    give(inDone, { list: shown });
    return getComputedStyle(card).backgroundColor;
  });
  expect(card.className).toContain('voxnik-badge-checked');
  expect(new Set(colors).size).toBe(2);
});

test('a view may ask for a tick under the mouse, for times alone, and for the editor from the start', async () => {
  const { card, give } = await mountCard('listOwner');
  const due = (hasTime: boolean) => ({
    ...milk,
    [valueKey(fields.dueDate, 'date')]: new Date(2040, 2, 25, 9, 30).toISOString(),
    [valueKey(fields.dueDate, 'hasTime')]: hasTime,
  });
  const props = { checkboxPosition: 'hover', showOnlyTime: true, maxListElements: 'MAX' } as const;
  const date = () => card.querySelector('.voxnik-badge-control-date')?.textContent;
  give(due(true), props);
  await expect.poll(date).toMatch(/^0?9:30/);
  give(due(false), props);
  await expect.poll(date).toBeUndefined();
  expect(card.querySelector('.voxnik-badge-checkbox')).toBeNull();
  await page.getByRole('link').hover();
  await expect.element(page.getByRole('checkbox')).toBeVisible();

  give(bread, { startInEditMode: true });
  await expect.element(page.getByRole('textbox')).toHaveFocus();
  await expect.element(page.getByRole('textbox')).toHaveTextContent('Bread');
});

test('a reader gets neither a live tick nor the editor', async () => {
  const { card } = await mountCard('readOnlyListUser');
  card.dispatchEvent(new Event('voxnik-badge-go-into-title-edit-mode'));
  await expect.element(page.getByRole('checkbox')).toBeDisabled();
  expect(card.querySelector('[contenteditable]')).toBeNull();
});

test('an occurrence that is only shown becomes an entry before it opens; a forbidden entry opens nothing', async () => {
  const { give } = await mountCard('listOwner');
  const [onOpen, send] = [vi.fn(), vi.fn(async () => bread)];
  services.VoxnikConfirmService.provide(() => ({ confirm: async () => true }) as never);
  services.ApiRestClient.provide(() => send as never);
  for (const kind of [{ ACCESS_DENIED: true }, { occurrence: { ruleId: 7, sequence: 3 } }]) {
    give({ ...milk, ...kind }, { onOpen, noActionOnOpen: true, openAsModal: true });
    await page.getByText('Milk').click();
  }
  await expect.poll(() => onOpen.mock.calls).toEqual([[{ listEntry: bread, isModal: false }]]);
  expect(send.mock.calls).toMatchObject([
    [expect.stringMatching(/^POST .*occurrences$/), { params: { ruleId: 7 }, body: { sequence: 3 } }],
  ]);
});

test.each([
  ['plain', `<b>${'x'.repeat(247)}`, `<b>${'x'.repeat(247)}`],
  ['plain', 'x'.repeat(251), `${'x'.repeat(247)}...`],
  ['markdown', '**Oat**, not [soy](https://example.com)', 'Oat, not soy'],
  ['html', '<p>Oat <img src=x onerror="alert(1)">&amp; soy</p>', 'Oat & soy'],
])('a %s text shows as one line of words', async (textType, text, shown) => {
  const { card, give } = await mountCard('listOwner');
  const notes = { [valueKey(fields.notes, 'text')]: text, [valueKey(fields.notes, 'textType')]: textType };
  give({ ...milk, ...notes }, { maxListElements: 'MAX' });
  await expect.poll(() => card.querySelector('.voxnik-badge-control-textfield')?.textContent).toBe(shown);
});
