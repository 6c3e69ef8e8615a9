/** Who a provider says somebody is. */
export interface Identity {
  issuer: string;
  subject: string;
  name?: string;
  address?: string;
  /** The provider has checked that the address is this person's, and can be trusted to have done so. */
  isVouched: boolean;
}

export interface Visit {
  /** Where the provider sends the browser afterwards. */
  callbackUrl: string;
  /** Comes back with the browser. */
  state: string;
}

/** What a provider needs again when the browser is back. Nobody else gets to read it. */
export type Kept = Record<string, string>;

/** One outside provider, as far as a sign-in needs it. Both steps throw when anything is amiss. */
export interface Provider {
  begin(visit: Visit): Promise<{ address: string; kept: Kept }>;
  /** `answer` is the query with which the browser came back. */
  finish(visit: Visit, answer: URLSearchParams, kept: Kept): Promise<Identity>;
}

export const secondsToAnswer = 10;

export const textOf = (value: unknown) => (typeof value === 'string' && value.trim()) || undefined;

/** For the providers that answer a question about their member with an `id` and an `email`, and vouch for nothing. */
export async function identityFrom(response: Response, issuer: string, nameKey: string): Promise<Identity> {
  const member = response.ok ? ((await response.json()) as Record<string, unknown>) : {};
  const subject = textOf(member.id);
  if (!subject) throw new Error(`The provider did not say who this is (status ${response.status}).`);
  return { issuer, subject, name: textOf(member[nameKey]), address: textOf(member.email), isVouched: false };
}
