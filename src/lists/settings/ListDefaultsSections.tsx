import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { ListChanges } from '@/shared/requests/listRequests';
import { AvailableViewModi } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { SavedInput } from '../SavedInput';
import { MAX_LENGTH_MEDIUM } from '../textLimits';
import './ListDefaultsSections.css';

interface Props {
  list: List;
  update(changes: ListChanges): Promise<unknown>;
}

export const ItemNameSection = ({ list, update }: Props) => (
  <VoxnikUiListSection
    header={t('LIST_SETTINGS_DIALOG.ITEM_NAME.HEADING_SINGLE')}
    footer={t('LIST_SETTINGS_DIALOG.ITEM_NAME.DESCRIPTION')}
  >
    <div class="voxnik-list-item-names">
      <div>
        <SavedInput
          label={t('LIST_SETTINGS_DIALOG.ITEM_NAME.HEADING_SINGLE')}
          placeholder={t('LIST_SETTINGS_DIALOG.ITEM_NAME.PLACEHOLDER_SINGLE')}
          value={list.itemName ?? ''}
          maxLength={MAX_LENGTH_MEDIUM}
          onSave={itemName => update({ itemName })}
        />
      </div>
      <div>
        <SavedInput
          label={t('LIST_SETTINGS_DIALOG.ITEM_NAME.HEADING_MULTIPLE')}
          placeholder={t('LIST_SETTINGS_DIALOG.ITEM_NAME.PLACEHOLDER_MULTIPLE')}
          value={list.itemNamePlural ?? ''}
          maxLength={MAX_LENGTH_MEDIUM}
          onSave={itemNamePlural => update({ itemNamePlural })}
        />
      </div>
    </div>
  </VoxnikUiListSection>
);

export function DefaultViewSection({ list, update }: Props) {
  const title = t('LIST_SETTINGS_DIALOG.DEFAULT_VIEW.HEADING');
  const options = AvailableViewModi()();
  const selected = options.find(({ type }) => type === list.defaultViewModus);
  const open = () =>
    VoxnikUiSelectDialog({
      title,
      options,
      key: 'type',
      displayKey: 'defaultName',
      initialOption: selected,
      getIconClassNamesForOption: option => option.iconClassNames,
    });
  return (
    <VoxnikUiListSection header={title} footer={t('LIST_SETTINGS_DIALOG.DEFAULT_VIEW.DESCRIPTION')}>
      <DialogToggle
        mode="dropdown"
        open={open}
        onResult={option => option && option.type !== selected?.type && update({ defaultViewModus: option.type })}
      >
        {toggle => (
          <VoxnikUiListRow
            {...toggle}
            icon={selected?.iconClassNames}
            title={selected?.defaultName ?? t('NO_SELECTION')}
            disclosure
          />
        )}
      </DialogToggle>
    </VoxnikUiListSection>
  );
}
