import { expect, test } from 'vitest';
import { found, hire } from '../server/organizations/testing/found';
import { startApp } from './testing/startApp';

test("the firm's directory takes somebody's access away, whose window signs out, and the log tells of it", async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const owner = await server.register('Ann');
  const colleague = await hire(server, owner, found(server, owner), 'Bob');
  const bob = await open({ as: colleague });
  await bob.hasLists('Inbox');

  const { named, page, press, sees } = await open({ as: owner, path: '/organization' });
  await press('Provisioning');
  await press('Provisioning with SCIM is disabled');
  await named('switch', 'Enabled').click();
  await sees('Bearer Token');
  const [address = '', secret = ''] = await page.locator('.voxnik-organization-code').allTextContents();

  async function send(method: string, path: string, body?: object) {
    const headers = { authorization: `Bearer ${secret}`, 'content-type': 'application/scim+json' };
    const response = await fetch(address + path, { method, headers, body: JSON.stringify(body) });
    expect(response.ok).toBe(true);
    return response.json();
  }
  const filter = encodeURIComponent(`userName eq "${colleague.email}"`);
  const { Resources: users } = await send('GET', `Users?filter=${filter}`);
  await send('PATCH', `Users/${users[0].id}`, {
    schemas: ['urn:ietf:params:scim:api:messages:2.0:PatchOp'],
    Operations: [{ op: 'replace', path: 'active', value: false }],
  });
  await bob.sees('Your session has ended.');

  await press('Audit Logs');
  await sees('SCIM removed user "Bob".');
});
