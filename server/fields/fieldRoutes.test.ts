/*
 * Calls the field routes on a test server as clients would and checks what entries, formulas,
 * pushes and other people's views show afterwards. The tests add fields and entries through the
 * list helpers and read values back with valueKey and valueOf, which address the part of an entry
 * that belongs to one field. Those on large lists also look into the entries that the server
 * holds: they leave a request running, wait for its first visible effect, act in between and
 * sometimes kill the server, so the order of their steps matters.
 */
import { countBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { resourceTypes } from '@/shared/constants/resources';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { type SavedEntry, valueKey, valueOf, type ValueKey } from '@/shared/records/entry';
import type { Watermark } from '@/shared/requests/entryAnswers';
import type { WrittenElementData } from '@/shared/requests/listRequests';
import { rooms } from '@/shared/requests/socketMessages';
import { newUuid } from '@/shared/uuid';
import { entriesOf } from '../entries/HeldEntries';
import { kill, largeList, taskCount, until } from '../entries/testing/largeList';
import { openList } from '../entries/testing/openList';
import { addGeneralSample } from '../sample/addGeneralSample';
import { elements } from '../lists/tables';
import { useTestServer } from '../testing/useTestServer';
import { forgetSchema } from './schemaOf';

/**
 * Registers Ann on a server of the test's own and opens her list 'Home', so fields and entries of
 * one test cannot show up in another.
 */
async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  return { server, ann, home: await openList(ann, 'Home') };
}

test('entries follow their labels, and a save that misses a newer label keeps it', async () => {
  const { ann, home } = await setUp();
  const uuid = newUuid();
  // The default names its label by uuid, since the label has no id before the field is saved.
  // 'Bread', added below without a value, gets 'Baker' through it.
  const field = await home.addField('Categories', 'Shop', {
    elementData: { predefinedCategories: [{ uuid, name: 'Baker' }, { name: 'Market' }] },
    businessData: { categories: [uuid] },
  });
  const [baker, market] = field.elementData.predefinedCategories!;
  const save = (...predefinedCategories: object[]) =>
    ann.call('PUT lists/:listAllId/elements/:elementAllId', {
      params: home.atField(field),
      body: { elementData: { predefinedCategories } },
    });
  // Reads one array of label names per entry, in the order in which the entries were added.
  const names = async () =>
    (await home.entries()).map(entry => valueOf(entry, field, 'categories_sort')?.map(label => label.name));
  const key = valueKey(field, 'categories');
  await home.add('Bread');
  await home.add('Eggs', { [key]: [market!.id] });

  // 'Market' is left out here and yet stays. A label goes only when it is sent with deprecated_at,
  // as in the next save.
  await save({ ...baker, name: 'Bakery' });
  expect(await names()).toEqual([['Bakery'], ['Market']]);
  await save({ ...baker, deprecated_at: '2026-01-01' }, market!);
  // Names the label that has just been deleted. The write is accepted, but the entry ends up
  // without a label.
  await home.add('Written offline', { [key]: [baker!.id] });
  // The deleted label was also the default, so this entry starts empty as well.
  await home.add('New');
  expect(await names()).toEqual([[], ['Market'], [], []]);

  const [copy] = await ann.call('POST lists/:listAllId/elements/:elementAllId/copy', {
    params: home.atField(field),
    body: { newElementParams: { name: 'Shop 2' }, copyEntryValues: true },
  });
  // The second entry is 'Eggs'. Its label must belong to the copy and carry the copy's elementId,
  // or the two fields would share one label.
  expect(valueOf((await home.entries())[1]!, copy!, 'categories_sort')).toMatchObject([
    { name: 'Market', elementId: copy!.id },
  ]);
});

// A row holds the type, the part of the value to compare, the default given with the new field and
// what an entry without that default shows.
test.each<[ElementCategoryName, ValueKey, given: unknown, empty: unknown]>([
  ['Checkbox', 'checked', true, false],
  ['Textfield', 'text', 'To check', ''],
  ['Number', 'number', 3, null],
  ['Persons', 'persons', [1], []],
  ['Date', 'date', '2027-05-01T10:00:00.000Z', null],
])(
  'the default of a new %s field is for new entries; those that exist stay empty',
  async (type, name, given, empty) => {
    const { home } = await setUp();
    // One entry lies in the trash while the field is added and comes back afterwards, so the rule
    // is checked for entries out of sight too.
    const [live, trashed] = [await home.add('Old'), await home.add('Archived')];
    await home.trash(trashed);
    const field = await home.addField(type, 'Field', { businessData: { [name]: given } });
    await home.restore(trashed);
    const made = await home.add('New');
    // Each entry is fetched again, because the objects returned by add for the first two are older
    // than the field.
    const values = await Promise.all(
      [live, trashed, made].map(async entry => valueOf(await home.get(entry), field, name)),
    );
    expect(values).toEqual([empty, empty, given]);
  },
);

test('whoever may only change entries adds labels where the field allows it, and changes nothing else of it', async () => {
  const { server, ann, home } = await setUp();
  const bob = await server.register('Bob');
  await ann.share(home.list, bob, 'listUser');
  const field = await home.addField('Categories', 'Shop', {
    elementData: { predefinedCategories: [{ name: 'Baker' }], allowInlineCreation: true },
  });
  const [baker] = field.elementData.predefinedCategories!;
  // The merge base is the field as first created, whatever has been saved since. A save is thus
  // judged by how it differs from that state, not from the latest one.
  const saveAs = (person: typeof ann, elementData: WrittenElementData, more?: object) =>
    person.call('PUT lists/:listAllId/elements/:elementAllId', {
      params: home.atField(field),
      body: { ...more, elementData, mergeBase: { elementData: field.elementData } },
    });
  // Puts a new label behind the first one. Passing another first label turns the same request into
  // a change of an existing label.
  const adding = (name: string, first: object = baker!) => ({ predefinedCategories: [first, { name }] });
  await saveAs(ann, adding('Market'));
  // Against a base with 'Baker' alone, Bob's request adds just 'Butcher'. 'Market', which Ann
  // saved in between, is not in his request and must survive it.
  const [saved] = await saveAs(bob, adding('Butcher'));
  expect(saved!.elementData.predefinedCategories!.map(({ name }) => name)).toEqual(['Baker', 'Market', 'Butcher']);

  const refusal = { code: VoxnikErrorCodes.MISSING_PERMISSIONS.code };
  // These three requests each add a label, which Bob may do, together with something he may not: a
  // new field name, a changed label, another setting. The whole request is refused.
  await expect(saveAs(bob, adding('Kiosk'), { name: 'Shops' })).rejects.toMatchObject(refusal);
  await expect(saveAs(bob, adding('Kiosk', { ...baker, name: 'B' }))).rejects.toMatchObject(refusal);
  await expect(saveAs(bob, { ...adding('Kiosk'), multiple: false })).rejects.toMatchObject(refusal);
  // Ann withdraws the permission on the field, so the plain addition that worked for 'Butcher' now
  // fails too.
  await saveAs(ann, { allowInlineCreation: false });
  await expect(saveAs(bob, adding('Kiosk'))).rejects.toMatchObject(refusal);
});

