/*
 * Plays kanban boards through several browsers at once: changes by two people, one of them offline
 * for a while, typing into a card that moves away, and paging and scrolling on a computer and a
 * phone. Lists, fields and views are made through the API, and the browsers then open an address
 * that names both the list and the view. The first two tests share startBoard; their expectations
 * are whole columns written as text, such as 'Plan 2: Guests, Music', which holds the name, the
 * number of cards and their order.
 */
import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { IsoTime } from '@/shared/records/base';
import { valueKey } from '@/shared/records/entry';
import { boardOf } from './testing/boardOf';
import { fingerOn } from './testing/finger';
import { startApp } from './testing/startApp';

/**
 * Shares one list between two accounts and returns it with a device for each, both on the same
 * board. The API calls depend on each other: the field has to exist before its category ids can go
 * into the entries, and the view needs the field's short id to sort by.
 */
async function startBoard() {
  const { server, open } = await startApp();
  const [ann, bob] = [
    await server.register('Ann', { appType: 'base' }),
    await server.register('Bob', { appType: 'base' }),
  ];
  const list = await ann.createList('Party');
  await ann.share(list, bob);
  const at = { params: { listAllId: list.id } };
  const predefinedCategories = ['Plan', 'Buy', 'Done'].map(name => ({ name }));
  const body = [
    { name: 'Step', elementcategory: elementCategoryIds.Categories, elementData: { predefinedCategories } },
  ];
  await ann.call('POST lists/:listAllId/elements', { ...at, body });
  const fields = await ann.call('GET lists/:listAllId/elements', at);
  const step = fields.find(({ name }) => name === 'Step')!;
  const title = fields.find(({ isPrimary }) => isPrimary)!;
  const [plan, buy] = step.elementData.predefinedCategories!.map(({ id }) => id);
  // Photos has no category id, so its rest array is empty and the card starts under No Step.
  const tasks = [['Guests', plan], ['Music', plan], ['Cake', buy], ['Drinks', buy], ['Photos']] as const;
  // One after the other, since 'highest' puts an entry behind those already there: Guests, then
  // Music.
  for (const [name, ...ids] of tasks) {
    const values = { [valueKey(title, 'text')]: name, [valueKey(step, 'categories')]: ids, sortOrder: 'highest' };
    await ann.call('POST lists/:listAllId/entries', { ...at, body: values });
  }
  const { shortId } = await ann.call('POST users/me/lists/:listAllId/views', {
    ...at,
    body: {
      name: 'Board',
      type: viewTypes.KANBAN,
      isPublic: true,
      settings: { sortByX: step.shortId, aggregateBy: 'COUNT' },
    },
  });
  const openBoard = (as: typeof ann) => open({ site: 'base', as, path: `/c/${list.shortId}?v=${shortId}` });
  return { list, devices: await Promise.all([openBoard(ann), openBoard(bob)]) };
}

