import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

interface Input {
  view: ViewModel;
  elements: readonly Element[];
  /** For a field about which the view has stored nothing. Without it, the type of the view decides. */
  defaultToHidden?: boolean;
  /** Why the view does not show the field although it is switched on. To be read in markup. */
  whyMissing?(element: Element): string | undefined;
}

function Body({ dialog, view, elements, defaultToHidden, whyMissing }: Input & { dialog: DialogHandle<ViewModel> }) {
  dialog.setCloseHandler(async ({ resolve }) => {
    // Somebody may have deleted the view. Then no save would ever succeed.
    await saveIfAllowed(view).catch(reportDialogFailure);
    resolve(view);
  });

  function rowOf(element: Element) {
    const isOn = !view.getElementConfig(element, defaultToHidden ? { isHidden: true } : undefined).isHidden;
    return (
      <VoxnikUiListRow
        key={element.uuid}
        tag="label"
        icon={getIconClassNamesForListElement(element)}
        title={element.name}
        subTitle={isOn && whyMissing?.(element)}
        right={
          <VoxnikUiSwitch
            value={isOn}
            onChange={isVisible => view.setElementConfig(element, { isHidden: !isVisible })}
          />
        }
      />
    );
  }
  const known = elements.filter(element => elementCategoryOf(element));

  return (
    <DialogContent>
      <VoxnikUiList>
        {[false, true].map(areStatic => (
          <VoxnikUiListSection key={areStatic}>
            {known.filter(element => !!elementCategoryOf(element)!.isStatic === areStatic).map(rowOf)}
          </VoxnikUiListSection>
        ))}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Shows and hides fields in a view. However it is closed, the view is saved. */
export const SwitchVisibleElementsDialog = (input: Input): DialogOpener<ViewModel> =>
  createDialog<ViewModel>({
    title: t('TABLE_VIEW.VIEW_SETTINGS.VISIBLE_COLUMNS_LABEL'),
    body: ({ dialog }) => <Body dialog={dialog} {...input} />,
  });