// A row holds the old type with its values and the new type with the expected ones. In the date
// row the day comes first and local time applies: 2:30 pm on 3 July becomes 12:30 UTC, and 5
// January without a time becomes 23:00 UTC on the day before. '31.2.2026' is no real day and gives
// null.
test.each<[ElementCategoryName, ValueKey, unknown[], ElementCategoryName, ValueKey, unknown[]]>([
  ['Textfield', 'text', ['12.5', '€ 3', 'many', ''], 'Number', 'number', [12.5, 3, null, null]],
  ['Textfield', 'text', ['yes', 'No', ''], 'Checkbox', 'checked', [true, false, false]],
  [
    'Textfield',
    'text',
    ['3.7.2026 2:30 pm', '2026-01-05', '31.2.2026', 'soon'],
    'Date',
    'date',
    ['2026-07-03T12:30:00.000Z', '2026-01-04T23:00:00.000Z', null, null],
  ],
  [
    'Textfield',
    'text',
    ['a', 'b', 'a', ' '],
    'Categories',
    'categories_sort',
    [[{ name: 'a' }], [{ name: 'b' }], [{ name: 'a' }], []],
  ],
  ['Number', 'number', [7, null], 'Textfield', 'text', ['7', '']],
  ['Checkbox', 'checked', [true, false], 'Number', 'number', [1, 0]],
  ['Persons', 'persons', [[1], []], 'Textfield', 'text', ['Ann', '']],
])('%s (%s) %j becomes %s', async (from, fromName, values, to, toName, expected) => {
  const { ann, home } = await setUp();
  const field = await home.addField(from, 'Field');
  // Added one after the other, since the expected values are compared by position.
  for (const value of values) await home.add('Task', { [valueKey(field, fromName)]: value });
  await ann.call('PUT lists/:listAllId/elements/:elementAllId/changeElementcategory', {
    params: home.atField(field),
    body: {
      newElementcategory: elementCategoryIds[to],
      migrationParameters: { elementData: { migrationFormat: { dateFormat: 'day', timeFormat: 'h:mm A' } } },
    },
  });
  const entries = await home.entries();
  // A partial match, because new labels also carry ids that the table of cases cannot know.
  expect(entries.map(entry => valueOf(entry, field, toName))).toMatchObject(expected);
  // The old part of the value must be gone, not merely be joined by the new one.
  expect(entries[0]).not.toHaveProperty(valueKey(field, fromName));
});

test('copies and formulas follow the entries of another list, which stays hidden from who may not read it', async () => {
  const { server, ann, home } = await setUp();
  const shop = await openList(ann, 'Shop');
  const price = await shop.addField('Number', 'Price');
  const items = await home.addField('References', 'Items', { elementData: { childListUUID: shop.list.uuid } });
  // The formula names the reference field and, after the colon, the field of the other list that
  // is to be summed over the linked entries.
  const total = await home.addField('Formula', 'Total', { elementData: { formula: 'sum({Items:Price})' } });
  const priceKey = valueKey(price, 'number');
  const [tea, milk] = [await shop.add('Tea', { [priceKey]: 3 }), await shop.add('Milk', { [priceKey]: 2 })];
  const trip = await home.add('Trip', { [valueKey(items, 'references')]: [tea.uuid, milk.uuid] });
  // Puts the sum first and then one title per linked entry. A copy without a displayString stands
  // for an entry that the reader may not see.
  const shown = (entry: SavedEntry) => [
    valueOf(entry, total, 'value'),
    ...valueOf(entry, items, 'references_sort')!.map(copy => copy.displayString ?? 'hidden'),
  ];
  // Tea costs 3 and milk 2, which makes 5.
  expect(shown(trip)).toEqual([5, 'Tea', 'Milk']);

  const bob = await server.register('Bob');
  await ann.share(home.list, bob);
  const listeners = [ann.listen(), bob.listen()];
  // Empties both listeners, so that messages from before the update cannot be taken for its
  // effect.
  listeners.forEach(listener => listener.take());
  // Ann can read 'Shop' as well and may get pushes about it, so those for 'Home' are picked out.
  const isOfHome = (push: { listIdentifier?: number }) => push.listIdentifier === home.list.id;
  await shop.update(tea, { [priceKey]: 10, [shop.titleKey]: 'Secret' });
  // The sum is now 10 + 2 = 12 for both people, since it is a value of 'Home'. The titles belong
  // to 'Shop', so Bob's push holds them back.
  expect(listeners.map(listener => shown(listener.takePushes('entries').find(isOfHome)!.data![0]!))).toEqual([
    [12, 'Secret', 'Milk'],
    [12, 'hidden', 'hidden'],
  ]);
  const bobs = await openList(bob, home.list);
  // Searches the whole answer as text, so that a title or list name would be found wherever it
  // hides, also in the field definitions.
  expect(JSON.stringify([await bobs.entries(), await bobs.fields()])).not.toMatch(/Secret|Shop/);
  expect(
    await bob.call('GET lists/:listAllId/entries/search', { params: home.params, query: { query: 'Secret' } }),
  ).toEqual([]);
  // Bob knows the uuid of the tea but may not read its list, so he cannot link to it.
  await expect(bobs.add('Probe', { [valueKey(items, 'references')]: [tea.uuid] })).rejects.toMatchObject({
    code: 'C1',
  });

  await ann.call('PUT lists/:listAllId/elements/:elementAllId', {
    params: shop.atField(price),
    body: { name: 'Cost' },
  });
  // The formula was written with 'Price'. Its text follows the renamed field, here the last one of
  // the list.
  expect((await home.fields()).at(-1)!.elementData.formula).toContain('Cost');
  // In the trash the tea leaves the sum, 12 - 10 = 2, but its copy stays. Erasing it then removes
  // the link as well.
  await shop.trash(tea);
  expect(shown(await home.get(trip))).toEqual([2, 'Secret', 'Milk']);
  await shop.erase(tea);
  expect(shown(await home.get(trip))).toEqual([2, 'Milk']);
  // The first call moves the list to the trash and the second erases it there. The milk's link
  // remains, but without a title, and the formula has nothing to read and gives null.
  await ann.call('DELETE lists/:listAllId', { params: shop.params });
  await ann.call('DELETE deprecated-lists/:listAllId', { params: shop.params });
  expect(shown(await home.get(trip))).toEqual([null, 'hidden']);
});

test('the fields of a list are not repeated for each of many fields that point to it, if they are long', async () => {
  const { ann, home } = await setUp();
  const shop = await openList(ann, 'Shop');
  // One field of six million characters makes every repetition of the list's fields expensive.
  await shop.addField('Textfield', 'Price', { elementData: { text: 'x'.repeat(6_000_000) } });
  for (const name of ['A', 'B', 'C'])
    await home.addField('References', name, { elementData: { childListUUID: shop.list.uuid } });
  const repeated = (await home.fields()).slice(-3).map(field => field.elementData.childListElements!.length);
  const { length } = await shop.fields();
  // The first two of the three fields still carry all fields of 'Shop'; the third gets an empty
  // array instead.
  expect(repeated).toEqual([length, length, 0]);
});