test('two people sort their party into columns, also without a connection', async () => {
  const {
    list,
    devices: [ann, bob],
  } = await startBoard();
  const [anns, bobs] = [boardOf(ann), boardOf(bob)];
  const bothHave = (...columns: string[]) => Promise.all([anns.has(...columns), bobs.has(...columns)]);
  await bothHave('No Step 1: Photos', 'Plan 2: Guests, Music', 'Buy 2: Cake, Drinks', 'Done 0:');

  await anns.move('Music', { above: 'Drinks' });
  await bobs.move('Guests', { into: 'Done' });
  await bobs.add('Plan', 'Games');
  await bothHave('No Step 1: Photos', 'Plan 1: Games', 'Buy 3: Cake, Music, Drinks', 'Done 1: Guests');

  // Ann goes on by keyboard on her way, and Bob renames a column meanwhile.
  await ann.named('button', 'Party', ann.page.getByRole('banner')).click();
  await ann.named('switch', 'Download').click();
  await ann.page.getByRole('switch', { name: 'Download', checked: true }).waitFor();
  await ann.press('Done');
  // The download has to be complete before the connection goes, or the offline device could lack
  // what the next steps change.
  await ann.isReadyForOffline(list);
  await ann.goOffline();
  await ann.card('Cake').click({ modifiers: ['Alt'] });
  // Cake goes one column on, from Buy to Done, and then below Guests, which is already there.
  await ann.keys('Alt+ArrowRight', 'Alt+ArrowDown');
  await anns.has('No Step 1: Photos', 'Plan 1: Games', 'Buy 2: Music, Drinks', 'Done 2: Guests, Cake');
  await bobs.header('No Step').click();
  await bob.field('List Name').fill('Later');
  await bob.keys('Enter');
  // Ann's move is still on her device, so Bob keeps Cake in Buy, as she kept the name No Step
  // above. Both changes meet once she is online.
  await bobs.has('Later 1: Photos', 'Plan 1: Games', 'Buy 3: Cake, Music, Drinks', 'Done 1: Guests');
  await ann.goOnline();
  await bothHave('Later 1: Photos', 'Plan 1: Games', 'Buy 2: Music, Drinks', 'Done 2: Guests, Cake');

  await bobs.header('Buy').click();
  await bob.press('Delete List');
  await bob.answer('Delete');
  // Photos belongs to Later by now, so the cards of the deleted column get a No Step of their own
  // beside it.
  await bothHave('Later 1: Photos', 'No Step 2: Music, Drinks', 'Plan 1: Games', 'Done 2: Guests, Cake');
  await ann.reload();
  await anns.has('Later 1: Photos', 'No Step 2: Music, Drinks', 'Plan 1: Games', 'Done 2: Guests, Cake');
  expect(ann.page.url()).toContain('v=');
});

test('a title can be typed to its end although the card leaves its column meanwhile', async () => {
  const {
    devices: [ann, bob],
  } = await startBoard();
  const [anns, bobs] = [boardOf(ann), boardOf(bob)];
  await anns.has('No Step 1: Photos', 'Plan 2: Guests, Music', 'Buy 2: Cake, Drinks', 'Done 0:');
  async function openTitle(title: string) {
    await ann.keys('Escape');
    await ann.card(title).click({ modifiers: ['Alt'] });
    await ann.keys('Enter');
  }

  await openTitle('Cake');
  await ann.keys(...' with ');
  await bobs.move('Cake', { into: 'Done' });
  // The rest is typed once the card has left this column, which is the moment when a caret could
  // get lost.
  await anns.column('Buy').getByText('Cake').waitFor({ state: 'detached' });
  // After 'creams' the caret goes back over the s and Delete takes it away, which gives 'cream'. A
  // caret that had jumped would give another title.
  await ann.keys(...'creams', 'ArrowLeft', 'Delete', 'Enter');
  await anns.has('No Step 1: Photos', 'Plan 2: Guests, Music', 'Buy 1: Drinks', 'Done 1: Cake with cream');

  await openTitle('Drinks');
  // The #plan in the title takes the card out of Buy by Ann's own typing, and ' for all' still has
  // to reach the same title.
  await ann.keys(...' #plan', 'Enter', 'Enter', ...' for all', 'Enter');
  await anns.column('Buy').getByText('Drinks').waitFor({ state: 'detached' });
  await ann.card('Drinks for all').waitFor();

  // Keys for a title that does not come back reach no other card.
  await openTitle('Guests');
  await ann.keys('!');
  await bob.fromMenuOf(bob.card('Guests'), 'Archive');
  await anns.column('Plan').getByText('Guests').waitFor({ state: 'detached' });
  await ann.keys('!', 'ArrowLeft', 'Delete', 'Escape', 'ArrowRight');
  await ann.hasSelected('Photos');
});

