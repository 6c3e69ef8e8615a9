/*
 * Takes one account through the whole life of two-factor sign-in: switched on with a code made
 * from the copied secret, used once, switched off again. The steps build on each other, as the two
 * backup codes read from the dialog serve the later sign-in and the switching off.
 */
import { TOTP } from 'otpauth';
import { expect, test } from 'vitest';
import { testPassword } from '../server/testing/startTestServer';
import { openSignInMethods } from './testing/outsideSignIn';
import { startApp } from './testing/startApp';

test('two-factor is switched on, a backup code signs in once, and another switches it off', async () => {
  const { server, open } = await startApp();
  const person = await server.register('Ann');
  const ann = await open({ as: person, permissions: ['clipboard-read', 'clipboard-write'] });
  const { page, press, sees, named, address } = ann;
  const enterCode = (code: string) => ann.send({ 'Your two factor code...': code });
  async function signInAnew() {
    await page.goto('/logout');
    await ann.send({ 'Email or username': person.user.username, Password: testPassword });
  }

  await openSignInMethods(ann);
  await press(/^Two Factor Authentication/);
  await named('img', 'QR Code').waitFor();
  await press(/^If you can't use a barcode/);
  await sees('The secret has been copied to your clipboard.');
  const secret = await page.evaluate(() => navigator.clipboard.readText());
  // Five digits cannot match, since a code has six by default. The form stays open after the
  // refusal, so the right code can follow.
  await enterCode('12345');
  await sees('The two factor token was invalid.');
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  await enterCode(new TOTP({ secret }).generate());

  // The second click must not make the shown codes worthless.
  await named('button', 'Generate new backup codes').dblclick();
  await sees('each backup code may only be used once');
  const [first, second] = await ann.dialog.getByRole('listitem').allInnerTexts();
  await press('Done');
  await sees('Enabled');

  await signInAnew();
  await enterCode(first!);
  await address().toMatch(/^\/c\//);

  await openSignInMethods(ann);
  await press(/^Two Factor Authentication/);
  await press('Remove Add-On');
  // The first code was used up by the sign-in, so it is refused here and the second one is needed.
  await enterCode(first!);
  await sees('The two factor token was invalid.');
  await enterCode(second!);
  await sees('Disabled');
  await page.getByText('Remove Add-On').waitFor({ state: 'detached' });

  // No code is entered this time: the password alone has to lead to a list.
  await signInAnew();
  await address().toMatch(/^\/c\//);
});
