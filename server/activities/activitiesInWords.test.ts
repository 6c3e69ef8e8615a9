import { expect, test } from 'vitest';
import { getTranslationParamsForActivity } from '@/shared/activities/getTranslationParamsForActivity';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { decimalFormats } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import { valueKey } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { englishText } from '@/shared/texts/englishText';
import { openList } from '../entries/testing/openList';
import { formWith, redPicture } from '../files/testing/upload';
import { useTestServer } from '../testing/useTestServer';

const userSettings = { dateFormat: 'DD.MM.YYYY', timeFormat: 'HH:mm', decimalFormat: decimalFormats.DECIMAL_COMMA };

async function setUp() {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const home = await openList(ann, 'Home');
  const milk = await home.add('Milk');
  const seen = new Set<number>();

  /** What the feed of a list or a task has gained since the last call, the oldest first. */
  async function told(params: { listAllId: number; entryAllId?: string } = home.params) {
    const { entryAllId } = params;
    const { activities } = await (entryAllId
      ? ann.call('GET lists/:listAllId/entries/:entryAllId/activities', {
          params: { ...params, entryAllId },
          query: { limit: 100 },
        })
      : ann.call('GET lists/:listAllId/activities', { params, query: { limit: 100 } }));
    const news = activities.filter(({ id }) => !seen.has(id) && seen.add(id)).toSorted((a, b) => a.id - b.id);
    return news.map(activity => {
      const { translateId, translateValues } = getTranslationParamsForActivity({
        activity,
        userSettings,
        timezone: 'America/New_York',
        translateIdHead: 'ACTIVITIES.LIST_ACTIVITIES.',
        shortenStrings: false,
      });
      return englishText(translateId, { ...translateValues, entryNamePlural: 'tasks' });
    });
  }
  return { server, ann, home, milk, told };
}

test('every type of field has its changes told in the formats of the reader', async () => {
  const { ann, home, milk, told } = await setUp();
  const [bread, shop] = [await home.add('Bread'), await openList(ann, 'Shop')];
  const secret = await shop.add('Secret');
  const euros = { format: { name: 'currency' }, currencyFormat: { symbol: '€' } };
  const text = await home.addField('Textfield', 'Text');
  const price = await home.addField('Number', 'Price', { elementData: euros as never });
  const link = await home.addField('Link', 'Site');
  const bought = await home.addField('Checkbox', 'Bought');
  const aisle = await home.addField('Categories', 'Aisle', {
    elementData: { predefinedCategories: [{ name: 'Cold' }, { name: 'Dry' }] as never },
  });
  const [cold, dry] = aisle.elementData.predefinedCategories!.map(label => label.id);
  const near = await home.addField('References', 'Near', { elementData: { childListUUID: home.list.uuid } });
  const far = await home.addField('References', 'Far', { elementData: { childListUUID: shop.list.uuid } });
  const [parts, needs] = [await home.addField('Subentries', 'Parts'), await home.addField('Dependencies', 'Needs')];
  const [due, people, files] = [home.tagged('dueDate'), home.tagged('assignments'), home.tagged('files')];
  const [picture] = await ann.call('POST lists/:listAllId/elements/:elementAllId/files', {
    params: home.atField(files),
    body: formWith(await redPicture(4, 4), 'red.png'),
  });
  await told();

  const cases: [Element, Record<string, unknown>, string][] = [
    [text, { text: 'a < b & "c"' }, 'changed Text of Milk to a < b & "c".'],
    [
      text,
      { text: '<p>Oat &amp; <b>soy</b></p>', textType: 'html' },
      'changed Text of Milk from a < b & "c" to Oat & soy.',
    ],
    [text, { text: '<p></p>' }, 'cleared Text of Milk.'],
    [price, { number: 0 }, 'changed Price of Milk to € 0,00.'],
    [price, { number: 1234.5 }, 'changed Price of Milk from € 0,00 to € 1.234,50.'],
    [link, { link: 'https://example.com' }, 'changed Site of Milk to https://example.com.'],
    [bought, { checked: true }, 'checked Bought of Milk.'],
    [bought, { checked: false }, 'unchecked Bought of Milk.'],
    [due, { date: '2040-03-24T23:00:00.000Z', hasTime: false }, 'changed Due Date of Milk to 25.03.2040.'],
    [
      due,
      { date: '2040-03-25T02:00:00.000Z', hasTime: true },
      'changed Due Date of Milk from 25.03.2040 to 24.03.2040 22:00.',
    ],
    [due, { date: null }, 'cleared Due Date of Milk.'],
    [aisle, { categories: [cold] }, 'added Cold to Aisle of Milk.'],
    [aisle, { categories: [dry] }, 'changed Aisle of Milk from Cold to Dry.'],
    [people, { persons: [ann.id] }, 'added Ann to Assigned To of Milk.'],
    [people, { persons: [] }, 'removed Ann from Assigned To of Milk.'],
    [files, { files: [picture!.id] }, 'added red.png to Attachments of Milk.'],
    [near, { references: [bread.uuid] }, 'added Bread to Near of Milk.'],
    [far, { references: [secret.uuid] }, 'changed Far of Milk.'],
    [parts, { references: [bread.uuid] }, 'added Bread to Parts of Milk.'],
    [parts, { references: [] }, 'removed Bread from Parts of Milk.'],
    [needs, { references: [bread.uuid] }, 'added Bread to Needs of Milk.'],
  ];
  for (const [field, values, sentence] of cases) {
    const keyed = Object.entries(values).map(([name, value]) => [`${field.uuid}_${name}`, value]);
    await home.update(milk, Object.fromEntries(keyed));
    expect.soft(await told()).toEqual([`Ann ${sentence}`]);
  }

  await home.update(bread, home.done);
  await home.update(bread, home.open);
  expect(await told()).toEqual([
    'Ann marked Bread as done.',
    'Ann marked the last dependency as done. Milk can now be started.',
    'Ann marked Bread as not done.',
  ]);

  const bulkCases: [string, object, string][] = [
    ['add', { value: [cold] }, 'added Cold to Aisle of Milk.'],
    ['set', { value: [cold] }, 'set Aisle of Milk to Cold.'],
    ['replace', { value: [cold], replaceWith: [dry] }, 'replaced Cold in Aisle of Milk with Dry.'],
    ['remove', { value: [dry] }, 'removed Dry from Aisle of Milk.'],
  ];
  for (const [bulkAction, body, sentence] of bulkCases) {
    await ann.call('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
      params: { ...home.atField(aisle), bulkAction },
      body: { listEntryUuids: [milk.uuid], value: null, ...body },
    });
    expect.soft(await told(home.at(milk))).toEqual([`Ann ${sentence}`]);
  }
});

