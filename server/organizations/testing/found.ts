import { change } from '../../core/change';
import type { TestPerson, TestServer } from '../../testing/startTestServer';
import { foundOrganization } from '../foundOrganization';

/** As `npm run admin` does. Returns the parameters of its requests. */
export function found(server: TestServer, owner: TestPerson, name = 'Firm', domain = 'firm.example') {
  const { id } = change(server.context, { user: null, appType: 'todos' }, c =>
    foundOrganization(c, owner.id, name, [domain]),
  );
  return { organizationId: id };
}

/** Creates a colleague, who follows the mail's link and signs in. */
export async function hire(server: TestServer, by: TestPerson, params: { organizationId: number }, name: string) {
  const email = `${name.toLowerCase()}@firm.example`;
  await by.call('POST organizations/:organizationId/users', { params, body: { name, email } });
  const [, , userShortId = '', hash = ''] = server
    .mails()
    .findLast(mail => mail.to === email)!
    .link.split('/');
  const password = 'blue6pears';
  await server.guest.call('POST organization-invites/confirm', { body: { hash, password, userShortId } });
  return server.signIn(email, password);
}
