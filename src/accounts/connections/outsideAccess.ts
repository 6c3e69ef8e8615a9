import type { UserTokens } from '@/shared/records/user';
import { ApiRestClient } from '@/shell/services';

/** The way into another service. Only the server keeps it, and a page that has just started does not know it yet. */
export async function storedToken(name: keyof UserTokens): Promise<string | null> {
  const { tokens } = await ApiRestClient()('GET users/me');
  return tokens?.[name] || null;
}

const TIME_LIMIT = 20_000;

/** Another service's answer to this page. */
export async function readJson<Answer>(address: string, headers?: Record<string, string>): Promise<Answer> {
  const response = await fetch(address, { headers, signal: AbortSignal.timeout(TIME_LIMIT) });
  if (!response.ok) throw new Error(`The service answered with status ${response.status}.`);
  return response.json();
}

export const popupSize = { width: 650, height: 550 };