test('sums over tasks of the same list are right when it comes back from the trash', async () => {
  const { ann, home } = await setUp();
  const shop = await openList(ann, 'Shop');
  // 'Shop' points to 'Home' and, through the next reference field, to itself. So a change in
  // 'Home' can reach its entries while it lies in the trash.
  const plans = await shop.addField('References', 'Plans', { elementData: { childListUUID: home.list.uuid } });
  const plan = await home.add('Plan');
  const price = valueKey(await shop.addField('Number', 'Price'), 'number');
  const items = await shop.addField('References', 'Items', { elementData: { childListUUID: shop.list.uuid } });
  const total = await shop.addField('Formula', 'Total', { elementData: { formula: 'sum({Items:Price})' } });
  const tea = await shop.add('Tea', { [price]: 3 });
  const trip = await shop.add('Trip', {
    [valueKey(items, 'references')]: [tea.uuid],
    [valueKey(plans, 'references')]: [plan.uuid],
  });
  await ann.call('DELETE lists/:listAllId', { params: shop.params });
  // The trip holds a copy of this plan, so the rename touches an entry of a trashed list. The sum
  // over the tea must still be 3 after the restore.
  await home.update(plan, { [home.titleKey]: 'Renamed' });
  await ann.call('PUT deprecated-lists/:listAllId/restore', { params: shop.params });
  expect(valueOf(await shop.get(trip), total, 'value')).toBe(3);
});

test('a formula reads no more of another list than its author may', async () => {
  const { server, ann, home: shop } = await setUp();
  const bob = await server.register('Bob');
  // The flag has no effect yet, as the list is not published. It decides what Bob's formula may
  // read near the end of the test.
  const price = await shop.addField('Number', 'Price', { visibleInPublicList: true });
  const tea = await shop.add('Tea', { [valueKey(price, 'number')]: 3 });
  const { access } = await ann.share(shop.list, bob);
  const own = await openList(bob, 'Own');
  const items = await own.addField('References', 'Items', { elementData: { childListUUID: shop.list.uuid } });
  const total = await own.addField('Formula', 'Total', { elementData: { formula: 'sum({Items:Price})' } });
  const trip = await own.add('Trip', { [valueKey(items, 'references')]: [tea.uuid] });
  // Fetches the trip anew each time, since the value is expected to change without any edit in
  // Bob's own list.
  const sum = async () => valueOf(await own.get(trip), total, 'value');
  const put = 'PUT lists/:listAllId/elements/:elementAllId';
  expect(await sum()).toBe(3);

  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...shop.params, accessAllId: access.id },
  });
  // Bob's right to 'Shop' is gone, so his formula loses the value although neither the link nor
  // the price has changed.
  expect(await sum()).toBeNull();
  // Bob sends Ann's id as the author of his formula. That must not let it read with her rights, so
  // the sum stays null even after the price changes.
  const elementData = { ...total.elementData, formulaAuthorId: shop.list.created_by };
  await bob.call(put, { params: own.atField(total), body: { elementData } });
  await shop.update(tea, { [valueKey(price, 'number')]: 10 });
  // The renamed field would appear in the formula's text if that still followed 'Shop', hence the
  // search for the new name.
  await ann.call(put, { params: shop.atField(price), body: { name: 'Secret' } });
  expect(await sum()).toBeNull();
  expect(JSON.stringify([await own.fields(), await own.entries()])).not.toContain('Secret');

  // A published list can be read without an access, and the price is marked as visible there. The
  // sum returns with the current price, 10.
  await ann.call('PUT lists/:listAllId/publish', { params: shop.params });
  expect(await sum()).toBe(10);
  // The list stays public but this field does not, which is enough to take the value away.
  await ann.call(put, { params: shop.atField(price), body: { visibleInPublicList: false } });
  expect(await sum()).toBeNull();
  // An access of his own lets Bob read the field again, whatever the public may see.
  await ann.share(shop.list, bob);
  expect(await sum()).toBe(10);
});

test('formulas cannot lead back to themselves through other lists, and those that do say so until one is changed', async () => {
  const { server, ann, home } = await setUp();
  const bob = await server.register('Bob');
  const [shop, store] = [await openList(ann, 'Shop'), await openList(bob, 'Store')];
  await bob.share(store.list, ann);
  await ann.share(home.list, bob);
  // Gives a list a reference field to the next one, a harmless formula and an entry without links.
  // The formulas that really depend on each other are set later, once all three lists have their
  // fields.
  const addFormula = async (list: typeof home, over: typeof home) => {
    const links = await list.addField('References', 'Links', { elementData: { childListUUID: over.list.uuid } });
    const total = await list.addField('Formula', 'Total', { elementData: { formula: '1' } });
    return { list, links, total, entry: await list.add('Without a link') };
  };
  // 'Home' points to 'Shop', 'Shop' to 'Store' and 'Store' back to 'Home'. The last two lists have
  // different owners, which is why each is shared with the other person.
  const ring = [await addFormula(home, shop), await addFormula(shop, store), await addFormula(store, home)];
  // The cast only tells TypeScript that there are three, so that the names below are not possibly
  // undefined.
  const [inHome, inShop, inStore] = ring as [(typeof ring)[0], (typeof ring)[0], (typeof ring)[0]];
  const change = (caller: typeof ann, { list, total }: (typeof ring)[0], formula: string) =>
    caller.call('PUT lists/:listAllId/elements/:elementAllId', {
      params: list.atField(total),
      body: { elementData: { formula } },
    });
  const shown = () =>
    Promise.all(
      ring.map(async ({ list, total, entry }) => {
        const saved = await list.get(entry);
        // The error message wins over the value, so a formula in a ring shows its message here.
        return valueOf(saved, total, 'valueErrorMessage') || valueOf(saved, total, 'value');
      }),
    );

  await change(ann, inHome, 'sum({Links:Total})+1');
  await change(ann, inShop, 'sum({Links:Total})+1');
  // The two formulas before form an open chain and are accepted. This third one would close it.
  await expect(change(bob, inStore, 'sum({Links:Total})+1')).rejects.toMatchObject({ code: 'FORM1' });
  // No entry has a link, so both sums are 0 + 1 = 1. The refused formula of 'Store' is still the
  // original 1.
  expect(await shown()).toEqual([1, 1, 1]);

  // One that is older than the check.
  const closeRing = () => {
    // Written to the table directly, past the check in the route, with the fields named by uuid.
    // No route announces this change, so the schema has to be forgotten by hand or the old formula
    // would stay in use.
    const text = `sum(${inStore.links.uuid}:${inHome.total.uuid})+1`;
    const elementData = { ...inStore.total.elementData, formula: '', formulaWithIds: text };
    elements(server.context).update(inStore.total.id, { elementData });
    forgetSchema(server.context, store.list.id);
  };
  closeRing();
  // An edit in each list makes its formula be computed again, now with the ring in place.
  for (const { list, entry } of ring) await list.update(entry, { [list.titleKey]: 'Edited' });
  expect(await shown()).toEqual(ring.map(() => expect.stringContaining('Cyclic formula detected')));

  // A constant in 'Store' opens the ring. The other two must recover without an edit of their own:
  // 0 + 1 = 1 each, next to the 5.
  await change(bob, inStore, '5');
  expect(await shown()).toEqual([1, 1, 5]);

  closeRing();
  for (const { list, entry } of ring) await list.update(entry, { [list.titleKey]: 'Edited again' });
  // Opens the ring the other way, by removing the field that the formula goes through. Only
  // 'Store' keeps an error, and it is a different one.
  await bob.call('DELETE lists/:listAllId/elements/:elementAllId', { params: store.atField(inStore.links) });
  expect(await shown()).toEqual([1, 1, expect.stringContaining('There is no reference field')]);
});

