import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { valueKey } from '@/shared/records/entry';
import { formWith } from '../server/files/testing/upload';
import { found, hire } from '../server/organizations/testing/found';
import { addGeneralSample } from '../server/sample/addGeneralSample';
import type { TestPerson } from '../server/testing/startTestServer';
import { filtersOf } from './testing/filtersOf';
import { startApp } from './testing/startApp';

async function attachFile(person: TestPerson, listAllId: number, fileName: string) {
  const params = { listAllId };
  const fields = await person.call('GET lists/:listAllId/elements', { params });
  const field = fields.find(({ elementcategory }) => elementcategory === elementCategoryIds.Files)!;
  const [file] = await person.call('POST lists/:listAllId/elements/:elementAllId/files', {
    params: { ...params, elementAllId: field.id },
    body: formWith('Content', fileName),
  });
  const [entry] = await person.call('POST lists/:listAllId/entries/filter', { params, body: {} });
  await person.call('PUT lists/:listAllId/entries/:entryAllId', {
    params: { ...params, entryAllId: entry!.uuid },
    body: { [valueKey(field, 'files')]: [file!.id] },
  });
  return entry!.displayString!;
}

test('two people administer their organization, and an outsider joins it with their lists', async () => {
  const { server, open } = await startApp();
  const owner = await server.register('Ann', { appType: 'base' });
  const { list } = addGeneralSample(server.context, owner.id);
  const task = await attachFile(owner, list.id, 'plan.txt');
  const params = found(server, owner);
  const admin = await hire(server, owner, params, 'Bea');
  const body = { userId: admin.id, roleId: 'organizationAdmin' } as const;
  await owner.call('POST organizations/:organizationId/accesses', { params, body });
  const [outsider, former] = [await server.register('Otto'), await server.register('Pia')];
  for (const person of [outsider, former]) await owner.share(list, person, 'listUser');

  const ann = await open({ as: owner, site: 'base', path: '/organization' });
  const bea = await open({ as: admin, path: '/organization' });

  await bea.field('Name').click();
  await ann.send({ Name: 'Firm & Co' });
  await bea.named('heading', 'Firm & Co').waitFor();
  await bea.press('Permissions');

  await ann.press('Permissions');
  const emails = ann.named('switch', 'Allow users to add, change, or remove their email address');
  const seenByBea = bea.named('switch', 'Allow users to add, change, or remove their email address');
  await emails.click();
  await expect.poll(() => seenByBea.isChecked()).toBe(false);
  await emails.click();
  await ann.answer('Cancel');
  expect(await emails.isChecked()).toBe(false);
  await emails.click();
  await ann.answer('OK');
  await expect.poll(() => seenByBea.isChecked()).toBe(true);

  await ann.press('Member Details');
  await ann.press('Remove Pia');
  await ann.answer('Remove');
  await ann.named('button', 'Remove Pia').waitFor({ state: 'detached' });
  await ann.press('Acquire Otto');
  await ann.answer('Acquire');
  const invitation = () => server.mails().find(mail => mail.to === outsider.email && mail.text.includes('Firm & Co'));
  await expect.poll(invitation).toBeTruthy();
  const otto = await open({ as: outsider, path: invitation()!.link });
  const phrase = otto.field('Please type in "transfer my account" to confirm:');
  await phrase.fill('my account');
  await otto.press('Transfer Account');
  await otto.sees("The entered confirmation isn't valid");
  await phrase.fill('Transfer My Account');
  await otto.press('Transfer Account');
  await otto.answer('OK');
  await otto.hasNoDialog();
  await ann.press('Audit Logs');
  await ann.sees('Otto added user "Otto".');

  await ann.press('Files');
  await ann.press(/^plan\.txt/);
  await filtersOf(ann).says('1 of 12 Tasks');
  await ann.sees(task);
  expect((await owner.call('GET users/me/organization-details')).name).toBe('Firm & Co');
});
