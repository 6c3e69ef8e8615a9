import type { Page } from 'playwright-core';
import type { Screen } from './screenOf';

/** Comes back to the sign-in page with a token, as if this window had just been away at an outside provider. */
export async function returnWithToken(page: Page, token: string, query: Record<string, string> = {}) {
  const nonce = crypto.randomUUID();
  await page.evaluate(
    stored => sessionStorage.setItem('voxnik-sign-in-attempt', stored),
    JSON.stringify({ nonce, secret: nonce }),
  );
  await page.goto(`/login?${new URLSearchParams({ ...query, token, nonce })}`);
}

export async function openSignInMethods({ page, press }: Screen) {
  await page.goto('/profile');
  await press('Authentication');
}
