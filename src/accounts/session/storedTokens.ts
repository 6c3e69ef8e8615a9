import { isPublicSubdomain } from '@/platform/url/hosts';
import { isSharedHost } from '@/shared/constants/sites';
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
   * Set by the server, or by another program where one answers at the same name: it could sign people in to an account of
   * its own, and read what they write there. So there the cookie is ignored, and in published lists, which have no user.
   */
  cookie: () =>
    isPublicSubdomain() || isSharedHost(location.host)
      ? null
      : (new RegExp(`(?:^|; )${cookieName}=([^;]+)`).exec(document.cookie)?.[1] ?? null),

  /** A copy that holds another token may be a newer session's, and stays. */
  forget(token: string): void {
    if (storedTokens.mirrored() === token) storedTokens.mirror(null);
    if (storedTokens.cookie() === token) document.cookie = `${cookieName}=; path=/; max-age=0`;
  },
};
