import { createEntry } from '@/shared/entries/createEntry';
import { type EntryValues, type ValueTypes, valueKey } from '@/shared/records/entry';
import { limitOfField, textLimits } from '@/shared/text/textLimits';
import { newUuid } from '@/shared/uuid';
import type { UserChange } from '../core/change';
import { isoTime } from '../core/Clock';
import { editEntries } from '../entries/editEntries';
import { isOfType } from '../fields/schemaOf';
import { files } from '../files/files';
import type { Received } from '../files/receiveUploads';
import type { Mail } from '../mail/parseMail';
import type { Recipient } from './recipientOf';

/** Makes the entry. A mail without a subject is named by its first words. */
export function entryFromMail(c: UserChange, mail: Mail, attachments: Received[], recipient: Recipient): void {
  const { list, assignee, isFirst, fields } = recipient;
  const { subject, body, sender, date, assignTo } = fields;
  const values: EntryValues = {};
  const put = (field: { uuid: string } | undefined, given: Partial<ValueTypes>) => {
    if (field) for (const [name, value] of Object.entries(given)) values[valueKey(field, name as 'text')] = value;
  };

  const text = mail.text?.trim().slice(0, textLimits.note) ?? '';
  const title = (mail.subject?.trim() || text.split('\n', 1)[0]!).replaceAll(/\s+/g, ' ');
  put(subject, { text: title.slice(0, textLimits.text) });
  put(body, { text: text.slice(0, limitOfField(body)) });
  const from = (mail.from?.value[0]?.address ?? '').slice(0, textLimits.name);
  put(sender, sender && isOfType(sender, 'Link') ? { link: from && `mailto:${from}` } : { text: from });
  const sentAt = mail.date?.getTime() || c.clock.now();
  put(date, { date: isoTime(sentAt), hasTime: true });
  if (assignee) put(assignTo, { persons: [assignee.id] });
  const place = { listId: list.id, elementId: fields.attachments?.id, uploaderId: c.user.id };
  if (fields.attachments && attachments.length)
    put(fields.attachments, { files: attachments.map(file => files(c).insert({ ...file, ...place }).id) });

  const sortOrder = isFirst ? 'lowest' : 'highest';
  editEntries(c, list.id, edit => createEntry(edit, { ...values, uuid: newUuid(), sortOrder }));
}
