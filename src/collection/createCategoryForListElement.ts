import { t } from '@/localization/t';
import { categoryColors } from '@/shared/constants/categoryColors';
import type { Category, Element } from '@/shared/records/element';
import { newUuid } from '@/shared/uuid';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

/** Appends a label in the next colour to a Categories field, and gives it as it was saved. */
export async function createCategoryForListElement({
  listElement,
  name = t('KANBAN_VIEW.CHANGE_POSITION_CONTROL.CATEGORY'),
}: {
  listElement: Element;
  name?: string;
}): Promise<Category | undefined> {
  const voxnik = VoxnikStore();
  const existing = listElement.elementData.predefinedCategories ?? [];
  const { colorHex } = categoryColors[existing.length % categoryColors.length]!;
  const category = { uuid: newUuid(), name, deprecated_at: null, colorHex };

  const elementData = { predefinedCategories: [...existing, category] };
  const saved = await dispatchAndExplain(
    voxnik
      .element({ listId: listElement.listId, uuid: listElement.uuid })
      .update({ elementData }, { from: listElement }),
  );
  return saved.elementData.predefinedCategories?.find(({ uuid }) => uuid === category.uuid);
}
