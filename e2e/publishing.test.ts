import { expect, test } from 'vitest';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import { testPassword } from '../server/testing/startTestServer';
import { startApp } from './testing/startApp';

test('a list is published without one of its fields, read in another site, and closed again', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const account = await server.register('Ann', { appType: 'base' });
  const { list } = addGeneralSample(server.context, account.user.id);
  const params = { listAllId: list.id };
  const [view] = await account.call('GET users/me/lists/:listAllId/views', { params });
  await account.call('PUT lists/:listAllId/views/:viewAllId', {
    params: { ...params, viewAllId: view!.id },
    body: { isPublic: false, name: 'Overview' },
  });
  const path = `/c/${list.shortId}`;
  const ann = await open({ as: account, site: 'base', path });
  const { named, press, page } = ann;
  const flip = (name: string) => named('switch', name).click();

  await press('Relaunch');
  await press('Manage Add-Ons');
  await press('Add: Publish Collection');
  await ann.sees('0 Team Views');
  expect(await named('button', 'Enable').isDisabled()).toBe(true);
  await press('Manage');
  await press('Make visible for team: Overview');
  await press(/^Public Field Visibility/);
  await flip('Link');
  await press('Publish Collection');
  await ann.sees('13/14');
  await press('Enable');

  const preview = page.frameLocator('iframe');
  await preview.getByText('Go live').waitFor();
  await preview.getByTitle('Filter').click();
  await preview.getByRole('button', { name: 'Dock this panel' }).click();
  await flip('Show Filters');
  await flip('Allow Switching Views');
  await preview.getByTitle('Filter').waitFor({ state: 'detached' });
  await expect.poll(() => ann.field('Share via Link').inputValue()).toMatch(/hide=filters,views&dockLeft=filters$/);
  const code = await ann.field('Embed').inputValue();

  const visitor = await open({ site: 'public', path, kind: 'phone' });
  await visitor.card('Agree on the site map').click();
  await visitor.details.getByText('Hours').waitFor();
  expect(await visitor.details.getByText('Link', { exact: true }).count()).toBe(0);

  const blog = await ann.context.newPage();
  await blog.goto(`${ann.url.replace('base.', 'blog.')}/alive`);
  await blog.evaluate(() => {
    addEventListener('message', ({ data }) => (document.title += JSON.stringify(data)));
  });
  await blog.setContent(code);
  const embedded = blog.frameLocator('iframe');
  await embedded.getByText('Go live').waitFor();
  await blog.evaluate(() => {
    const fn = 'UiVisibilityService.setHiddenUiElements';
    frames[0]!.postMessage({ voxnikCrossDomainWorkaround: true, fn, hiddenUiElements: ['listName'] }, '*');
  });
  const opened = ann.context.waitForEvent('page');
  await embedded.getByRole('button', { name: 'View larger version' }).click();
  const larger = await opened;
  await larger.getByText('Go live').waitFor();
  expect(await embedded.getByText('Relaunch').count()).toBe(1);
  expect(await blog.title()).toBe('');

  await ann.press('Close');
  await press(/^Publish Collection/);
  await press('Remove Add-On');
  await ann.answer('Remove');
  await named('button', 'Add: Publish Collection').waitFor();
  await visitor.sees(/^Only published collections are shown here/);
  await visitor.named('link', 'Continue').click();
  await visitor.send({ 'Email or username': account.email, Password: testPassword });
  await visitor.card('Agree on the site map').waitFor();
});
