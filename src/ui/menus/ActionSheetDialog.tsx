import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import { DialogContent } from '../dialogs/DialogContent';
import { DialogFooter } from '../dialogs/DialogFooter';
import type { DialogHandle } from '../dialogs/DialogHandle';
import { IsInMenu } from '../lists/IsInMenu';
import { VoxnikUiList } from '../lists/VoxnikUiList';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import './ActionSheetDialog.css';

/** Rows, or sections of rows. Called while the sheet is open, so it follows the observables that it reads. */
export type ActionSheetRows = () => ComponentChildren;

function Sheet({ dialog, rows }: { dialog: DialogHandle; rows: ActionSheetRows }) {
  const content = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!voxnikIsOnMobile)
      content.current?.querySelector<HTMLElement>(':is(a, button)[role^=menuitem]')?.focus({ preventScroll: true });
  }, []);

  // Listens in the capture phase, because links stop their clicks. The timeout lets the row's own action run first.
  function closeAfterRow({ target }: MouseEvent) {
    if ((target as Element).closest('.voxnik-ui-list__row--selectable, label')) setTimeout(() => void dialog.cancel());
  }

  return (
    <>
      <DialogContent ref={content} onClickCapture={closeAfterRow}>
        <VoxnikUiList role="menu" aria-label={dialog.getTitle() || undefined} arrowNavigation>
          <IsInMenu.Provider value>{rows()}</IsInMenu.Provider>
        </VoxnikUiList>
      </DialogContent>
      {voxnikIsOnMobilePhone && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListRow
              kind="action"
              class="voxnik-ui-action-sheet__cancel"
              title={t('BUTTONS.CANCEL')}
              onClick={() => void dialog.cancel()}
            />
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

/** A menu: each row does its own work, and any of them closes it. It has no result. */
export function ActionSheetDialog(rows: ActionSheetRows): DialogOpener {
  return createDialog({
    mode: 'dropdown',
    isMenu: true,
    showHeader: false,
    maxWidthInDropdownMode: voxnikIsOnMobilePhone ? null : 350,
    windowClassNames: ['voxnik-ui-action-sheet-window'],
    body: ({ dialog }) => <Sheet dialog={dialog} rows={rows} />,
  });
}