test('an offline copy learns what another list shows once it opens, and forgets it when it closes', async () => {
  const { server, ann, home } = await setUp();
  const [shop, bob] = [await openList(ann, 'Shop'), await server.register('Bob')];
  const items = await home.addField('References', 'Items', { elementData: { childListUUID: shop.list.uuid } });
  await home.add('Trip', { [valueKey(items, 'references')]: [(await shop.add('Tea')).uuid] });
  await ann.share(home.list, bob);
  // Starts at null, as a client that has synchronised nothing yet. Each call passes on the
  // watermark of the one before.
  let watermark: Watermark | null = null;
  async function news() {
    const page = await bob.call('POST lists/:listAllId/entries/sync', { params: home.params, body: { watermark } });
    // A page without a new watermark leaves the old one valid.
    watermark = page.nextWatermark ?? watermark;
    return page.listEntries.map(entry => valueOf(entry, items, 'references_sort')![0]!.displayString ?? 'hidden');
  }

  expect(await news()).toEqual(['hidden']);
  const { access } = await ann.share(shop.list, bob);
  // Nothing was edited in 'Home', only the right to 'Shop' changed. The trip must still count as
  // news, or the offline copy would go on saying 'hidden'.
  expect(await news()).toEqual(['Tea']);
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...shop.params, accessAllId: access.id },
  });
  // The same holds the other way: the title has to be taken back from a copy that already has it.
  expect(await news()).toEqual(['hidden']);
  await ann.call('PUT lists/:listAllId/publish', { params: shop.params });
  expect(await news()).toEqual(['Tea']);
});

test('a request for no field at all changes nothing', async () => {
  const { ann, home } = await setUp();
  const task = await home.add('Tea');
  expect(await ann.call('POST lists/:listAllId/elements', { params: home.params, body: [] })).toEqual([]);
  // Compares the whole entry, not just its title, so anything altered in it would fail the test.
  expect(await home.get(task)).toEqual(task);
});

test('a refused field leaves nothing behind', async () => {
  const { ann, home } = await setUp();
  const before = await home.fields();
  // One refusal comes from a formula that cannot be parsed and the next from a default that is no
  // number. Neither may leave a half-made field.
  await expect(home.addField('Formula', 'Sum', { elementData: { formula: '1 +' } })).rejects.toMatchObject({
    code: 'FORM2',
  });
  await expect(home.addField('Number', 'Size', { businessData: { number: 'big' } })).rejects.toMatchObject({
    code: 'C1',
  });
  const inbox = await openList(ann);
  // The title and the state field are needed by their lists and cannot be deleted.
  for (const params of [home.atField(home.tagged('title')), inbox.atField(inbox.tagged('stage'))])
    expect(await ann.outcome('DELETE lists/:listAllId/elements/:elementAllId', { params })).toBe('C1');
  // Compares every field with the state before the refusals, including the order.
  expect(await home.fields()).toEqual(before);
});

test('others are served while a large list gets fields, and a kill leaves none of its entries without them', async () => {
  const { server, ann } = await setUp();
  const home = await largeList(server, ann);
  const { Number: number, Formula: formula } = elementCategoryIds;
  const [price, twice] = [newUuid(), newUuid()];
  const body = [
    { uuid: price, name: 'Price', elementcategory: number, businessData: { number: 4 } },
    { uuid: twice, name: 'Twice', elementcategory: formula, elementData: { formula: '{Price} * 2 + 1' } },
  ];
  // Looks into the server's memory afresh at each call, so it can show a state between two steps
  // of the long change and also the one after the kill.
  const held = () => entriesOf(server.context, home.list.id).all();
  // Groups entries by price and result: '7 15' is an entry with price 7, 'undefined undefined' one
  // that has neither field yet.
  const counts = () => countBy(held(), entry => `${entry[`${price}_number`]} ${entry[`${twice}_value`]}`);
  const last = held().at(-1)!;
  // Not awaited, since everything up to the kill has to happen while the request is still being
  // worked on.
  const adding = ann.send('POST lists/:listAllId/elements', { params: home.params, body });
  await until(() => `${price}_number` in held()[0]!);
  // The last entry is written before the long change has got to it, and its own price must not be
  // overwritten later.
  await home.update(last, { [`${price}_number`]: 7 });
  // Proves that the change is still under way; otherwise the kill would come too late to test
  // anything.
  expect(counts()).toHaveProperty('undefined undefined');
  await kill(server);
  expect((await adding).ok).toBe(false);
  // The change that was cut off is kept in longChanges. An empty table means that it has been
  // carried to its end.
  await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
  // The default 4 is for new entries, so the old ones have no price and the formula gives 0 * 2 +
  // 1 = 1. The edited one gives 7 * 2 + 1 = 15.
  expect(counts()).toEqual({ 'null 1': taskCount - 1, '7 15': 1 });
});

test('a large list gets an outline in which everybody can write meanwhile', async () => {
  const { server, ann } = await setUp();
  const home = await largeList(server, ann);
  const uuid = newUuid();
  // Entries without a path add nothing to the array, so its length tells how many have one so far.
  const paths = () =>
    entriesOf(server.context, home.list.id)
      .all()
      .flatMap(entry => entry[`${uuid}_path`] ?? []);
  const body = [{ uuid, name: 'Steps', elementcategory: elementCategoryIds.Subentries }];
  const adding = ann.call('POST lists/:listAllId/elements', { params: home.params, body });
  // Once the first entry has its references the change has begun, and the next line writes in the
  // middle of it.
  await until(() => `${uuid}_references` in entriesOf(server.context, home.list.id).all()[0]!);
  await home.add('Meanwhile');
  // Only one path exists at this moment; the entries that were there before are still to get
  // theirs.
  expect(paths()).toHaveLength(1);
  await adding;
  // The set drops duplicates, so this number also proves that no two entries share a path. The one
  // more is the entry added meanwhile.
  expect(new Set(paths()).size).toBe(taskCount + 1);
});

test('a deleted label leaves all entries of a large list, and a renamed one is renamed in them', async () => {
  const { server, ann } = await setUp();
  const home = await largeList(server, ann);
  const predefinedCategories = [{ name: 'Baker' }, { name: 'Market' }];
  const field = await home.addField('Categories', 'Shop', { elementData: { predefinedCategories } });
  const [baker, market] = field.elementData.predefinedCategories!;
  const params = home.atField(field);
  // Gives both labels to all entries in one bulk request, so that each has one to lose and one to
  // be renamed.
  await ann.call('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
    params: { ...params, bulkAction: 'set' },
    body: { selectAll: true, value: [baker!.id, market!.id] },
  });
  // A single save deletes the first label and renames the second, so both effects have to reach
  // every entry.
  const labels = [
    { ...baker, deprecated_at: '2026-01-01' },
    { ...market, name: 'Bazaar' },
  ];
  const body = { elementData: { predefinedCategories: labels } };
  await ann.call('PUT lists/:listAllId/elements/:elementAllId', { params, body });
  const names = (entry: SavedEntry) => valueOf(entry, field, 'categories_sort')!.map(label => label.name);
  // A forgotten entry would form a group of its own, for example 'Baker,Market', and break the
  // comparison.
  expect(countBy(entriesOf(server.context, home.list.id).all(), entry => names(entry).join())).toEqual({
    Bazaar: taskCount,
  });
});

