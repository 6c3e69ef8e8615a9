import { isEqual } from 'es-toolkit';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Element } from '@/shared/records/element';
import { valueKey, valueOf } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { ValueProps } from '../FieldType';
import { saveValues } from '../values/saveValues';
import { unsavedLabels, type LabelChoice } from './labelChoice';

async function withCreatedLabels(field: Element, choice: LabelChoice): Promise<Element> {
  const created = unsavedLabels(choice, field);
  if (created.length === 0) return field;
  requireConnection();
  const elementData = { predefinedCategories: [...(field.elementData.predefinedCategories ?? []), ...created] };
  return (await dispatchAndExplain(VoxnikStore().element(field).update({ elementData }, { from: field }))) ?? field;
}

/**
 * Saves new labels in the field first, since the entry needs their ids. Of the entry's labels, only the difference
 * between `from` and `choice` is saved.
 */
export async function saveLabelChoice(
  { listEntry, listElement }: Pick<ValueProps, 'listEntry' | 'listElement'>,
  choice: LabelChoice,
  from: LabelChoice,
): Promise<void> {
  const labels = liveLabels(await withCreatedLabels(listElement, choice));
  if (isEqual(choice.chosen, from.chosen)) return;
  const idsOf = ({ chosen }: LabelChoice) => chosen.flatMap(uuid => labels.find(each => each.uuid === uuid)?.id ?? []);
  const key = valueKey(listElement, 'categories');
  const held = valueOf(listEntry, listElement, 'categories') ?? [];
  const gone = held.filter(id => !labels.some(label => label.id === id));
  // If the field allows only one label, the new one also replaces one that somebody else has chosen meanwhile.
  const before = listElement.elementData.multiple === false ? held : [...idsOf(from), ...gone];
  await saveValues({ listEntry, listElement }, { [key]: idsOf(choice) }, { ...listEntry, [key]: before });
}
