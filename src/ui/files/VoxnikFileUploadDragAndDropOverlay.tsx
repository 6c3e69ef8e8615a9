import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { theUserIsDraggingAnElementFromOurOwnSite } from '@/shell/input/inputState';
import { listen } from '@/shell/dom/listen';
import { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { classNames } from '../classNames';
import { reportDialogFailure } from '../dialogs/reportDialogFailure';
import { Icon } from '../icons/Icon';
import { createDropZone, type DropZoneOptions } from './createDropZone';
import type { UploadProgress } from './uploadFiles';
import './files.css';

export interface DropOverlayProps extends DropZoneOptions {
  keepDropzoneOpen?: boolean;
  /** During an upload the overlay stays, with a bar and a counter. */
  showProgress?: boolean;
  /** Every zone of the page that is not behind a modal takes pasted files, unless this gives false. */
  shouldCopyAndPasteFileBeAccepted?(event: ClipboardEvent): boolean;
}

const bringsFiles = (event: DragEvent) =>
  !theUserIsDraggingAnElementFromOurOwnSite && !!event.dataTransfer?.types.includes('Files');

/**
 * When text is copied, office programs also put a picture of it on the clipboard. Pasting into a text field must insert
 * the text.
 */
function isPictureOfText({ target, clipboardData }: ClipboardEvent) {
  const isInField = target instanceof Element && target.matches(':read-write');
  return isInField && !!clipboardData?.getData('text/plain') && clipboardData.types.includes('text/html');
}

function Progress({ done, total, share, isPaste }: UploadProgress & { isPaste: boolean }) {
  const percent = Math.round(share * 100);
  const pasting = t(total > 1 ? 'FILES.UPLOAD.PASTE_FILES' : 'FILES.UPLOAD.PASTE_FILE', { count: total });
  return (
    <>
      <div class="progress" role="progressbar" aria-label={t('FILES.UPLOAD.FILE_UPLOAD')} aria-valuenow={percent}>
        <div class="progress-bar" style={{ width: `${percent}%` }} />
      </div>
      <div class="counter">{isPaste ? pasting : `${done}/${total}`}</div>
    </>
  );
}

/** Makes its parent, which must be positioned, a place to drop files on. Of nested zones, the innermost takes them. */
export function VoxnikFileUploadDragAndDropOverlay(props: DropOverlayProps) {
  const element = useRef<HTMLDivElement>(null);
  const latest = useLatest(props);
  const zone = useController(createDropZone, latest);
  const [isFileOver, setFileOver] = useState(false);

  useLayoutEffect(() => {
    const scope = new Scope();
    const parent = element.current!.parentElement!;
    /** False when a zone further in has taken the event. */
    function claim(event: DragEvent) {
      if (!bringsFiles(event) || event.defaultPrevented) return false;
      event.preventDefault();
      return true;
    }
    function onDrop(event: DragEvent) {
      setFileOver(false);
      if (claim(event)) zone.drop([...event.dataTransfer!.files]).catch(reportDialogFailure);
    }
    function onPaste(event: ClipboardEvent) {
      const files = [...(event.clipboardData?.files ?? [])];
      if (files.length === 0 || parent.closest('[inert]') || isPictureOfText(event)) return;
      if (latest.current.shouldCopyAndPasteFileBeAccepted?.(event) !== false)
        zone.paste(files).catch(reportDialogFailure);
    }

    scope.add(listen(parent, ['dragenter', 'dragover'], event => setFileOver(claim(event))));
    scope.add(listen(parent, 'dragleave', event => parent.contains(event.relatedTarget as Node) || setFileOver(false)));
    scope.add(listen(parent, 'drop', onDrop));
    scope.add(listen(document, 'paste', onPaste));
    return () => scope.destroy();
  }, []);

  const upload = zone.upload$.getValue();
  const progress = props.showProgress && upload;
  const isInviting = !progress && (isFileOver || props.keepDropzoneOpen);
  const isFading = !progress && !isInviting && upload && !upload.isPaste;

  return (
    <div
      ref={element}
      class={classNames(
        'dndzone-with-overlay',
        isInviting && 'dndzone-show',
        isFileOver && 'file-over',
        progress && 'uploading',
        isFading && 'dndzone-taken',
      )}
    >
      {(progress || isInviting || isFading) && (
        <div class="dndzone-overlay">
          {progress ? (
            <Progress {...progress} />
          ) : (
            <div class="dndzone-text">
              <Icon name="vx vx-upload" />
              <span>
                {t('FILES.UPLOAD.DROP_FILES_HERE')}
                <span class="voxnik-file-upload-dropzone-text-extension"> {t('FILES.UPLOAD.OR_PASTE')}</span>
              </span>
            </div>
          )}
        </div>
      )}
    </div>
  );
}
