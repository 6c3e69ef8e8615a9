import { pick } from 'es-toolkit';
import { listAddons } from '@/shared/constants/addons';
import { roleGrants } from '@/shared/constants/roles';
import type { List } from '@/shared/records/list';
import type { Context } from '../core/Context';
import { isRecord } from '../core/shapes';
import { roleInList } from '../sharing/rights';

const { TASKS, THEMES, COLORFUL_ENTRIES, PUBLISH, EMAILS } = listAddons;
const publishedAddons: string[] = [TASKS.key, THEMES.key, COLORFUL_ENTRIES.key, PUBLISH.key];

/**
 * A list as it is sent to somebody (null: a guest). Visitors of a published list get the settings by which it is drawn;
 * the others hold secrets and people's names. A mail to the list makes entries, so its secret is for those who may.
 */
export function listAsSeenBy(c: Context, readerId: number | null | undefined, list: List): List {
  const role = readerId ? roleInList(c, readerId, list) : undefined;
  if (!role) return { ...list, settings: pick(list.settings, publishedAddons) };
  const mail = list.settings[EMAILS.key];
  if (!isRecord(mail) || roleGrants(role, 'createListEntries')) return list;
  const { hash: _, ...others } = mail;
  return { ...list, settings: { ...list.settings, [EMAILS.key]: others } };
}
