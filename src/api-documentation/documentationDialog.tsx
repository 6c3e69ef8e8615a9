import type { ComponentType } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import './apiDocumentation.css';

export const apiDocumentationContainerKey = 'voxnik-api-documentation-container';

/** A page of the documentation. It stays through Escape and clicks beside it, and has nothing to save or to give up. */
export const documentationDialog = (title: string, Sections: ComponentType) =>
  createDialog({
    title,
    containerKey: apiDocumentationContainerKey,
    body({ dialog }) {
      dialog.setCloseHandler(({ reasonToClose, reject }) => {
        if (reasonToClose !== 'clickOutside' && reasonToClose !== 'escKeyPress') reject();
      });
      const content = useRef<HTMLDivElement>(null);
      // Moves the focus to the page, so that keys scroll it and Tab does not go through the long list first.
      useLayoutEffect(() => {
        if (!document.activeElement?.matches('input')) content.current!.focus({ preventScroll: true });
      }, []);
      return (
        <>
          <DialogHeader submitButton={null} />
          <DialogContent ref={content} tabIndex={0} class="voxnik-api-documentation">
            <VoxnikUiList look="grouped">
              <Sections />
            </VoxnikUiList>
          </DialogContent>
        </>
      );
    },
  });

/** Above whatever page is open. A reference that leads nowhere opens nothing. */
export const openAbove = (dialog: DialogOpener | undefined): void => void dialog?.open().catch(reportDialogFailure);
