import type { TestPerson, TestServer } from '../../testing/startTestServer';

/** Switches provisioning on. The result sends what an identity provider sends, and gives status, headers and body. */
export async function useProvisioning(server: TestServer, admin: TestPerson, params: { organizationId: number }) {
  const { scimSecret } = await admin.call('PUT organizations/:organizationId/scim', {
    params,
    body: { scimIsEnabled: true },
  });
  return async (method: string, path: string, body?: object, secret = scimSecret) => {
    const response = await server.fetch(`/api/scim/v2/organizations/${params.organizationId}/${path}`, {
      method,
      headers: { authorization: `Bearer ${secret}`, ...(body && { 'content-type': 'application/scim+json' }) },
      body: body && JSON.stringify(body),
    });
    const text = await response.text();
    return { ...(text ? JSON.parse(text) : {}), status: response.status, headers: response.headers };
  };
}
