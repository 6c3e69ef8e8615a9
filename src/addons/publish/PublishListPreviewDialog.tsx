import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { useController } from '@/shell/useController';
import { waitForSaves } from '@/shell/waitForSaves';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { isThereEnoughSpaceForMasterAndDetails } from '@/ui/dialogs/DialogContainer';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CopyableText } from '../settings/CopyableText';
import { createPublicLink, type PublicLink } from './createPublicLink';
import { embedCodeOf } from './embedCodeOf';
import './publish.css';

interface Published {
  list: List;
  /** Its team views. */
  publicViews: readonly View[];
}

const options = [
  ['filters', 'LIST_ADD_ONS.PUBLISH.SHOW_FILTERS'],
  ['listName', 'LIST_ADD_ONS.PUBLISH.SHOW_LIST_NAME'],
  ['workspaceLists', 'LIST_ADD_ONS.PUBLISH.SHOW_WORKSPACE_LISTS'],
  ['views', 'LIST_ADD_ONS.PUBLISH.SHOW_VIEWS'],
] as const;

/** Waits until everything is saved, because the server may not know yet that the list is published. */
function Preview({ link }: { link: PublicLink }) {
  const isOnline = useIsOnline();
  const [isReady, setReady] = useState(false);
  useEffect(() => void (isOnline && waitForSaves().then(() => setReady(true))), [isOnline]);
  return (
    <DialogContent class="voxnik-publish-list-preview-iframe-dialog__content">
      <OfflineNotice />
      {isReady ? (
        <iframe
          ref={link.setPreview}
          class="voxnik-publish-list-preview-iframe-dialog__iframe"
          title={t('LIST_ADD_ONS.PUBLISH.PREVIEW')}
          src={link.initialUrl}
          allowFullScreen
        />
      ) : (
        isOnline && <Spinner block />
      )}
    </DialogContent>
  );
}

const PreviewDialog = (link: PublicLink) =>
  createDialog({
    title: t('LIST_ADD_ONS.PUBLISH.PREVIEW'),
    dialogClassNames: ['voxnik-publish-list-preview-iframe-dialog'],
    body: () => <Preview link={link} />,
  });

function ShareLink({ dialog, ...published }: Published & { dialog: DialogHandle }) {
  const link = useController(createPublicLink, published);
  const [url, hidden] = [link.url$.getValue(), link.hidden$.getValue()];

  useEffect(() => {
    if (!isThereEnoughSpaceForMasterAndDetails()) return;
    const { containerKey } = dialog;
    PreviewDialog(link).open({ containerKey, parentDialogIsMaster: true }).catch(reportDialogFailure);
  }, []);

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection
          header={t('LIST_ADD_ONS.PUBLISH.URL_OPTIONS')}
          footer={t('LIST_ADD_ONS.PUBLISH.PREVIEW_EXPLANATION')}
        >
          {options.map(([part, title]) => (
            <VoxnikUiListRow
              key={part}
              tag="label"
              title={t(title)}
              right={<VoxnikUiSwitch value={!hidden.includes(part)} onChange={() => link.toggle(part)} />}
            />
          ))}
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('LIST_ADD_ONS.PUBLISH.SHARE_AS_LINK')}>
          <VoxnikUiListRow title={<CopyableText label={t('LIST_ADD_ONS.PUBLISH.SHARE_AS_LINK')} text={url} />} />
          <VoxnikUiListRow
            kind="action"
            icon="vx vx-link"
            title={t('LIST_ADD_ONS.PUBLISH.OPEN_LINK')}
            href={url}
            target="_blank"
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('LIST_ADD_ONS.PUBLISH.EMBED')}>
          <VoxnikUiListRow title={<CopyableText label={t('LIST_ADD_ONS.PUBLISH.EMBED')} text={embedCodeOf(url)} />} />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** A published list's address and embed code, beside the page that its readers will see. */
export function PublishListPreviewDialog({ list, publicViews }: Published) {
  if (list.isPublic === false) console.warn('Passed a unpublished list, the preview will not work.');
  if (publicViews.length === 0) console.warn('Passed no public views, the preview will not work.');
  return createDialog({
    title: t('LIST_ADD_ONS.PUBLISH.SHARE_LINK'),
    useAsMaster: true,
    isForm: false,
    body: ({ dialog }: { dialog: DialogHandle }) => <ShareLink dialog={dialog} list={list} publicViews={publicViews} />,
  });
}
