import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { canDownloadFiles, downloadFile } from '@/platform/files/downloads';
import { getIconForFile } from '@/platform/files/getIconForFile';
import { canBePreviewed, canBeShownAsImage } from '@/platform/files/storedFiles';
import { imageUrl } from '@/platform/url/imageUrl';
import type { FileRecord } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { globals } from '@/shell/globals';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { SwipeButton, VoxnikUiSwipeMenu, type VoxnikUiSwipeMenuApi } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikInlineEdit, type InlineEditApi, type VoxnikInlineEditProps } from '@/ui/fields/VoxnikInlineEdit';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { webAddressOf } from '@/ui/files/webAddressOf';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import { deleteFile, renameFile, type FilesOfEntry } from './fileChanges';
import { openPreview } from './preview/openPreview';

interface Props {
  field: FilesOfEntry & { list: List };
  file: FileRecord;
  canEdit: boolean;
  isRenamed: boolean;
  setRenamed(isRenamed: boolean): void;
}

const sizeUnits = ['byte', 'kilobyte', 'megabyte', 'gigabyte'];

function sizeInWords(bytes: number) {
  const step = Math.min(Math.floor(Math.log10(bytes) / 3), sizeUnits.length - 1);
  return (bytes / 1000 ** step).toLocaleString(document.documentElement.lang || undefined, {
    style: 'unit',
    unit: sizeUnits[step],
    unitDisplay: step === 0 ? 'long' : 'short',
    maximumFractionDigits: step < 2 ? 0 : 1,
  });
}

function Thumbnail({ file }: { file: FileRecord }) {
  const [hasFailed, setFailed] = useState(false);
  const src = imageUrl({ fileId: file.shortId, listId: file.listId, height: 100, relative: true });
  const url = useVoxnikUiSrc(src, { priority: 1, onError: () => setFailed(true) });
  return (
    <span class="voxnik-control-files__picture">
      {url && <img src={url} alt="" draggable={false} />}
      {!url && (hasFailed ? <Icon name="fa fa-exclamation-circle" /> : <Spinner />)}
    </span>
  );
}

/** The editor of a file's name. Until the name is edited, it is a button and no editor is drawn. */
function NameEditor(props: Pick<VoxnikInlineEditProps, 'value' | 'onEditEnd'>) {
  const api = useRef<InlineEditApi>(null);
  useLayoutEffect(() => api.current!.start(), []);
  return <VoxnikInlineEdit {...props} api={api} label={t('ELEMENT_SETTINGS.NAME')} startOn="none" />;
}

export function FileRow({ field, file, canEdit, isRenamed, setRenamed, ...dragged }: Props) {
  const swipe = useRef<VoxnikUiSwipeMenuApi>(null);
  const isOnline = useIsOnline();
  const isStored = canBePreviewed(file);

  async function download() {
    // The phone app may have a copy of the file, and otherwise reports the missing connection itself.
    if (!globals.isMobileApp) requireConnection();
    await downloadFile(file).promise;
  }
  async function open() {
    if (isStored) await openPreview({ ...field, file });
    else openInNewTab(webAddressOf(file.fileUrl ?? '') ?? '');
  }
  async function startRenaming() {
    await swipe.current?.onSlidingFinished();
    setRenamed(true);
  }
  const action = (icon: string, label: string, act: () => Promise<unknown>) => ({
    icon,
    label,
    onClick: () => act().catch(reportDialogFailure),
  });

  const actions = [
    canEdit && action('vx vx-edit', t('BUTTONS.RENAME'), startRenaming),
    isStored && canDownloadFiles() && action('vx vx-download', t('FILES.PREVIEW.DOWNLOAD'), download),
    !isStored && action('vx vx-link', t('LIST_ADD_ONS.PUBLISH.OPEN_LINK'), open),
  ].filter(each => each !== false);
  const removal =
    canEdit &&
    mayInList(field.list, 'deprecateListFiles') &&
    action('vx vx-delete', t('BUTTONS.DELETE'), () => deleteFile(field, file));

  return (
    <VoxnikUiListRow
      {...dragged}
      ref={useFocusHandOver()}
      icon={getIconForFile(file)}
      align={canBeShownAsImage(file) ? 'top' : undefined}
      tooltip={file.fileName}
      title={
        isRenamed ? (
          <NameEditor
            value={file.fileName}
            onEditEnd={name => renameFile(field, file, name).then(() => setRenamed(false))}
          />
        ) : (
          file.fileName
        )
      }
      subTitle={
        canBeShownAsImage(file) ? (
          // The key makes a picture that has failed to load try again when the connection is back.
          <Thumbnail key={isOnline} file={file} />
        ) : (
          !isRenamed && file.size > 0 && sizeInWords(file.size)
        )
      }
      onClick={isRenamed ? undefined : () => open().catch(reportDialogFailure)}
      right={
        !voxnikIsOnMobile &&
        [...actions, removal].map(each => each && <Button key={each.icon} size="small" {...each} />)
      }
      rightOnHover
      swipe={
        <VoxnikUiSwipeMenu
          apiRef={swipe}
          left={actions.length > 0 && actions.map(each => <SwipeButton key={each.icon} {...each} />)}
          right={removal && <SwipeButton kind="destructive-action" {...removal} />}
        />
      }
    />
  );
}
