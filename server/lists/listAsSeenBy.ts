import { pick } from 'es-toolkit';
import { listAddons } from '@/shared/constants/addons';
import type { List } from '@/shared/records/list';
import { type Asking, roleInList } from '../sharing/rights';

const { TASKS, THEMES, COLORFUL_ENTRIES, PUBLISH } = listAddons;
const publishedAddons: string[] = [TASKS.key, THEMES.key, COLORFUL_ENTRIES.key, PUBLISH.key];

/** Visitors of a published list get the settings by which it is drawn. The others hold secrets and people's names. */
export const listAsSeenBy = (c: Asking, list: List): List =>
  c.user && roleInList(c, c.user.id, list) ? list : { ...list, settings: pick(list.settings, publishedAddons) };