test('the dots of a phone lead to every column, whose end can be brought above a reminder, and a visitor reads whose it is', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const names = ['Ann', 'Bob', 'Cleo', 'Dan', 'Eve', 'Finn'];
  const people = await Promise.all(names.map(name => server.register(name, { appType: 'base' })));
  const [ann, ...others] = people;
  const list = await ann!.createList('Chores');
  for (const other of others) await ann!.share(list, other);
  const at = { params: { listAllId: list.id } };
  const [who] = await ann!.call('POST lists/:listAllId/elements', {
    ...at,
    body: [{ name: 'Who', elementcategory: elementCategoryIds.Persons }],
  });
  // Promise.all keeps the order of people, so task is the entry of Ann, whichever call ends first.
  const [task] = await Promise.all(
    people.map(({ id }) =>
      ann!.call('POST lists/:listAllId/entries', { ...at, body: { [valueKey(who!, 'persons')]: [id] } }),
    ),
  );
  const body = { name: 'Board', type: viewTypes.KANBAN, isPublic: true, settings: { sortByX: who!.shortId } };
  const { shortId } = await ann!.call('POST users/me/lists/:listAllId/views', { ...at, body });
  await ann!.call('PUT lists/:listAllId/publish', at);

  const path = `/c/${list.shortId}?v=${shortId}`;
  const visitor = await open({ site: 'public', path });
  await visitor.named('heading', 'Bob').waitFor();
  const { page } = await open({ site: 'base', as: ann!, kind: 'phone', path });
  // Last, first and then one in between, so the dots are used in both directions; it ends at Dan,
  // whose column is swiped below.
  for (const name of ['Finn', 'Ann', 'Dan']) {
    const dot = page.locator('.voxnik-kanban-view__dots').getByRole('button', { name });
    await dot.tap();
    await expect.poll(() => dot.getAttribute('aria-current')).toBe('true');
  }

  // The alarm was set two seconds ago for one second ago, so it is due at once and its toast comes
  // without a long wait.
  const [set_at, alarmDate] = [2000, 1000].map(ago => new Date(Date.now() - ago).toISOString() as IsoTime);
  const reminder = { listId: list.id, entryId: task!.id, alarmDate, set_at };
  await ann!.call('POST users/me/reminders', { body: { reminders: [reminder] } });
  await page.locator('.voxnik-ui-toast').waitFor();
  const column = page.locator('.voxnik-kanban-view__column', { hasText: 'Dan' });
  await (await fingerOn(page)).swipeUp(column.locator('.voxnik-kanban-view__cards'), 100);
  // A tap does not go through while something else covers the element, so this proves that the
  // swipe has brought the field clear of the toast.
  await column.getByRole('textbox').tap();
});

test('swimlanes out of view are reached over the cards, by the wheel and by a short swipe on a phone', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann', { appType: 'base' });
  const list = await ann.createList('Chores');
  const at = { params: { listAllId: list.id } };
  const fields = await ann.call('POST lists/:listAllId/elements', {
    ...at,
    body: ['Step', 'Room'].map(name => ({
      name,
      elementcategory: elementCategoryIds.Categories,
      elementData: {
        predefinedCategories: ['A', 'B', 'C', 'D', 'E', 'F'].map(label => ({ name: `${name} ${label}` })),
      },
    })),
  });
  const [step, room] = fields.map(({ shortId }) => shortId);
  const body = { name: 'Board', type: viewTypes.KANBAN, settings: { sortByX: step, sortByY: room } };
  const { shortId } = await ann.call('POST users/me/lists/:listAllId/views', { ...at, body });
  const path = `/c/${list.shortId}?v=${shortId}`;

  const { page } = await open({ site: 'base', as: ann, path });
  await page.locator('.voxnik-kanban-view__cards').first().hover();
  await page.mouse.wheel(0, 400);
  const board = '.voxnik-kanban-view__scroll-container';
  await expect.poll(() => page.locator(board).evaluate(pane => pane.scrollTop)).toBeGreaterThan(0);

  const phone = (await open({ site: 'base', as: ann, kind: 'phone', path })).page;
  // Measured in heights of the pane: exactly 1 means that a swipe of 70 has been carried on to the
  // next full pane, not left where the finger stopped.
  const lane = () => phone.locator(board).evaluate(pane => pane.scrollTop / pane.clientHeight);
  const finger = await fingerOn(phone);
  await finger.swipeUp(phone.locator('.voxnik-kanban-view__cards').first(), 70);
  await expect.poll(lane).toBe(1);
});