test('a field is copied to all entries of a large list, although the right is lost midway and the server killed', async () => {
  const { server, ann } = await setUp();
  const bob = await server.register('Bob');
  const home = await largeList(server, ann);
  // As an administrator of the list Bob may copy a field when he starts. That right is taken from
  // him further down.
  const { access } = await ann.share(home.list, bob, 'listAdmin');
  const [uuid, held] = [newUuid(), () => entriesOf(server.context, home.list.id).all()];
  const copying = bob.send('POST lists/:listAllId/elements/:elementAllId/copy', {
    params: home.atField(home.tagged('title')),
    body: { newElementParams: { uuid, name: 'Copy' }, copyEntryValues: true },
  });
  await until(() => `${uuid}_text` in held()[0]!);
  const params = { ...home.params, accessAllId: access.id };
  // Both happen during the copying: the last entry gets a value of its own in the new field, and
  // Bob may only read from now on.
  await Promise.all([
    home.update(held().at(-1)!, { [`${uuid}_text`]: 'Own' }),
    ann.call('PUT lists/:listAllId/accesses/:accessAllId', { params, body: { roleId: 'readOnlyListUser' } }),
  ]);
  // The last entry but one has not been reached, so the edit and the lost right did come midway.
  expect(held().at(-2)).not.toHaveProperty(`${uuid}_text`);
  await kill(server);
  // The request itself fails with the killed server, but the work that it began must still be
  // finished.
  expect((await copying).ok).toBe(false);
  await until(() => !server.context.db.column('SELECT 1 FROM longChanges').length);
  const values = held().map(entry => [entry[`${uuid}_text`], entry.displayString]);
  // The copy must equal the title in every entry except the one edited by hand. Titles count from
  // 0, so the last is taskCount - 1.
  expect(values.filter(([copy, title]) => copy !== title)).toEqual([['Own', `Task ${taskCount - 1}`]]);
});

test('a copied field holds all links, also of tasks that others link to or that are edited meanwhile', async () => {
  const { server, ann } = await setUp();
  const home = await largeList(server, ann);
  const next = await home.addField('References', 'Next', { elementData: { childListUUID: home.list.uuid } });
  const [uuid, held] = [newUuid(), () => entriesOf(server.context, home.list.id).all()];
  // One entry from the start, which the copying reaches early, and two from the end, which it
  // reaches late.
  const [first, edited, last] = [held()[0]!, held().at(-2)!, held().at(-1)!];
  // The first and the last entry link to each other, so each is both a source and a target. The
  // edited one links to the first as well.
  const links = [
    [first, last],
    [edited, first],
    [last, first],
  ] as const;
  for (const [from, to] of links) await home.update(from, { [valueKey(next, 'references')]: [to.uuid] });

  const copying = ann.call('POST lists/:listAllId/elements/:elementAllId/copy', {
    params: home.atField(next),
    body: { newElementParams: { uuid, name: 'Copy' }, copyEntryValues: true },
  });
  await until(() => `${uuid}_references` in held()[0]!);
  // Changes only the title while the copying runs. The link of this entry must reach the new field
  // all the same.
  await home.update(edited, { [home.titleKey]: 'Edited' });
  await copying;
  // Compares with the uuids that were linked at the start, read from the copy and not from the
  // original field.
  for (const [from, to] of links)
    expect(entriesOf(server.context, home.list.id).get(from.uuid)![`${uuid}_references`]).toEqual([to.uuid]);
});

test('a list is told once of all fields and tags that a request gives it, and a formula may read a field before it', async () => {
  const { ann, home } = await setUp();
  const { Number: number, Formula: formula } = elementCategoryIds;
  const listener = ann.listen();
  // Both fields come in one request, and the formula finds 'Price' by name although that field did
  // not exist before it.
  const [price, twice] = await ann.call('POST lists/:listAllId/elements', {
    params: home.params,
    body: [
      { name: 'Price', elementcategory: number, businessData: { number: 4 } },
      { name: 'Twice', elementcategory: formula, elementData: { formula: '{Price} * 2' } },
    ],
  });
  // The new entry takes the default price 4, and 4 * 2 is 8.
  expect(valueOf(await home.add('Tea'), twice!, 'value')).toBe(8);

  const place = { listId: home.list.id, elementId: price!.id };
  const resourceTags = [
    ...['a', 'b'].map(tag => ({ resourceType: resourceTypes.LIST, tag, ...place })),
    ...['c', 'd'].map(tag => ({ resourceType: resourceTypes.LIST_ELEMENT, tag, ...place })),
  ];
  await ann.call('POST users/me/resource-tags', { body: { resourceTags } });
  // Taking the messages only here collects those of both requests, the new fields and the tags.
  const pushes = listener.take().flatMap(message => (message.messagetype === 'push' ? [message] : []));
  const told = pushes.filter(push => ['lists', 'listelements'].includes(push.modelName));
  // Two new fields make one push with two records. The four tags make two more, one for the list
  // and one for the field. Wrapping and flattening lets a single record and an array be counted
  // alike.
  expect(told.map(({ modelName, data }) => [modelName, [data].flat().length])).toEqual([
    ['listelements', 2],
    ['lists', 1],
    ['listelements', 1],
  ]);
});

test('a visitor gets no unpublished field, not by a filter, an order, a sum or a push', async () => {
  const { server, ann, home } = await setUp();
  const { params } = home;
  // This field is hidden before the list is published and the price below is added hidden
  // afterwards, so both orders are covered.
  const notes = await home.addField('Textfield', 'Private', { visibleInPublicList: false });
  await ann.call('PUT lists/:listAllId/publish', { params, body: {} });
  const listener = server.guest.listen(rooms.listEntries(home.list.id));
  const price = await home.addField('Number', 'Private price', { visibleInPublicList: false });
  // The formula is public but its text names a private field. That name must not get out either.
  await home.addField('Formula', 'Sold at', {
    visibleInPublicList: true,
    elementData: { formula: '{Private price} * 2' },
  });
  await home.add('Tea', { [valueKey(notes, 'text')]: 'Secret', [valueKey(price, 'number')]: 2 });
  await home.add('Milk', { [valueKey(price, 'number')]: 1 });
  const filter = { AND: { TERMS: [{ elementId: notes.id, modus: 'contains', text: 'Secret' }] } };
  const found = await server.guest.call('POST lists/:listAllId/entries/filter', { params, body: { filter } });
  // Only the tea contains 'Secret', yet both entries come back. A filter on a hidden field is
  // ignored, because a shorter answer would reveal what the field holds.
  expect(found).toHaveLength(2);
  const synced = await server.guest.call('POST lists/:listAllId/entries/sync', { params, body: {} });
  const fields = await server.guest.call('GET lists/:listAllId/elements', { params });
  const pushes = listener.takePushes('entries');
  // Without any push the search below would pass for want of something to search.
  expect(pushes).not.toEqual([]);
  expect(JSON.stringify([found, synced, fields, pushes])).not.toMatch(/Secret|Private/);

  const titlesBy = async (direction: string) => {
    const body = { orderBy: [{ elementId: price.id, direction }] };
    const entries = await server.guest.call('POST lists/:listAllId/entries/filter', { params, body });
    return entries.map(entry => entry.displayString);
  };
  // The prices are 2 and 1, so an order by them would turn round with the direction. The same
  // result twice shows that they play no part.
  expect(await titlesBy('asc')).toEqual(await titlesBy('desc'));
  const body = { aggregate: { [price.uuid]: 1 } };
  const sums = await server.guest.call('POST lists/:listAllId/entries/filter/table-aggregations', { params, body });
  // Not even the key of the hidden field may come back, with or without a sum.
  expect(JSON.stringify(sums)).not.toContain(price.uuid);
});

