import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

type Shown = Pick<Element, 'id' | 'name' | 'elementcategory'>;

interface Props<Field> {
  title: string;
  /** Those to choose from. */
  options: readonly Field[];
  field: Field | null | undefined;
  onChange(field: Field | null): void;
  nullable?: boolean;
  isDisabled?(field: Field): boolean;
}

/** A row of settings that names one of a list's fields, and offers the others in a dropdown. */
export function FieldChoiceRow<Field extends Shown>({ title, options, field, ...props }: Props<Field>) {
  const { onChange, nullable, isDisabled } = props;
  const open = () =>
    VoxnikUiSelectDialog<Field>({
      title,
      options,
      key: 'id',
      displayKey: 'name',
      getIconClassNamesForOption: getIconClassNamesForListElement,
      isOptionDisabled: isDisabled,
      initialOption: field,
      nullable,
    });
  return (
    <DialogToggle mode="dropdown" preferredDropdownPositionX="left" open={open} onResult={onChange}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          title={title}
          right={
            <span voxnik-ui-dialog-toggle-anchor="">
              {field && <Icon name={getIconClassNamesForListElement(field)} />} {field?.name ?? t('NO_SELECTION')}
            </span>
          }
          disclosure
        />
      )}
    </DialogToggle>
  );
}
