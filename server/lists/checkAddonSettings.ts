import { isEqual } from 'es-toolkit';
import { emailFields, listAddons } from '@/shared/constants/addons';
import type { List } from '@/shared/records/list';
import type { ParameterSchema } from '@/shared/validateParameters';
import { Refusal } from '../core/Refusal';
import { integer, isRecord, nullable, oneOf, optional, uuid } from '../core/shapes';
import { checked } from '../http/readInput';

const fieldId = nullable(integer);

const isFieldMap = (value: unknown) =>
  isRecord(value) &&
  Object.entries(value).every(
    ([field, id]) => Object.values<string>(emailFields).includes(field) && (id == null || Number.isSafeInteger(id)),
  );

/** Whoever knows a feed's or an address's hash gets in, so it must be too long to guess. */
const shapes: Record<string, ParameterSchema> = {
  [listAddons.ICAL_LINK.key]: {
    hash: uuid,
    summaryElementId: fieldId,
    dateElementId: fieldId,
    descriptionElementId: fieldId,
  },
  [listAddons.EMAILS.key]: {
    hash: { type: 'string', customCheck: (hash: string) => /^[\da-v]{16,64}$/.test(hash) },
    position: optional(oneOf(['top', 'bottom'])),
    elementIds: optional({ type: 'object', customCheck: isFieldMap }),
  },
  [listAddons.COLORFUL_ENTRIES.key]: { categoriesElementUuid: nullable(uuid) },
};

/** Refuses an add-on's new record that its feature could not trust. */
export function checkAddonSettings(held: List['settings'], settings: List['settings'] | undefined): void {
  for (const [key, shape] of Object.entries(shapes)) {
    const record = settings?.[key];
    if (record == null || isEqual(record, held[key])) continue;
    if (!isRecord(record)) throw new Refusal('BAD_REQUEST', `The settings of "${key}" must be a record.`);
    checked(record, shape);
  }
}
