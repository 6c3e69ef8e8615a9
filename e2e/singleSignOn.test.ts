/*
 * Takes one organization from passwords to single sign-on, then brings people in through the
 * identity provider on three more devices. The devices share one server, so the order matters:
 * single sign-on has to be on before passwords can go off, and provisioning is turned on before
 * the person whom nobody hired comes in.
 */
import { expect, test } from 'vitest';
import { found, hire } from '../server/organizations/testing/found';
import { useIdentityProvider } from '../server/organizations/testing/useIdentityProvider';
import { startApp } from './testing/startApp';

test('an administrator turns passwords off, and colleagues come in through the identity provider', async () => {
  const { server, open } = await startApp({ serviceWorkers: 'block' });
  const ann = await server.register('Ann');
  const params = found(server, ann);
  const bob = await hire(server, ann, params, 'Bob');
  const people = [bob.email, 'cy@firm.example'];
  const provider = await useIdentityProvider(server, ann, params, { people });
  // Only the switch goes off. The rest of the configuration stays, as the administrator fills in
  // no more than the issuer below.
  await ann.call('PUT organizations/:organizationId/saml', { params, body: { samlIsEnabled: false } });

  const admin = await open({ as: ann, path: '/organization' });
  const { page, field, named, press, sees } = admin;
  const toggle = (name: string) => named('switch', name).click();
  const isOn = (name: string) => expect.poll(() => named('switch', name).isChecked());
  await press('Authentication');
  // Refused, because single sign-on is still off and no way to sign in would be left. The same
  // switch gives way further down.
  await toggle('Users can login using their password');
  await sees('Your members need at least one way to sign in.');
  await press('Single sign-on is disabled');
  await field('Identity Provider Issuer').fill('');
  await toggle('Enabled');
  await sees('Cannot be empty');
  await field('Identity Provider Issuer').fill(provider.entityId);
  await page.keyboard.press('Control+Enter');
  await toggle('Enabled');
  await sees('Single sign-on is enabled. This means you can not change the current configuration.');
  await sees(`${server.settings.publicUrl}/api/v1/organizations/${params.organizationId}/saml/metadata`);
  await page.getByRole('button', { name: 'Authentication' }).first().click();
  await toggle('Users can login using their password');
  await isOn('Users can login using their password').toBe(false);
  await press('Provisioning');
  await toggle('Automatically provision users that login through single sign-on (SSO)');
  await isOn('Automatically provision users that login through single sign-on (SSO)').toBe(true);

  const guest = await open({ path: '/login' });
  // With passwords off, a name and a password are answered with single sign-on.
  await guest.send({ 'Email or username': bob.email, Password: 'blue6pears' });
  await guest.answer('Single Sign-On (SSO)');
  await guest.named('link', bob.email).click();
  await guest.address().toMatch(/^\/c\//);

  // The state asked for in the address has to survive the trip to the provider, hence the check
  // for /today at the end.
  const colleague = await open({ path: '/login?nextState=userToday' });
  await colleague.named('link', 'Single Sign-On (SSO)').click();
  // A lone space counts as empty.
  await colleague.send({ 'Email or username': ' ' });
  await colleague.sees('Email / Username is required');
  await colleague.send({ 'Email or username': bob.email });
  await colleague.named('link', bob.email).click();
  await colleague.address().toMatch(/^\/today/);

  // Starts at the organization's own sign-in address, without the login form.
  const newcomer = await open({ path: `/api/v1/auth/saml/organizations/${params.organizationId}` });
  await newcomer.named('link', 'cy@firm.example').click();
  await newcomer.sees('Welcome, cy!');
});
