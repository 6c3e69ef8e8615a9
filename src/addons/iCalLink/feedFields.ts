import type { App } from '@/shared/constants/apps';
import { elementCategoryByName, elementCategoryOf } from '@/shared/constants/elementCategories';
import { findByTag } from '@/shared/entries/getTaskData';
import type { Element } from '@/shared/records/element';

/** What of an entry the calendar shows. The fields are stored by their ids. */
export const feedParts = [
  {
    key: 'summaryElementId',
    part: 'summary',
    name: 'LIST_ADD_ONS.ICAL_LINK.SUMMARY',
    type: 'Textfield',
    required: true,
  },
  { key: 'dateElementId', part: 'date', name: 'ELEMENTCATEGORIES.DATE', type: 'Date', required: true },
  {
    key: 'descriptionElementId',
    part: 'description',
    name: 'ELEMENT_SETTINGS.DESCRIPTION',
    type: 'Textfield',
    required: false,
  },
] as const;

export type FeedPart = (typeof feedParts)[number];
export type FeedFields = Partial<Record<FeedPart['key'], number | null>>;
export type FeedField = Pick<Element, 'id' | 'name' | 'elementcategory'>;

export const fieldsForPart = ({ type }: FeedPart, fields: readonly Element[]) =>
  fields.filter(field => elementCategoryOf(field)?.name === type);

/**
 * The field for a part of the events. An app that makes its lists itself finds it by its tag. Elsewhere it is the stored
 * one, also when that was deleted, and in a new feed the first that fits.
 */
export function feedFieldOf(
  part: FeedPart,
  {
    fields,
    stored,
    app,
    unknown,
  }: { fields: readonly Element[]; stored: FeedFields | null; app: App; unknown: string },
): FeedField | undefined {
  const candidates = fieldsForPart(part, fields);
  if (app.interfaces?.iCal) return findByTag(candidates, app.type, app.interfaces.iCal[part.part]);
  if (!stored) return part.required ? candidates[0] : undefined;
  const id = stored[part.key];
  if (id == null) return undefined;
  const deleted = { id, name: unknown, elementcategory: elementCategoryByName(part.type).id };
  return candidates.find(field => field.id === id) ?? deleted;
}