test('a new primary field names the entries, also in the copies of others', async () => {
  const { ann, home } = await setUp();
  const code = await home.addField('Textfield', 'Code');
  const see = await home.addField('References', 'See', { elementData: { childListUUID: home.list.uuid } });
  const tea = await home.add('Tea', { [valueKey(code, 'text')]: 'T' });
  const cup = await home.add('Cup', { [valueKey(code, 'text')]: 'C', [valueKey(see, 'references')]: [tea.uuid] });
  await ann.call('PUT lists/:listAllId/elements/:elementAllId/setAsPrimary', { params: home.atField(code) });
  // The cup links to the tea, so each holds a copy of the other: the cup under its references, the
  // tea under its parents. Both copies must switch from the title to the code.
  expect(valueOf(await home.get(cup), see, 'references_sort')).toMatchObject([{ displayString: 'T' }]);
  expect(valueOf(await home.get(tea), see, 'references_parents_sort')).toMatchObject([{ displayString: 'C' }]);
  // With this option the link itself is removed from the cup, where plain trashing would leave it.
  await home.trash(tea, { removeEntriesFromReferences: true });
  expect(valueOf(await home.get(cup), see, 'references')).toEqual([]);
});

test('a field that is moved to the top stands below the primary one', async () => {
  const { ann, home } = await setUp();
  const [title, due, notes] = [home.tagged('title'), home.tagged('dueDate'), home.tagged('notes')];
  // Without a field to stand behind, -1 asks for the very top. The first three ids of the answer
  // are enough to see the place.
  const move = async (moved: Element, above?: Element) => {
    const body = { toSortId: moved.id, beforeAnchorId: above?.id ?? -1 };
    const fields = await ann.call('PUT lists/:listAllId/elements/sort', { params: home.params, body });
    return fields.slice(0, 3).map(({ id }) => id);
  };
  // The notes ask for the top but land second, because the primary title stays above them.
  expect(await move(notes)).toEqual([title.id, notes.id, expect.anything()]);
  expect(await move(due)).toEqual([title.id, due.id, notes.id]);
  // With an anchor the field goes directly behind it.
  expect(await move(due, notes)).toEqual([title.id, notes.id, due.id]);
});

test('columns keep the place that they were given', async () => {
  const { ann, home } = await setUp();
  // The ids of a column are the first value in each state object, as they would be written to an
  // entry.
  const [todo, done] = [home.open, home.done].map(state => Object.values(state)[0]!);
  const params = home.atField(home.tagged('stage'));
  // A column is named by the ids of its labels, and the empty array is the column of entries
  // without any. Here too -1 means the front.
  const sort = (toSortId: number[], beforeAnchorId: number[] | -1) =>
    ann.call('PUT lists/:listAllId/elements/:elementAllId/kanbanSort', { params, body: { toSortId, beforeAnchorId } });
  await sort(done!, -1);
  await sort([], todo!);
  const orders = await ann.call('POST lists/:listAllId/category-sort-orders', { params, body: {} });
  expect(orders).toMatchObject([{ sortedCategoryIds: [done, todo, []] }]);
});

test('a column of several labels keeps the place where it appeared, until nothing holds it', async () => {
  const { ann, home } = await setUp();
  const predefinedCategories = ['a', 'b', 'c'].map(name => ({ name }));
  const field = await home.addField('Categories', 'Kind', { elementData: { predefinedCategories } });
  const [a, b, c] = field.elementData.predefinedCategories!.map(label => label.id);
  const key = valueKey(field, 'categories');
  // Reads the board and keeps the columns that stand for more than one label, each as text such as
  // '1,2'.
  async function combinations() {
    const body = { elementIdX: field.id };
    const board = await ann.call('POST lists/:listAllId/entries/filter/kanban', { params: home.params, body });
    return board.kanbanSortedCategoryIdsX.filter(column => column.length > 1).map(String);
  }

  const first = await home.add('First', { [key]: [b, c] });
  // The result is not needed, but the board is seen with this column before the second one exists.
  await combinations();
  await home.add('Second', { [key]: [a, b] });
  // By the order of the labels a,b would come first. The column b,c was there earlier and keeps
  // its place.
  expect(await combinations()).toEqual([`${b},${c}`, `${a},${b}`]);
  await home.trash(first);
  // The board is read while no entry holds b,c. When the entry returns, its column counts as new
  // and goes to the end.
  await combinations();
  await home.restore(first);
  expect(await combinations()).toEqual([`${a},${b}`, `${b},${c}`]);
});

// The numbers are days of January 2026. The plan lasts from 1 to 3, so forwards the build starts
// on 4 and, after its two days, the painting on 6. Backwards the painting stays on 2, the build
// moves to 0 and 1, and the plan to -3, which keeps its three days. 'aside' depends on nothing and
// stays put.
test.each([
  ['forwards', { plan: 1, build: 4, paint: 6, aside: 1 }, ['plan build paint']],
  ['backwards', { plan: -3, build: 0, paint: 2, aside: 1 }, ['plan build paint']],
] as const)('dates meet their dependencies %s', async (strategy, expected, paths) => {
  const { ann, home } = await setUp();
  const due = home.tagged('dueDate');
  const waits = await home.addField('Dependencies', 'Waits for');
  // The hour -1 is 23:00 UTC of the day before, midnight in a zone one hour ahead. Days of zero or
  // less roll back into December.
  const midnight = (day: number) => new Date(Date.UTC(2026, 0, day, -1)).toISOString();
  // Writes all three parts each time, so null and the empty array clear whatever an entry had.
  const on = (day: number, duration: string | null, after?: SavedEntry) => ({
    [valueKey(due, 'date')]: midnight(day),
    [valueKey(due, 'duration')]: duration,
    [valueKey(waits, 'references')]: after ? [after.uuid] : [],
  });
  const plan = await home.add('plan', { ...on(1, null), [valueKey(due, 'endDate')]: midnight(3) });
  const build = await home.add('build', on(2, '2 days', plan));
  const paint = await home.add('paint', on(2, null, build));
  await home.add('aside', on(1, null));
  // The plan would wait for the painting, which waits for the build, which waits for the plan. The
  // refused update must leave the plan as it was, or the dates below would not fit.
  await expect(home.update(plan, on(1, null, paint))).rejects.toMatchObject({
    code: VoxnikErrorCodes.DEPENDENCIES_CYCLE.code,
  });

  // One field is addressed by id and the other by uuid; the route takes both.
  const params = { ...home.params, dependencyElementAllId: waits.id, dateElementAllId: due.uuid };
  await ann.call('PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId', {
    params,
    body: { strategy },
  });
  const entries = await home.entries();
  // The expected days are listed in the order in which the entries were added, and the comparison
  // relies on that.
  expect(entries.map(entry => valueOf(entry, due, 'date'))).toEqual(Object.values(expected).map(midnight));
  const critical = await ann.call(
    'GET lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId/critical-paths',
    { params },
  );
  const titleOf = (uuid: string) => entries.find(entry => entry.uuid === uuid)?.displayString;
  // Titles replace the uuids to make the path readable. 'aside' has no dependency and so is on no
  // path.
  expect(critical.map(path => path.entryUuids.map(titleOf).join(' '))).toEqual(paths);
});

