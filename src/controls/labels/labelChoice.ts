import { categoryColors } from '@/shared/constants/categoryColors';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Category, Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';

export type Label = Pick<Category, 'uuid' | 'name' | 'colorHex'>;

/**
 * What an edit of labels contains. It has no copy of the field's labels, so those that others add meanwhile are offered
 * too, and are not lost when this is saved.
 */
export interface LabelChoice {
  /** Uuids, in the order in which they were chosen. */
  chosen: string[];
  /** New labels. They have no ids before they are saved. */
  created: Label[];
  /** The text in the input for a new label. */
  newName: string;
}

export function labelsOf(entry: Entry, field: Element): Category[] {
  const all = liveLabels(field);
  return (valueOf(entry, field, 'categories') ?? []).flatMap(id => all.find(label => label.id === id) ?? []);
}

export const storedChoice = (entry: Entry, field: Element): LabelChoice => ({
  chosen: labelsOf(entry, field).map(label => label.uuid),
  created: [],
  newName: '',
});

export const unsavedLabels = ({ created }: LabelChoice, field: Element): Label[] =>
  created.filter(({ uuid }) => !field.elementData.predefinedCategories?.some(label => label.uuid === uuid));

export const offeredLabels = (choice: LabelChoice, field: Element): Label[] => [
  ...liveLabels(field),
  ...unsavedLabels(choice, field),
];

export function withToggled(choice: LabelChoice, field: Element, uuid: string): LabelChoice {
  const others = field.elementData.multiple === false ? [] : choice.chosen.filter(each => each !== uuid);
  return { ...choice, chosen: choice.chosen.includes(uuid) ? others : [...others, uuid] };
}

/** Makes a label of the typed name, if there is one, and chooses it. */
export function withNewLabel(choice: LabelChoice, field: Element): LabelChoice {
  const name = choice.newName.trim();
  if (!name) return choice;
  const count = (field.elementData.predefinedCategories?.length ?? 0) + unsavedLabels(choice, field).length;
  const label = { uuid: newUuid(), name, colorHex: categoryColors[count % categoryColors.length]!.colorHex };
  return withToggled({ ...choice, created: [...choice.created, label], newName: '' }, field, label.uuid);
}
