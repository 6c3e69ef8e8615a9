import { t } from '@/localization/t';
import { downloadBlob } from '@/platform/files/downloads';
import { globals } from '@/shell/globals';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import './MindmapViewExportDialog.css';

const NAME = 'mindmap-export.png';

/** A download link does nothing in the phone app, which has to save the file itself. */
async function downloadInShell(event: MouseEvent, dataUrl: string) {
  if (!globals.isMobileApp) return;
  event.preventDefault();
  await downloadBlob({ blob: await (await fetch(dataUrl)).blob(), filename: NAME });
}

/** Shows the picture of a map from its middle on, and offers it as a file. */
export const MindmapViewExportDialog = (dataUrl: string) =>
  createDialog({
    dialogClassNames: ['voxnik-ui-dialog--large'],
    body: () => (
      <>
        <DialogHeader
          submitButton={
            <a
              class="voxnik-button voxnik-button-primary voxnik-mindmap-export-dialog__download-button"
              href={dataUrl}
              download={NAME}
              onClick={event => void downloadInShell(event, dataUrl).catch(reportDialogFailure)}
            >
              {t('MINDMAP_VIEW.EXPORT_AS_IMAGE.DOWNLOAD')}
            </a>
          }
        />
        <DialogContent withoutScrollbar class="voxnik-mindmap-export-dialog__body">
          <div class="voxnik-mindmap-export-dialog__image-scrollpane" tabIndex={0}>
            <img
              class="voxnik-mindmap-export-dialog__image"
              src={dataUrl}
              alt="mindmap-export"
              onLoad={({ currentTarget: { parentElement: pane } }) =>
                pane?.scrollTo((pane.scrollWidth - pane.clientWidth) / 2, (pane.scrollHeight - pane.clientHeight) / 2)
              }
            />
          </div>
        </DialogContent>
      </>
    ),
  });