test('the life of a task, a field and a list is told', async () => {
  const { ann, home, milk, told } = await setUp();
  const shop = await openList(ann, 'Shop');
  const { params } = home;
  const steps = { uuid: newUuid(), name: 'Steps', items: [] };
  for (const checklists of [[steps], [{ ...steps, name: 'Way' }], []])
    await ann.call('PUT lists/:listAllId/entries/:entryAllId/checklists', {
      params: home.at(milk),
      body: { checklists },
    });
  await home.trash(milk);
  await home.restore(milk);
  await home.move(milk, shop, { deprecateSourceEntries: false });
  await home.move(milk, shop, { deprecateSourceEntries: true });
  await ann.call('POST lists/:listAllId/entries/copy/filter', { params: shop.params, body: { shouldCopyAll: true } });
  const tea = await home.add('Tea');
  await home.trash(tea);
  await home.erase(tea);
  const field = { params: home.atField(await home.addField('Textfield', 'Cost')) };
  await ann.call('PUT lists/:listAllId/elements/:elementAllId', { ...field, body: { name: 'Price' } });
  await ann.call('PUT lists/:listAllId/elements/:elementAllId/changeElementcategory', {
    ...field,
    body: { newElementcategory: elementCategoryIds.Number },
  });
  await ann.call('DELETE lists/:listAllId/elements/:elementAllId', field);
  await ann.call('PUT lists/:listAllId', { params, body: { name: 'House' } });
  await ann.call('PUT lists/:listAllId/publish', { params });
  await ann.call('PUT lists/:listAllId/unpublish', { params });
  await ann.call('DELETE lists/:listAllId', { params });
  await ann.call('PUT deprecated-lists/:listAllId/restore', { params });

  expect(await told()).toEqual([
    'Ann created this collection.',
    'Ann created Milk.',
    'Ann added a checklist to Milk.',
    'Ann updated the checklists of Milk.',
    'Ann deleted a checklist called Way from Milk.',
    'Ann archived Milk.',
    'Ann restored Milk.',
    'Ann moved Milk to Shop.',
    'Ann deleted an item from Home.',
    'Ann created the field Cost.',
    'Ann renamed the field Cost to Price.',
    'Ann migrated Price from Text to Number.',
    'Ann deleted the field Price.',
    'Ann renamed this collection from Home to House.',
    'Ann published this collection.',
    'Ann unpublished this collection.',
    'Ann archived this collection.',
    'Ann restored this collection.',
  ]);
  expect(await told(shop.params)).toEqual([
    'Ann created this collection.',
    'Ann copied Milk from Home.',
    'Ann moved Milk from Home.',
    'Ann copied 2 tasks.',
  ]);
});

test("a mail tells a change in its receiver's formats and zone, and a comment whole", async () => {
  const { server, ann, home, milk } = await setUp();
  const bob = await server.register('Bob', { timezone: 'Asia/Tokyo' });
  await ann.share(home.list, bob);
  await bob.call('POST users/me/subscriptions/lists/:listAllId', { params: home.params });
  const notificationSettings = { activities: { email: true }, comments: { email: true } };
  await bob.call('PUT users/me/settings', { body: { ...userSettings, notificationSettings } });
  const due = home.tagged('dueDate');
  await home.update(milk, { [valueKey(due, 'date')]: '2040-03-24T23:00:00.000Z', [valueKey(due, 'hasTime')]: true });
  const message = 'We need more. '.repeat(20).trim();
  await ann.call('POST users/me/lists/:listAllId/activities', { params: home.params, body: { message } });

  const [change, comment] = server.mails().slice(-2);
  expect(change!.subject).toBe('Ann changed Due Date of Milk in collection Home to 25.03.2040 08:00.');
  expect(comment!.text).toContain(`Ann commented in collection Home: ${message}`);
});
