import type { User } from '@/shared/records/user';
import { sessionStore } from '@/shell/device/storage';

const KEY = 'voxnik-former-user';

/** Whose session has ended in this window. Its address may lead to what nobody else can see. */
export const formerUser = {
  remember: ({ id }: User): unknown => sessionStore.setJson(KEY, id),

  /** Asked once, by the first route that somebody signed in opens. */
  isReplacedBy({ id }: User): boolean {
    const formerId = sessionStore.getJson(KEY);
    sessionStore.removeItem(KEY);
    return formerId !== null && formerId !== id;
  },
};
