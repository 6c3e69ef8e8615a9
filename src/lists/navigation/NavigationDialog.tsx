import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import { DynamicComponent } from '@/shell/components/DynamicComponent';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { NavigationBar } from './NavigationBarController';
import { PanelButton } from './PanelButton';
import './NavigationDialog.css';

function Panel({ dialog, heading }: DialogProps & { heading: ComponentChildren }) {
  return (
    <>
      <div class="voxnik-navigation__header">
        {dialog.docked$.getValue() ? (
          <PanelButton aria-expanded onClick={() => void dialog.cancel('toggleButtonClicked')} />
        ) : (
          dialog.showDockButton$.getValue() && (
            <Button icon="vx vx-dock-2" label={t('DOCK_DIALOG')} onClick={dialog.dock} />
          )
        )}
        {heading}
      </div>
      <DynamicComponent component="voxnik-navigation" attributes={{ containerKey: dialog.containerKey }} />
    </>
  );
}

/** The flavour's navigation off phones: docked at the side, or a dropdown of the bar. */
const NavigationDialog = (heading: ComponentChildren) =>
  createDialog({
    title: t('WIKI_VIEW.NAVIGATION'),
    showHeader: false,
    maxHeightInDropdownMode: null,
    dialogClassNames: ['voxnik-navigation-dialog', 'voxnik-move-entry-to-list-target-container'],
    body: (props: DialogProps) => <Panel {...props} heading={heading} />,
  });

/**
 * The bar's button for the navigation panel. The panel closes when this component is removed, so the button is hidden
 * instead.
 */
export function NavigationToggle(props: { bar: NavigationBar; heading: ComponentChildren; hidden?: boolean }) {
  return (
    <DialogToggle
      mode="dropdown"
      dockableAs="navigationPanel"
      preferredDockMode="outerLeft"
      isOpen={props.bar.isListsMenuVisible$}
      open={() => NavigationDialog(props.heading)}
    >
      {toggle => <PanelButton class="voxnik-navigation-bar__lead" {...toggle} hidden={toggle.hidden || props.hidden} />}
    </DialogToggle>
  );
}
