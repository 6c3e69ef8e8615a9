import { isEqual } from 'es-toolkit';
import type { ClientRow } from './tables';

/** Apart from query and fragment. */
export function isSamePlace(one: string, other: string): boolean {
  const [place, otherPlace] = [one, other].map(
    address => URL.canParse(address) && new URL(address).href.split(/[?#]/)[0],
  );
  return !!place && place === otherPlace;
}

/**
 * The registered address, to which an app may add query keys. Nobody is asked about a first-party app, so it may not.
 */
export function mayReturnTo({ redirectUri, userId }: ClientRow, wanted: string): boolean {
  if (wanted.includes('#') || !isSamePlace(redirectUri, wanted)) return false;
  const [registered, given] = [new URL(redirectUri).searchParams, new URL(wanted).searchParams];
  if (userId === null && given.size !== registered.size) return false;
  return [...registered.keys()].every(key => isEqual(registered.getAll(key), given.getAll(key)));
}

export function withQuery(address: string, key: string, value: string | undefined): string {
  const url = new URL(address);
  if (value !== undefined) url.searchParams.set(key, value);
  return url.href;
}
