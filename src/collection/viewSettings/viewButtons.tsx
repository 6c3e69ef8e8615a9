import { t } from '@/localization/t';
import { CollectionService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ViewModel } from '../viewModel/ViewModel';
import type { ViewToSet } from './createViewSettings';
import { SwitchViewDialog, ViewSettingsDialog } from './viewDialogs';

/** The button with the name of the shown view. It opens the list's other views. */
export function SwitchViewButton({ view }: { view: ViewModel }) {
  const list = CollectionService().getList();
  if (!list) return null;
  return (
    <DialogToggle
      key={list.id}
      mode="dropdown"
      dockableAs="listViews"
      preferredDockMode="innerRight"
      preferredDropdownPositionX="left"
      open={SwitchViewDialog}
    >
      {toggle => (
        <Button
          {...toggle}
          kind="quiet"
          class="voxnik-switch-view-button"
          icon={view.iconClassNames}
          title={t('CHOOSE_VIEW_DROPDOWN.VIEWS')}
        >
          <span class="voxnik-button__label voxnik-one-line-ellipsis">{view.name}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

/** The button is missing when there is nothing to set: a personal view has no settings except its own rows. */
export function VoxnikViewSettingsDropdown({ view, list }: ViewToSet) {
  if (!list && !CollectionService().getViewSettings()) return null;
  const title = t('VIEW_SETTINGS.VIEW_SETTINGS_DROPDOWN.OPTIONS');
  return (
    <DialogToggle
      key={view.uuid}
      mode="dropdown"
      preferredDropdownPositionX="left"
      open={() => ViewSettingsDialog({ view, list })}
    >
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon="vx vx-options5" title={title}>
          <span class="voxnik-button__label">{title}</span>
        </Button>
      )}
    </DialogToggle>
  );
}
