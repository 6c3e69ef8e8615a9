import { expect, test } from 'vitest';
import { startApp } from './testing/startApp';

test('the page offers what the server is set up for, also after a start without a connection', async () => {
  const { server, open } = await startApp({ outsidePages: { marketingSiteUrl: 'https://site.example/' } });
  const guest = await open({ path: '/register' });
  const addressOf = (name: string) => guest.named('link', name).getAttribute('href');
  expect(await addressOf('Terms of service')).toBe('https://site.example/en/?page_id=40');

  const terms = { termsOfServiceUrl: 'https://own.example/terms', privacyPolicyUrl: 'https://own.example/privacy' };
  server.settings.outsidePages = terms;
  await guest.page.reload();
  await expect.poll(() => addressOf('Terms of service')).toBe(terms.termsOfServiceUrl);

  await guest.goOffline();
  await guest.page.reload();
  expect(await addressOf('Privacy policy')).toBe(terms.privacyPolicyUrl);

  server.settings.outsidePages = {};
  await guest.goOnline();
  await guest.named('link', 'Privacy policy').waitFor({ state: 'detached' });
});
