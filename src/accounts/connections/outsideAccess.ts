import type { UserTokens } from '@/shared/records/user';
import { ApiRestClient } from '@/shell/services';

/** The token for another service. Only the server stores it, so a page that has just started has to ask for it. */
export async function storedToken(name: keyof UserTokens): Promise<string | null> {
  const { tokens } = await ApiRestClient()('GET users/me');
  return tokens?.[name] || null;
}

const TIME_LIMIT = 20_000;

export async function readJson<Answer>(address: string, headers?: Record<string, string>): Promise<Answer> {
  const response = await fetch(address, { headers, signal: AbortSignal.timeout(TIME_LIMIT) });
  if (!response.ok) throw new Error(`The service answered with status ${response.status}.`);
  return response.json();
}

export const popupSize = { width: 650, height: 550 };
