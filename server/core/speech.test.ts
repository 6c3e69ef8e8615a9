import { beforeAll, expect, test } from 'vitest';
import { errorTexts } from '@/shared/texts/errorTexts';
import { refusalTexts } from '@/shared/texts/later/refusalTexts';
import { testPassword } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { learnLanguages } from './speech';

beforeAll(learnLanguages);

test('what the server makes and mails is in the language of its creator, receiver or inviter', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const headers = { 'accept-language': 'de' };
  const email = 'jan@example.com';
  await server.guest.call('POST auth/register', {
    headers,
    body: { fullname: 'Jan', email, password: testPassword, passedUrlParams: { language: 'de' } },
  });
  const jan = await server.signIn(email);
  expect([jan.folder.name, jan.inbox.name]).toEqual(['Meine Listen', 'Eingang']);

  await jan.call('POST lists/:listAllId/invites', {
    headers,
    params: { listAllId: jan.inbox.id },
    body: { email: 'new@example.com' },
  });
  for (const receiver of [ann.email, email])
    await server.guest.call('POST auth/passwordreset/init', { headers, body: { email: receiver } });
  const [invitation, toAnn, toJan] = server.mails().slice(-3);
  expect(invitation!.subject).toContain('Jan hat Sie');
  expect(toAnn!.text).toContain('Hi Ann');
  expect(toJan!.text).not.toContain('Hi Jan');
});

test('requests that arrive together speak the language of their own callers', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const makeIn = async (language: string) => {
    const headers = { 'accept-language': language };
    const params = { workspaceAllId: ann.folder.id };
    const list = await ann.call('POST workspaces/:workspaceAllId/lists', { params, headers, body: { name: 'New' } });
    const fields = await ann.call('GET lists/:listAllId/elements', { params: { listAllId: list.id } });
    return fields.find(field => field.resourceTags.some(({ tag }) => tag === 'dueDate'))!.name;
  };
  expect(await Promise.all(['de', 'fr', 'en'].map(makeIn))).toEqual(['Fällig am', 'Échéance', 'Due Date']);
});

test('every refusal that names its text has one, and every such text is named', () => {
  const sources = import.meta.glob<string>('../**/*.ts', { query: '?raw', import: 'default', eager: true });
  const named = Object.values(sources).flatMap(source => source.match(/(?<=')REFUSALS\.\w+(?=')/g) ?? []);
  // Those that people meet before they have signed in are among the first texts.
  const texts = Object.keys({ ...errorTexts, ...refusalTexts }).filter(key => key.startsWith('REFUSALS.'));
  expect([...new Set(named)].sort()).toEqual(texts.sort());
});
