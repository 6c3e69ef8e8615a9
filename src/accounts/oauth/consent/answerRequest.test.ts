import { afterEach, expect, test, vi } from 'vitest';
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import type { OAuthClient } from '@/shared/records/access';
import { VoxnikStore } from '@/shell/services';
import { answerWithoutAsking, deny, type PendingRequest } from './answerRequest';

const back = 'https://app.example/back?state=a%26b';

type Case = Partial<PendingRequest> & { isFirstParty?: boolean; serverFails?: boolean };

function setUp({ isFirstParty = false, serverFails, ...rest }: Case) {
  const wentTo: string[] = [];
  vi.stubGlobal('location', { replace: (address: string) => wentTo.push(address) });
  const answer = async () => (serverFails ? Promise.reject(new Error('down')) : { redirectUri: `${back}&code=1` });
  VoxnikStore.provide(
    () => ({ authorizeOAuthRequest: answer, disconnectOAuthClientAccess: answer }) as unknown as Voxnik,
  );
  const client = { id: 1, isFirstParty } as OAuthClient;
  return {
    wentTo,
    request: { requestKey: 'key', client, prompt: null, hasExistingToken: false, redirectUri: back, ...rest },
  };
}

afterEach(() => void vi.unstubAllGlobals());

test.each<[Case, string | null]>([
  [{}, null],
  [{ hasExistingToken: true }, null],
  [{ isFirstParty: true }, 'code=1'],
  [{ isFirstParty: true, serverFails: true }, 'error=server_error'],
  [{ prompt: 'none' }, 'error=access_denied'],
  [{ prompt: 'none', hasExistingToken: true }, 'code=1'],
])('without asking, %o is answered with %s', async (given, query) => {
  const { request, wentTo } = setUp(given);
  expect([await answerWithoutAsking(request), ...wentTo]).toEqual(query ? [true, `${back}&${query}`] : [false]);
});

test.each<Case>([{ redirectUri: 'javascript:alert(1)//' }, { hasExistingToken: true, serverFails: true }])(
  'a denial fails and stays on the page with %o',
  async given => {
    const { request, wentTo } = setUp(given);
    await expect(deny(request)).rejects.toThrow();
    expect(wentTo).toEqual([]);
  },
);
