/*
 * Offers the fields of the allowed types, the list's own ones before the static ones, and resolves
 * with the one picked. Clicking a row submits it at once, while submitting the dialog in another
 * way gives the field that was already selected. Creating a field takes a longer path, through the
 * caller's function or the field dialog, but ends in the same `submitWith`.
 */
import { partition } from 'es-toolkit';
import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element, ElementCategory } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { ElementSettingsDialog } from './fieldDialogs';

interface Params {
  list: List;
  elements: readonly Element[];
  /** The types of field that can be chosen. A new field gets the first of them. */
  validElementcategories: readonly ElementCategory[];
  /**
   * A uuid that is not among the allowed fields counts as no selection.
   */
  selectedElementUUID?: string | null;
  /**
   * Takes precedence over `dialogTitle`.
   */
  dialogTitleTranslateId?: TextKey;
  dialogTitle?: string;
  /**
   * Takes precedence over `createElementText`. With neither, the general text for creating is
   * used.
   */
  createElementTranslateId?: TextKey;
  createElementText?: string;
  /**
   * Only an explicit false hides the row. Left out, it appears for everyone with the right to
   * create fields.
   */
  showCreateElementOption?: boolean;
  /** Creates the field without opening the field dialog. */
  createElement?(): Promise<Element>;
  /** Also offers to choose no field. */
  nullable?: boolean;
  nullableTranslateId?: TextKey;
}

function Choices({ dialog, ...params }: Params & { dialog: DialogHandle<Element | null> }) {
  const { list, elements, validElementcategories: valid, createElementTranslateId, createElementText } = params;
  const allowed = elements.filter(field => valid.some(({ id }) => id === field.elementcategory));
  const [statics, own] = partition(allowed, field => !!elementCategoryOf(field)?.isStatic);
  // Taken from `allowed` itself, so `choice` can compare by identity. If nothing is found, null
  // matches the row for no field, which then appears checked.
  const selected = allowed.find(({ uuid }) => uuid === params.selectedElementUUID) ?? null;
  const isCreating = useRef(false);
  dialog.onSubmit(() => selected);

  // Passing `elements` on spares the field dialog its own loading. The same types are selectable
  // there, so the new field fits this choice too.
  const openFieldDialog = () =>
    ElementSettingsDialog({
      list,
      modus: 'add',
      elements,
      selectableElementcategories: valid,
      initialElementcategoryName: valid[0]?.name,
    }).open();

  // Ignores further clicks while a field is being created, which would otherwise create a second
  // one. The flag is a ref because it must hold at once, without waiting for a render. It is
  // cleared after success and failure alike, so a failed attempt can be repeated.
  function create() {
    if (isCreating.current) return;
    isCreating.current = true;
    void (params.createElement ?? openFieldDialog)()
      .then(dialog.submitWith, reportDialogFailure)
      .finally(() => (isCreating.current = false));
  }

  const choice = (field: Element | null) => ({
    checked: field === selected,
    onClick: () => void dialog.submitWith(field),
  });
  // Gives false for an empty group, so no empty section is drawn.
  const section = (fields: Element[]) =>
    fields.length > 0 && (
      <VoxnikUiListSection>
        {fields.map(field => (
          <VoxnikUiListRow
            key={field.uuid}
            icon={getIconClassNamesForListElement(field)}
            title={field.name}
            {...choice(field)}
          />
        ))}
      </VoxnikUiListSection>
    );

  return (
    <DialogContent>
      <VoxnikUiList arrowNavigation>
        {params.nullable && (
          <VoxnikUiListSection>
            <VoxnikUiListRow title={t(params.nullableTranslateId ?? 'NO_SELECTION')} {...choice(null)} />
          </VoxnikUiListSection>
        )}
        {section(own)}
        {section(statics)}
        {params.showCreateElementOption !== false && mayInList(list, 'createListElements') && (
          <VoxnikUiListSection>
            <VoxnikUiListRow
              kind="action"
              icon="vx vx-add"
              title={
                createElementTranslateId ? t(createElementTranslateId) : (createElementText ?? t('BUTTONS.CREATE'))
              }
              onClick={create}
            />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Lets the person choose or create the field that a view works with. Resolves with null if they choose none. */
export const SelectOrCreateElementDialog = (params: Params) =>
  createDialog<Element | null>({
    title: params.dialogTitleTranslateId ? t(params.dialogTitleTranslateId) : params.dialogTitle,
    body: ({ dialog }) => <Choices {...params} dialog={dialog} />,
  });
