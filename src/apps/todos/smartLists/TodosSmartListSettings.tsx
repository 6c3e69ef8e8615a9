import { t } from '@/localization/t';
import { AuthenticationService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { getVisibility, smartLists, visibilities, type SmartList } from './smartLists';

const storedVisibilities = () => AuthenticationService().getUserSettings().smartListsVisibility ?? {};

async function setVisibility(type: number, visibility: string) {
  const stored = storedVisibilities();
  if (stored[type] === visibility) return;
  await AuthenticationService().updateUserSettings({ smartListsVisibility: { ...stored, [type]: visibility } });
}

function VisibilityRow({ type, translateId, iconClassNames, iconColor }: SmartList) {
  const current = getVisibility(storedVisibilities()[type]);
  const SelectVisibility = () =>
    VoxnikUiSelectDialog({
      titleTranslateId: translateId,
      options: visibilities,
      key: 'visibility',
      getTitleForOption: option => t(option.translateId),
      initialOption: current,
    });

  return (
    <DialogToggle
      mode="dropdown"
      open={SelectVisibility}
      onResult={chosen => chosen && setVisibility(type, chosen.visibility)}
    >
      {toggle => (
        <VoxnikUiListRow
          icon={iconClassNames}
          iconColor={iconColor}
          title={t(translateId)}
          right={<span voxnik-ui-dialog-toggle-anchor>{current && t(current.translateId)}</span>}
          disclosure
          {...toggle}
        />
      )}
    </DialogToggle>
  );
}

/** When each smart list stands in the navigation. A choice is saved at once. */
export const TodosSmartListSettings = () =>
  createDialog({
    title: t('SMART_LISTS'),
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: () => (
      <>
        <DialogHeader cancelButton={null} />
        <DialogContent>
          <VoxnikUiList>
            <VoxnikUiListSection>
              {smartLists.map(smartList => (
                <VisibilityRow key={smartList.type} {...smartList} />
              ))}
            </VoxnikUiListSection>
          </VoxnikUiList>
        </DialogContent>
      </>
    ),
  });
