import { type EmailField, emailFields, fieldTypesForMail, listAddons } from '@/shared/constants/addons';
import type { App } from '@/shared/constants/apps';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';

export interface EmailSettings {
  /** The secret in the list's address. */
  hash: string;
  /** Where new entries go. */
  position: 'top' | 'bottom';
  /** By parts of a mail, the ids of the fields that take them. Null for a part that was cleared on purpose. */
  elementIds: Partial<Record<EmailField, number | null>>;
}

export const emailAddon = listAddons.EMAILS;

/** 26 digits of 5 random bits each: whoever knows them can make entries. */
export const newEmailHash = (): string =>
  [...crypto.getRandomValues(new Uint8Array(26))].map(byte => (byte % 32).toString(32)).join('');

const canTake = (part: EmailField) => (field: Element) =>
  (fieldTypesForMail[part] as readonly unknown[]).includes(elementCategoryOf(field)?.name);

/** The fields for a part: of a type that can take it, and not chosen for another. */
export const getPossibleElementsForEmailField = (
  part: EmailField,
  fields: readonly Element[],
  elementIds: EmailSettings['elementIds'],
): Element[] => {
  const taken = Object.entries(elementIds).flatMap(([other, id]) => (other === part ? [] : [id]));
  return fields.filter(field => canTake(part)(field) && !taken.includes(field.id));
};

const { SUBJECT, BODY, ATTACHMENTS, ASSIGN_TO } = emailFields;

/** Sender and date have no default field. For each other part, lists of the app's own kind have a tagged field. */
export function withDefaultFields(
  elementIds: EmailSettings['elementIds'],
  fields: readonly Element[],
  { type, interfaces }: App,
): EmailSettings['elementIds'] {
  const filled = { ...elementIds };
  for (const part of [SUBJECT, BODY, ATTACHMENTS, ASSIGN_TO] as const) {
    if (part in elementIds) continue;
    const wanted = interfaces?.emailToList?.[part];
    const field = wanted
      ? fields.find(({ resourceTags }) => resourceTags.some(({ appType, tag }) => appType === type && tag === wanted))
      : fields.find(each => canTake(part)(each) && each.isPrimary === (part === SUBJECT));
    if (field) filled[part] = field.id;
  }
  return filled;
}
