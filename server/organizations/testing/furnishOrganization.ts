import { newUuid } from '@/shared/uuid';
import type { TestPerson, TestServer } from '../../testing/startTestServer';
import { found } from './found';

/** One of the person's own, with a colleague and groups whose names hold `word`. */
export async function furnishOrganization(server: TestServer, { call, ...owner }: TestPerson, word: string) {
  const domain = `${newUuid()}.example`;
  const params = found(server, { call, ...owner }, word, domain);
  const group = (name: string) => call('POST organizations/:organizationId/groups', { params, body: { name } });
  const colleague = await call('POST organizations/:organizationId/users', {
    params,
    body: { name: word, email: `${newUuid()}@example.com` },
  });
  const [outer, inner] = [(await group(word)).group, (await group(word)).group];
  const inOuter = { ...params, groupId: outer.id };
  await call('POST organizations/:organizationId/groups/:groupId/users', {
    params: inOuter,
    body: { userId: colleague.id },
  });
  await call('POST organizations/:organizationId/groups/:groupId/subgroups', {
    params: inOuter,
    body: { subgroupId: inner.id },
  });
  const { access } = await call('POST organizations/:organizationId/accesses', {
    params,
    body: { userId: colleague.id, roleId: 'organizationAdmin' },
  });
  const { scimSecret } = await call('PUT organizations/:organizationId/scim', {
    params,
    body: { scimIsEnabled: true },
  });
  return { id: params.organizationId, domain, colleague, group: outer, subgroup: inner, access, scimSecret };
}