/**
 * Sends no format for the migration, so the server has to read the old values by its own rules.
 */
const convert = ({ ann, home }: Awaited<ReturnType<typeof setUp>>, field: Element, to: ElementCategoryName) =>
  ann.call('PUT lists/:listAllId/elements/:elementAllId/changeElementcategory', {
    params: home.atField(field),
    body: { newElementcategory: elementCategoryIds[to] },
  });

// Empty texts have nothing to lose and never count. For numbers 'a dozen' and 'soon' are lost,
// while '€ 3' is read as 3. Of the dates only 'April' names no day, and for the checkbox only 'ask
// Bob' counts. Any text can become a label, hence 0.
test.each<[ElementCategoryName, number, string[]]>([
  ['Number', 2, ['12', '', 'a dozen', '€ 3', 'soon']],
  ['Date', 1, ['15/04/2019', '15th April 2019', '2019 April 15', 'Friday, April 15, 2019', 'April', '']],
  ['Checkbox', 1, ['yes', 'No', 'ask Bob', '']],
  ['Categories', 0, ['red', '']],
])('a conversion to %s would lose %i, and asking changes nothing', async (to, count, texts) => {
  const { ann, home } = await setUp();
  const field = await home.addField('Textfield', 'Remark');
  for (const text of texts) await home.add('Task', { [valueKey(field, 'text')]: text });
  const before = await home.entries();
  const answer = await ann.call('POST lists/:listAllId/elements/:elementAllId/countLostValues', {
    params: home.atField(field),
    body: { newElementcategory: elementCategoryIds[to] },
  });
  expect(answer).toEqual({ count });
  // The question must not convert anything, so all entries are compared with their earlier state.
  expect(await home.entries()).toEqual(before);
});

test('an edit that waited through a conversion is converted, and keeps its other values', async () => {
  const world = await setUp();
  const { home } = world;
  const [price, colour] = [await home.addField('Textfield', 'Price'), await home.addField('Textfield', 'Colour')];
  const fresh = await home.addField('Textfield', 'Fresh');
  const shop = await home.addField('Categories', 'Shop', {
    elementData: { predefinedCategories: [{ name: 'Baker' }, { name: 'Market' }] },
  });
  const [baker, market] = shop.elementData.predefinedCategories!;
  const shops = valueKey(shop, 'categories');
  // Holds a label before the conversion, so that its text 'Baker' is there for the late edit to
  // build on.
  const bread = await home.add('Bread', { [shops]: [baker!.id] });
  await convert(world, price, 'Number');
  await convert(world, colour, 'Categories');
  await convert(world, fresh, 'Checkbox');
  await convert(world, shop, 'Textfield');

  // A late append still speaks of label ids, but the field is text by now. The label's name is
  // added to the text, which gives 'Baker, Market'.
  await home.update(bread, { [shops]: [market!.id], updateAction: 'append' });
  // Mixes a value that needs no conversion, the title, with old text values, a merge base in the
  // old form and a textType that has no place in a number field. None of them may spoil the
  // others.
  await home.update(bread, {
    [home.titleKey]: 'Rolls',
    [valueKey(price, 'text')]: '12',
    [valueKey(price, 'textType')]: 'plain',
    [valueKey(colour, 'text')]: 'Brown',
    mergeBase: { [valueKey(price, 'text')]: '11' },
  });
  // '12 or so' is no number, so the price stays at 12. The remark in the checkbox field ticks the
  // box.
  await home.update(bread, { [valueKey(price, 'text')]: '12 or so', [valueKey(fresh, 'text')]: 'ask Bob' });
  // A new entry with old values is converted too. 'cheap' gives no number here, and there is no
  // earlier price to keep.
  await home.add('Eggs', { [valueKey(price, 'text')]: 'cheap', [shops]: [market!.id] });
  const shown = (await home.entries()).map(entry => [
    entry.displayString,
    valueOf(entry, price, 'number'),
    valueOf(entry, colour, 'categories_sort')?.map(label => label.name),
    valueOf(entry, fresh, 'checked'),
    valueOf(entry, shop, 'text'),
  ]);
  expect(shown).toEqual([
    ['Rolls', 12, ['Brown'], true, 'Baker, Market'],
    ['Eggs', null, [], false, 'Market'],
  ]);

  const { uuid: inBulk } = await home.add('Milk', { [valueKey(shop, 'text')]: 'Baker' });
  // Changes just the one entry named by uuid, but through the bulk route, which has to convert old
  // values as well.
  const change = (elementAllId: string, bulkAction: 'set' | 'add', value: unknown) =>
    world.ann.call('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
      params: { ...home.params, elementAllId, bulkAction },
      body: { listEntryUuids: [inBulk], selectAll: false, filter: null, returnLimit: 100, value },
    });
  await change(price.uuid, 'set', '3');
  await change(colour.uuid, 'set', 'White');
  // Adds a label by id to a field that is text now, with the same result as the append above.
  const [milk] = await change(shop.uuid, 'add', [market!.id]);
  expect(milk).toMatchObject({ [valueKey(price, 'number')]: 3, [valueKey(shop, 'text')]: 'Baker, Market' });
  expect(valueOf(milk!, colour, 'categories_sort')!.map(label => label.name)).toEqual(['White']);
});

test('a mind map gives each entry its place in the field', async () => {
  const { ann, home } = await setUp();
  const field = await home.addField('Hierarchy', 'Map');
  const [trip, bag, shoes] = [await home.add('Trip'), await home.add('Bag'), await home.add('Shoes')];
  await home.add('Elsewhere');
  // A dash stands for an entry that has no place in the map.
  const places = async () => (await home.entries()).map(entry => valueOf(entry, field, 'value') ?? '-');
  const save = (root: object | null) =>
    ann.call('PUT lists/:listAllId/mind-maps/:elementAllId', {
      params: home.atField(field),
      body: {
        mindmapData: root && {
          mindmapDocument: { mindmap: { root } },
          nodeIdToEntryUuidMap: { a: trip.uuid, b: bag.uuid, c: shoes.uuid },
        },
      },
    });
  // The shoes come before the bag, so they get 000001 and the bag 000002, each behind the path of
  // the trip. The null child is skipped, and the trip appearing again under the bag does not
  // change its first place.
  await save({ id: 'a', children: [{ id: 'c' }, { id: 'b', children: [null, { id: 'a' }] }] });
  expect(await places()).toEqual(['000000', '000000.000002', '000000.000001', '-']);
  // Without a map all entries lose their places, also those that had one.
  await save(null);
  expect(await places()).toEqual(['-', '-', '-', '-']);
});

