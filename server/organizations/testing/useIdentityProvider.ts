import { readFileSync } from 'node:fs';
import path from 'node:path';
import samlify from 'samlify';
import { serveOnFreePort } from '../../outsideSignIn/testing/serveOnFreePort';
import type { TestPerson, TestServer } from '../../testing/startTestServer';

const pem = readFileSync(path.join(import.meta.dirname, 'identityProvider.pem'), 'utf8');
export const [certificate = '', privateKey = ''] = pem.split(/(?=-----BEGIN PRIVATE KEY)/);
samlify.setSchemaValidator({ validate: async () => 'valid' });

const { redirect } = samlify.Constants.namespace.binding;

/** What an answer says; a test can make any of it untrue. */
type Claims = Record<string, string>;

/**
 * A real identity provider, to which the listening server's organization is connected. Its page asks nothing but who is
 * there, of the `people` by their addresses. Returns how it answers the request in an address, as the form to be
 * posted.
 */
export async function useIdentityProvider(
  server: TestServer,
  admin: TestPerson,
  { organizationId }: { organizationId: number },
  { people = [] as string[], signsWhole = false } = {},
) {
  const origin = await serveOnFreePort((request, response) => {
    const address = new URL(request.url!, origin);
    const who = address.searchParams.get('as');
    response.setHeader('content-type', 'text/html');
    if (!who) {
      const links = people.map(email => `<a href="${address.search}&as=${encodeURIComponent(email)}">${email}</a>`);
      return void response.end(links.join(' '));
    }
    void answer(address, who).then(({ acsUrl, form }) => {
      const fields = Object.entries(form).map(
        ([name, value]) => `<input type="hidden" name="${name}" value="${value}">`,
      );
      response.end(
        `<form method="post" action="${acsUrl}">${fields.join('')}</form><script>document.forms[0].submit()</script>`,
      );
    });
  });
  const entityId = `${origin}/metadata`;
  const provider = samlify.IdentityProvider({
    entityID: entityId,
    singleSignOnService: [{ Binding: redirect, Location: `${origin}/sign-in` }],
    singleLogoutService: [{ Binding: redirect, Location: `${origin}/sign-out` }],
    signingCert: certificate,
    privateKey,
  });

  async function answer(asked: URL | string, email: string, untrue: Claims = {}) {
    const query = Object.fromEntries(new URL(asked).searchParams);
    const path = `/api/v1/organizations/${organizationId}/saml/metadata`;
    const metadata = await (await server.fetch(path)).text();
    const ours = samlify.ServiceProvider({
      metadata: signsWhole ? metadata.replace('WantAssertionsSigned="true"', 'WantAssertionsSigned="false"') : metadata,
    });
    const asking = await provider.parseLoginRequest(ours, 'redirect', { query });
    const acsUrl = String(ours.entityMeta.getAssertionConsumerService('post'));
    const [now, later] = [0, 5 * 60_000].map(ms => new Date(Date.now() + ms).toISOString());
    const claims = {
      ID: `_${crypto.randomUUID()}`,
      AssertionID: `_${crypto.randomUUID()}`,
      Issuer: entityId,
      IssueInstant: now!,
      Destination: acsUrl,
      SubjectRecipient: acsUrl,
      Audience: ours.entityMeta.getEntityID(),
      StatusCode: 'urn:oasis:names:tc:SAML:2.0:status:Success',
      ConditionsNotBefore: now!,
      ConditionsNotOnOrAfter: later!,
      SubjectConfirmationDataNotOnOrAfter: later!,
      NameIDFormat: 'urn:oasis:names:tc:SAML:1.1:nameid-format:emailAddress',
      NameID: email,
      InResponseTo: (asking.extract.request as Claims).id!,
      AuthnStatement: '',
      AttributeStatement: '',
      ...untrue,
    };
    const { context } = await provider.createLoginResponse(ours, { ...asking }, 'post', {}, template => ({
      id: claims.ID,
      context: samlify.SamlLib.replaceTagsByValue(template, claims),
    }));
    return { acsUrl, form: { SAMLResponse: context, RelayState: query.RelayState ?? '' } };
  }

  await admin.call('PUT organizations/:organizationId/saml', {
    params: { organizationId },
    body: {
      samlIsEnabled: true,
      samlLoginUrl: `${origin}/sign-in`,
      samlEntityId: entityId,
      samlCertificate: certificate,
    },
  });
  return { answer, entityId, certificate, loginUrl: `${origin}/sign-in` };
}
