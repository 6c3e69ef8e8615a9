import { isPublicSubdomain } from '@/platform/url/hosts';
import { localStore } from '@/shell/device/storage';

const storageKey = 'jwt';
const cookieName = 'access_token';

/** The copies of the access token that outlive the data layer's store. */
export const storedTokens = {
  mirrored: () => localStore.getItem(storageKey),

  mirror(token: string | null): void {
    if (token) localStore.setItem(storageKey, token);
    else localStore.removeItem(storageKey);
  },

  /**
   * Set by the server. Where other programs get the cookie too, it holds no token but a secret with dots, which opens
   * files alone. Published lists have a port of their own, where the browser sends the apps' cookie too. There it is
   * ignored.
   */
  cookie: () =>
    isPublicSubdomain()
      ? null
      : (new RegExp(`(?:^|; )${cookieName}=([^;.]+)(?:;|$)`).exec(document.cookie)?.[1] ?? null),

  /** A copy that holds another token may be a newer session's, and stays. */
  forget(token: string): void {
    if (storedTokens.mirrored() === token) storedTokens.mirror(null);
    if (storedTokens.cookie() === token) document.cookie = `${cookieName}=; path=/; max-age=0`;
  },
};
