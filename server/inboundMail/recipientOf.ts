import { type EmailField, emailFields, fieldTypesForMail, listAddons } from '@/shared/constants/addons';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { type UserRow, users } from '../accounts/users';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf } from '../core/secrets';
import { isRecord } from '../core/shapes';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { lists } from '../lists/tables';
import { mayInList, roleInList } from '../sharing/rights';

export interface Recipient {
  list: List;
  /** In whose name the entry is made. */
  author: UserRow;
  assignee?: UserRow;
  isFirst: boolean;
  /** Which field takes which part of a mail. */
  fields: Partial<Record<EmailField, Element>>;
}

function fieldsFor(c: Context, list: List, ids: unknown): Recipient['fields'] {
  const chosen = isRecord(ids) ? ids : {};
  const { elements } = schemaOf(c, list.id);
  const found = Object.values(emailFields).flatMap(part => {
    const field = elements.find(({ id }) => id === chosen[part]);
    return field && isOfType(field, ...fieldTypesForMail[part]) ? [[part, field] as const] : [];
  });
  return Object.fromEntries(found);
}

/**
 * What a mail to this address becomes, by the rights of this moment. Only who knows the list's secret is told what else
 * is wrong with an address.
 */
export function recipientOf(c: Context, address: string): Recipient {
  const [, local = '', domain = ''] = /^(.*)@(.*)$/.exec(address) ?? [];
  const parts = local.split('+');
  const [creator = '', assigneeName] = parts;
  const [listId = '', secret = ''] = parts.slice(-2);
  const isOurs = domain.toLowerCase() === c.settings.inboundMail?.domain;
  if (!isOurs || (parts.length !== 3 && parts.length !== 4) || !/^\d{1,15}$/.test(listId))
    throw new Refusal('EMAIL_ADDRESS_INVALID');

  const list = lists(c).find(Number(listId));
  const addon = list?.settings[listAddons.EMAILS.key];
  const isOpen =
    isRecord(addon) && typeof addon.hash === 'string' && hashOf(addon.hash) === hashOf(secret.toLowerCase());
  if (!list || !isOpen) throw new Refusal('EMAIL_HASH_MISMATCH');
  if (list.deprecated_at) throw new Refusal('EMAIL_LIST_NOT_FOUND');

  const person = (username: string) => {
    const user = users(c).first({ username });
    if (!user) throw new Refusal('EMAIL_USER_NOT_FOUND');
    return user;
  };
  const author = person(creator);
  const assignee = parts.length === 4 ? person(assigneeName!) : undefined;
  if (!mayInList(c, author.id, list, 'createListEntries') || (assignee && !roleInList(c, assignee.id, list)))
    throw new Refusal('EMAIL_USER_HAS_NO_ACCESS');

  const fields = fieldsFor(c, list, addon.elementIds);
  if (!Object.keys(fields).length) throw new Refusal('EMAIL_FIELDS_NOT_MATCHED');
  return { list, author, assignee, isFirst: addon.position !== 'bottom', fields };
}
