import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { Brand } from './Brand';
import { PanelButton } from './PanelButton';
import { VoxnikTodosNavigation } from './VoxnikTodosNavigation';
import './TodosNavigationDialog.css';

function Panel({ dialog }: DialogProps) {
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
        <Brand />
      </div>
      <VoxnikTodosNavigation containerKey={dialog.containerKey} />
    </>
  );
}

/** The navigation off phones: docked at the side, or a dropdown of the bar. */
export const TodosNavigationDialog = () =>
  createDialog({
    title: t('WIKI_VIEW.NAVIGATION'),
    showHeader: false,
    maxHeightInDropdownMode: null,
    dialogClassNames: ['voxnik-navigation-dialog', 'voxnik-move-entry-to-list-target-container'],
    body: Panel,
  });
