import { stringifyQuery } from './stringifyQuery';

export interface SignInStart {
  /** Where the server begins the sign-in; without a query. */
  url: string;
  query?: Record<string, string>;
  nextState?: string | null;
}

/** `returnAddress` is where the server sends the browser at the end. */
export function signInStartUrl({ url, query, nextState }: SignInStart, returnAddress: string): string {
  const { redirectUrl: _, ...others } = query ?? {};
  const redirectUrl = returnAddress + stringifyQuery(nextState ? { nextState } : {});
  return url + stringifyQuery({ redirectUrl, ...others });
}
