import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { createDesktopService } from '@/platform/desktop/createDesktopService';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { Scope } from '@/shell/Scope';
import * as services from '@/shell/services';
import { LoginController } from '../login/LoginController';
import { signInAttempt } from './signInAttempt';
import { ThirdPartyAuthenticationService } from './ThirdPartyAuthenticationService';

const { authenticate, providers } = ThirdPartyAuthenticationService;
const wish = { provider: providers.GOOGLE, isLogin: true, nextState: 'msTeams.loginEnd' };

let opened: string[];
const setLastState = vi.fn();
const nonceOf = (address: string | undefined) => new URL(address!).searchParams.get('nonce')!;

beforeEach(() => {
  opened = [];
  vi.stubGlobal('location', { assign: (address: string) => opened.push(address) });
  onTestFinished(() => void vi.unstubAllGlobals());
  const history = { getLastState: () => 'list', getLastStateParams: () => ({ listShortId: 'a' }), setLastState };
  services.VoxnikHistoryService.provide(() => history as never);
  services.VoxnikStore.provide(() => ({ isOnline: () => true }) as never);
});

test('the page leaves with its return address, and knows the nonce of its newest attempt once', async () => {
  await authenticate(wish);
  await authenticate(wish);
  const [older, nonce] = opened.map(nonceOf);
  expect(opened[1]).toBe(
    `http://localhost/api/v1/auth/google?redirectUrl=http%3A%2F%2Flocalhost%2Flogin%3FnextState%3DmsTeams.loginEnd&language=en&nonce=${nonce}`,
  );
  expect([undefined, '', older, nonce, nonce].map(each => !!signInAttempt.finish(each))).toEqual([
    false,
    false,
    false,
    true,
    false,
  ]);
  expect(setLastState).toHaveBeenCalledExactlyOnceWith('list', { listShortId: 'a' });
});

test.each([
  ['agrees', true, [{ samlUrl: 'https://example.com/saml' }], ['https://example.com/saml']],
  ['declines', false, [{ samlUrl: 'https://example.com/saml' }], []],
  ['has no such page', true, [], []],
  ['is offered a script', true, [{ samlUrl: 'javascript:alert(1)' }], []],
])('somebody who must use single sign-on and %s', async (_, agrees, pages, expected) => {
  services.AuthenticationService.provide(
    () => ({ login: () => Promise.reject(VoxnikErrorCodes.SAML_LOGIN_REQUIRED) }) as never,
  );
  services.VoxnikConfirmService.provide(
    () => ({ confirm: () => (agrees ? Promise.resolve() : Promise.reject()) }) as never,
  );
  services.ApiRestClient.provide(() => (async () => pages) as never);
  const login = LoginController(new Scope(), { askForCode() {} });
  await login.submit({ username: 'ann', password: 'secret' });
  expect([opened.map(address => address.split('?')[0]), login.problems$.getValue()]).toEqual([expected, {}]);
});

test("the desktop shell opens the system's browser, which returns to the shell's own server", async () => {
  const openUrl = vi.fn();
  const voxnikDesktopShell = { startOAuthServer: async () => 'http://127.0.0.1:5000/', openUrl };
  services.VoxnikDesktopService.provide(() => createDesktopService({ voxnikDesktopShell }, () => 'Done'));
  await authenticate(wish);
  const [address] = openUrl.mock.lastCall!;
  expect(new URL(address).searchParams.get('redirectUrl')).toBe('http://127.0.0.1:5000/?nextState=msTeams.loginEnd');
  expect([opened, !!signInAttempt.finish(nonceOf(address))]).toEqual([[], true]);
});
