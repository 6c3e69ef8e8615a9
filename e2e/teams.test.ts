import { expect, test } from 'vitest';
import { openList } from '../server/entries/testing/openList';
import { testPassword, type TestPerson } from '../server/testing/startTestServer';
import { useReceiver } from '../server/webhooks/testing/useReceiver';
import { openTeams, serveSecurely, teamsOrigin, type TeamsPlace } from './testing/openTeams';
import { screenOf } from './testing/screenOf';
import { startApp } from './testing/startApp';

async function start() {
  const { server, open } = await startApp({ teamsOrigins: [teamsOrigin], allowedPrivateHosts: ['127.0.0.1'] });
  const [ann, bo] = [await server.register('Ann'), await server.register('Bo')];
  const party = await openList(ann, 'Party');
  await ann.share(party.list, bo, 'listAdmin');
  await party.add('Cake');
  const address = await serveSecurely(server.settings.port);

  /** A browser of its own, in which Teams shows pages of the app. */
  async function openBrowser() {
    const { context } = await open({ serviceWorkers: 'block' });
    const show = (path: string, place: Partial<TeamsPlace> = {}, frameContext?: 'content') =>
      openTeams(context, new URL(path, address).href, {
        context: { locale: 'de-de', channelId: '1', channelName: 'Summer', ...place.context },
        settings: {},
        ...place,
        frameContext,
      });

    async function signIn({ frame }: Awaited<ReturnType<typeof show>>, person: TestPerson) {
      const opened = context.waitForEvent('page');
      await frame.getByRole('button', { name: 'Login' }).click();
      await screenOf(await opened).send({ 'Email or username': person.email, Password: testPassword });
    }
    return { context, show, signIn };
  }
  return { server, ann, bo, party, address, openBrowser };
}

test('a list is chosen as a tab, where others sign in to see it', async () => {
  const { ann, bo, party, address, openBrowser } = await start();
  const anns = await openBrowser();
  const setup = await anns.show('/msteams/tab-landing');
  await anns.signIn(setup, ann);
  await setup.frame.getByRole('button', { name: 'Use an existing collection' }).click();
  await setup.frame.getByRole('option', { name: 'Party' }).click();
  await setup.saveButton.click();
  const contentUrl = `${address}/msteams/tab-redirect/${party.list.shortId}?iframesource=msteams`;
  const settings = { entityId: String(party.list.id), contentUrl, suggestedDisplayName: 'Party' };
  await expect.poll(async () => JSON.parse(await setup.outcome.innerText())).toEqual(settings);

  const bos = await openBrowser();
  const tab = await bos.show(contentUrl, { context: { entityId: settings.entityId, locale: 'en-us' } }, 'content');
  await bos.signIn(tab, bo);
  await tab.frame.getByText('Cake').waitFor();
  expect(await tab.frame.getByRole('navigation').count()).toBe(0);
});

test("a connector brings a list's news to its channel, and belongs to whoever has set it up", async () => {
  const { ann, bo, party, address, openBrowser } = await start();
  const receiver = await useReceiver();
  const webhookUrl = `http://${receiver.host}/channel`;
  const anns = await openBrowser();
  const setup = await anns.show('/msteams/connector-landing', { webhookUrl });
  await anns.signIn(setup, ann);
  await setup.frame.getByText('Deutsch').waitFor();
  await setup.frame.getByRole('button', { name: 'Choose the collection' }).click();
  await setup.frame.getByRole('option', { name: 'Party' }).click();
  await setup.frame.getByRole('button', { name: 'What type of notifications' }).click();
  await setup.frame.getByRole('option', { name: 'New Items' }).click();
  await setup.saveButton.click();
  await expect.poll(() => setup.outcome.innerText()).toContain('Notifications for collection');
  await party.add('[Music](http://evil.example)');
  await expect
    .poll(() => receiver.heard)
    .toEqual([expect.stringMatching(/^\/channel Item created: \\\[Music\\\]\(.*,in \[Party\]\(http.*\/c\/\w+\)$/)]);

  const settings = JSON.parse(await setup.outcome.innerText());
  const again = await anns.show('/msteams/connector-landing', { webhookUrl, settings });
  await again.frame.getByText('New Items').waitFor();
  await again.saveButton.click();
  await expect.poll(() => again.outcome.innerText()).toContain('entityId');
  const hooks = await ann.call('GET webhooks/list/:listAllId', { params: party.params });
  expect(hooks).toMatchObject([{ provider: 'msteams', triggerType: 0, locale: 'de', url: webhookUrl }]);
  expect(String(hooks[0]!.id)).not.toBe(settings.entityId);

  const bos = await openBrowser();
  const others = { webhookUrl, settings: { ...settings, entityId: String(hooks[0]!.id) } };
  const refused = await bos.show('/msteams/connector-landing', others);
  await bos.signIn(refused, bo);
  await refused.frame.getByText('configured by another user').waitFor();
  expect(await refused.saveButton.isDisabled()).toBe(true);

  for (const outcome of [{ logout: true }, { logout: true, noClientLoginDetected: true }]) {
    const bot = await bos.show('/msteams/connector-landing');
    await bot.page.evaluate(url => void window.open(url), `${address}/msteams/bot-logout?immediateLogout=true`);
    await expect.poll(() => bot.outcome.innerText()).toBe(JSON.stringify(outcome));
  }
});
