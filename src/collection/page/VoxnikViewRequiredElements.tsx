/*
 * Lists the field types that a view still needs and, if the user has the rights, offers to create
 * them with one click. The click passes the missing types to createFields, which creates one
 * element for each in this list. Nothing is handed back to the page: success shows only when new
 * props arrive or the component is replaced.
 */
import { useRef, useState } from 'preact/hooks';
import { fieldIcons } from '@/ui/icons/fieldIcons';
import { labelOfCategory } from '@/lists/elements/labelOfCategory';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { t } from '@/localization/t';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { ElementCategoryName } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';

async function createFields(list: List, types: ElementCategoryName[]) {
  const elements = VoxnikStore().elements({ listId: list.id });
  const listElements = await elements.load();
  // Each creation is awaited before the next begins, so a rejection ends the loop. If the second
  // of two fails, the first field stays, as nothing here takes it back.
  for (const elementcategory of types.map(elementCategoryByName))
    await dispatchAndExplain(
      elements.create(ListElementGenerator.createListElementFor({ elementcategory, listElements })),
    );
}

/** Shown in place of a view while the list lacks fields of these types. The page replaces it as soon as they exist. */
export function VoxnikViewRequiredElements({ list, missing }: { list: List; missing: ElementCategoryName[] }) {
  const [isCreating, setCreating] = useState(false);
  // Keeps a second run from starting. The state changes only with the next render but the ref at
  // once, so a second click in between finds the promise and `??=` skips createFields.
  const creation = useRef<Promise<unknown>>(undefined);

  function create() {
    setCreating(true);
    creation.current ??= createFields(list, missing)
      .catch(reportDialogFailure)
      .finally(() => {
        // Runs after success and failure alike. If the ref stayed filled, a click after a failed
        // attempt would do nothing.
        creation.current = undefined;
        setCreating(false);
      });
  }

  const mayCreate = mayInList(list, 'updateListViews', 'createListElements');
  return (
    <VoxnikUiList class="voxnik-list-page__notice voxnik-panel">
      <VoxnikUiListRow
        kind="information"
        multiline
        title={t(mayCreate ? 'VIEW_REQUIRES_ELEMENTS' : 'VIEW_LACKS_ELEMENTS')}
      />
      {missing.map(name => (
        <VoxnikUiListRow key={name} icon={fieldIcons[name]} title={labelOfCategory({ name })} />
      ))}
      {mayCreate && (
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-add"
          title={t('CREATE_REQUIRED_ELEMENTS')}
          disabled={isCreating}
          right={isCreating && <Spinner />}
          onClick={create}
        />
      )}
    </VoxnikUiList>
  );
}
