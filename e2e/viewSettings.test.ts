import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { filterTermModi } from '@/shared/constants/filters';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { startApp } from './testing/startApp';
import { viewsOf } from './testing/viewsOf';

async function startTeam() {
  const { server, open } = await startApp();
  const register = (name: string) => server.register(name, { appType: 'base' });
  const [annsAccount, bosAccount] = [await register('Ann'), await register('Bo')];
  const sample = addGeneralSample(server.context, annsAccount.user.id, [bosAccount.user.id]);
  const openList = (as: typeof annsAccount) => open({ site: 'base', as, path: `/c/${sample.list.shortId}` });
  return { ...sample, annsAccount, bosAccount, openList };
}

test('a view for the team carries a saved filter and its card settings to a colleague', async () => {
  const { list, fields, annsAccount, bosAccount, openList } = await startTeam();
  const review = fields.Status.elementData.predefinedCategories!.find(({ name }) => name === 'Review')!;
  const builder = makeFilterTreeBuilder({ listElements: [fields.Status] });
  const term = builder.term({ elementId: fields.Status.id, modus: filterTermModi.CONTAINS, value: [review.id] });
  const [ann, bo] = await Promise.all([openList(annsAccount), openList(bosAccount)]);
  const [anns, bos] = [viewsOf(ann), viewsOf(bo)];
  for (const screen of [ann, bo]) {
    await screen.press(/^Filters/);
    await screen.named('button', 'Add Condition').waitFor();
    await screen.keys('Escape');
  }
  // Made on another device, after both have read the list's filters.
  await annsAccount.call('POST users/me/lists/:listAllId/filters', {
    params: { listAllId: list.id },
    body: { name: 'In review', isPublic: true, filterTree: builder.filterTree({ terms: [term] }) },
  });
  const inReview = ['Photograph the workshop', 'Write the About page'] as const;

  await anns.open();
  await ann.press(/^New View/);
  await ann.named('button', 'List', ann.dialog).click();
  await anns.isIn('List 2');
  await ann.hasNoDialog();

  async function attachFilter() {
    await ann.press('Attached filter');
    await ann.named('option', 'In review').click();
    await ann.hasTasks(...inReview);
  }

  // Esc takes everything back.
  await anns.openOptions();
  await ann.field('Name').fill('Never mind');
  await attachFilter();
  await ann.keys('Escape');
  await anns.isIn('List 2');
  await ann.card('Go live').waitFor();

  await bos.open();
  await bos.offers('List');
  await anns.openOptions();
  await ann.field('Name').fill('Review');
  await attachFilter();
  await ann.named('slider', 'Item Size').press('Home');
  await ann.keys('ArrowRight');
  await ann.press('Image Position');
  await ann.named('option', /^Top/).click();
  await ann.named('switch', 'Team View').click();
  await ann.press('Done');

  await bos.offers('List', 'Review');
  await bo.drag(bos.row('Review'), bos.row('List'), 0.1);
  await bos.offers('Review', 'List');
  await bos.row('Review').click();
  await bo.hasTasks(...inReview);
  await expect.poll(() => bo.card(inReview[1]).textContent()).toContain('Review');
  expect(await bo.card(inReview[1]).textContent()).not.toContain('480.00');
  await bos.openOptions();
  await bo.named('button', 'Image Position').locator('..').getByText('Top').waitFor();
  expect(await bo.named('switch', 'Team View').isDisabled()).toBe(true);
  await bo.field('Name').fill('Soon done');

  // When the open view is deleted, another one takes its place, without the deleted view's filter. Its settings can be
  // closed although they can no longer be saved.
  await anns.open();
  await anns.offers('Review', 'List');
  await ann.press('Edit');
  await ann.press('Delete');
  await ann.answer('Delete');
  await bo.answer('Cancel');
  for (const screen of [ann, bo]) {
    await viewsOf(screen).isIn('List');
    await screen.card('Go live').waitFor();
    await screen.hasNoDialog();
  }
  expect(await bo.page.getByRole('alert').count()).toBe(0);
});

test('an entry dropped on another list asks about its fields once, and again where a label would stay behind', async () => {
  const { other, annsAccount, openList } = await startTeam();
  const elementData = { predefinedCategories: [{ name: 'Done' }] as never };
  await annsAccount.call('POST lists/:listAllId/elements', {
    params: { listAllId: other.id },
    body: [{ elementcategory: elementCategoryIds.Categories, name: 'State', elementData }],
  });
  const ann = await openList(annsAccount);
  // The bar opens the lists for a card that is held over it.
  async function dropOnPages(title: string) {
    await ann.carryTo(ann.card(title));
    await ann.page.mouse.down();
    await ann.carryTo(ann.page.locator('.voxnik-navigation-bar'));
    await ann.carryTo(ann.listRow('Pages').last());
    await ann.page.mouse.up();
  }

  await dropOnPages('Agree on the site map');
  await ann.sees(/stay behind: Owner, Due, Hours, Paid/);
  await ann.press('Move Task');
  await ann.card('Agree on the site map').waitFor({ state: 'detached' });
  await ann.hasNoDialog();

  await dropOnPages('Interview three clients');
  await ann.card('Interview three clients').waitFor({ state: 'detached' });

  await dropOnPages('Move the old blog posts');
  await ann.sees('These labels stay behind: Doing.');
  await ann.press('Cancel');
  await ann.hasNoDialog();
  await ann.page.goto(new URL(`/c/${other.shortId}`, ann.page.url()).href);
  for (const title of ['Agree on the site map', 'Interview three clients']) await ann.card(title).waitFor();
});