test('a mind map takes two people’s changes, nothing that cannot be drawn, and no node of an entry that was never made', async () => {
  const { ann, home } = await setUp();
  const field = await home.addField('Hierarchy', 'Map');
  const [trip, bag, shoes] = [await home.add('Trip'), await home.add('Bag'), await home.add('Shoes')];
  // The node 'lost' points to a uuid for which no entry exists.
  const nodeIdToEntryUuidMap = { a: trip.uuid, b: bag.uuid, c: shoes.uuid, lost: newUuid() };
  const draw = (...children: object[]) => ({
    mindmapDocument: { mindmap: { root: { id: 'a', children } } },
    nodeIdToEntryUuidMap,
  });
  // Leaving out the second argument sends no merge base at all, whereas null says that the map was
  // empty when the editing began.
  const save = (mindmapData: object | null, from?: object | null) =>
    ann.call('PUT lists/:listAllId/mind-maps/:elementAllId', {
      params: home.atField(field),
      body: { mindmapData, ...(from !== undefined && { mergeBase: { mindmapData: from } }) },
    });
  const [bagAt, shoesAt] = [(x: number) => ({ id: 'b', offset: { x, y: 0 } }), { id: 'c', offset: { x: 1, y: 1 } }];
  await save(draw(bagAt(1)), null);
  await save(draw(bagAt(7)), draw(bagAt(1)));
  // This person still has the bag at 1 and did not move it, so the 7 saved in between wins. The
  // lost node is dropped, and its child, the shoes, moves up to the root.
  const [saved] = await save(draw(bagAt(1), { id: 'lost', children: [shoesAt] }), draw(bagAt(1)));
  const { root } = (saved!.elementData.mindmapData as ReturnType<typeof draw>).mindmapDocument.mindmap;
  expect(root.children).toMatchObject([bagAt(7), shoesAt]);

  // Wraps the innermost node 300 times, each time as the only child of a new one.
  const deep = Array.from({ length: 300 }).reduce<object>((below, _, at) => ({ id: `${at}`, children: [below] }), {
    id: 'last',
  });
  // Each node has one thing wrong: an offset that is text, two colours that are more than a
  // colour, and a nesting that is too deep.
  const wrong = [
    { id: 'b', offset: { x: '1px', y: 0 } },
    { id: 'b', branchColor: 'url(//evil.example)' },
    { id: 'b', text: { font: { color: 'red;x' } } },
    deep,
  ];
  // Saved one at a time, so that every node has to be refused on its own account.
  for (const node of wrong)
    await expect(save(draw(node))).rejects.toMatchObject({ code: VoxnikErrorCodes.BAD_REQUEST.code });
});

test('a task list keeps its state field and the labels for open and done', async () => {
  const world = await setUp();
  const { ann, home } = world;
  const state = home.tagged('stage');
  const params = home.atField(state);
  // Marks the first label of the state field as deleted, just as an ordinary label would be
  // removed.
  const predefinedCategories = [{ ...state.elementData.predefinedCategories![0], deprecated_at: '2026-01-01' }];
  const refused = { code: VoxnikErrorCodes.BAD_REQUEST.code };
  // Deleting the field, converting it and removing the label are three ways to lose the state, and
  // each is refused.
  await expect(ann.call('DELETE lists/:listAllId/elements/:elementAllId', { params })).rejects.toMatchObject(refused);
  await expect(convert(world, state, 'Textfield')).rejects.toMatchObject(refused);
  await expect(
    ann.call('PUT lists/:listAllId/elements/:elementAllId', {
      params,
      body: { elementData: { predefinedCategories } },
    }),
  ).rejects.toMatchObject(refused);
});

test('a references field takes another list only while it holds no link', async () => {
  const { ann, home } = await setUp();
  const shop = await openList(ann, 'Shop');
  // Points to its own list at first. With no link in it yet, the move to 'Shop' below is allowed.
  const items = await home.addField('References', 'Items', { elementData: { childListUUID: home.list.uuid } });
  const pointAt = (childListUUID: string | null) =>
    ann.call('PUT lists/:listAllId/elements/:elementAllId', {
      params: home.atField(items),
      body: { elementData: { childListUUID } },
    });
  await pointAt(shop.list.uuid);
  const tea = await shop.add('Tea');
  const trip = await home.add('Trip', { [valueKey(items, 'references')]: [tea.uuid] });
  // Neither another list nor none is accepted now, since the link to the tea would then point
  // outside the field's list.
  for (const other of [home.list.uuid, null])
    await expect(pointAt(other)).rejects.toMatchObject({ code: VoxnikErrorCodes.BAD_REQUEST.code });
  // The refused requests must not have cleared the link.
  expect(valueOf(await home.get(trip), items, 'references')).toEqual([tea.uuid]);
});

test('a list that holds tasks in the general app alone follows the rules for subtasks', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const { list, fields } = addGeneralSample(server.context, ann.id);
  // The third label is skipped on purpose, as the test does not use it.
  const [todo, doing, , done] = fields.Status.elementData.predefinedCategories!.map(({ id }) => id);
  const params = { listAllId: list.id };
  const state = valueKey(fields.Status, 'categories');
  // Looked up by title at each call, because the state of the parent changes without being written
  // by the test.
  async function parent() {
    const entries = await ann.call('POST lists/:listAllId/entries/filter', { params, body: {} });
    return entries.find(entry => entry.displayString === 'Move the old blog posts')!;
  }
  const subtasks = async () => valueOf(await parent(), fields.Subitems, 'references_sort')!;
  // Writes the state of a single entry, parent or subtask alike, and leaves the rest to the rules
  // for subtasks.
  const setState = ({ uuid }: { uuid: string }, label: number | undefined) =>
    ann.call('PUT lists/:listAllId/entries/:entryAllId', {
      params: { ...params, entryAllId: uuid },
      body: { [state]: [label] },
    });

  const field = { listId: list.id, elementId: fields.Status.id };
  // The tags tell which list holds tasks, which field is its state and which labels mean open and
  // done. All four come in one request.
  const resourceTags = [
    { resourceType: resourceTypes.LIST, tag: 'tasks', listId: list.id },
    { resourceType: resourceTypes.LIST_ELEMENT, tag: 'stage', ...field },
    { resourceType: resourceTypes.CATEGORY, tag: 'todo', ...field, categoryId: todo },
    { resourceType: resourceTypes.CATEGORY, tag: 'done', ...field, categoryId: done },
  ];
  await ann.call('POST users/me/resource-tags', { body: { resourceTags } });
  // Tagging alone changes no state: the subtask is still open.
  expect(await subtasks()).toMatchObject([{ [state]: [todo] }]);

  await setState(await parent(), done);
  // Finishing the parent has finished its subtask too.
  expect(await subtasks()).toMatchObject([{ [state]: [done] }]);
  await setState((await subtasks())[0]!, doing);
  expect(await parent()).toMatchObject({ [state]: [todo] });
});
