import type { User } from '@/shared/records/user';
import { sessionStore } from '@/shell/device/storage';

const KEY = 'voxnik-former-user';

/** Read when the page begins: whoever signs in drops what the window has stored for anybody else. */
let formerId = sessionStore.getJson(KEY);

/** Whose session has ended in this window. Its address may lead to what nobody else can see. */
export const formerUser = {
  remember: ({ id }: User): unknown => sessionStore.setJson(KEY, id),

  /** True at most for the first route that somebody signed in opens. */
  isReplacedBy({ id }: User): boolean {
    if (formerId === null) return false;
    const isReplaced = formerId !== id;
    formerId = null;
    sessionStore.removeItem(KEY);
    return isReplaced;
  },
};
