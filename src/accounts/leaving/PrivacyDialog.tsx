import type { ComponentChildren } from 'preact';
import { useMemo, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { copyToClipboard } from '@/platform/copyToClipboard';
import { canDownloadFiles, downloadBlob } from '@/platform/files/downloads';
import { serverSetup$ } from '@/platform/serverSetup';
import { getDocumentationUrl } from '@/platform/url/getDocumentationUrl';
import { ApiRestClient, ToastService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { DeleteAccountRow } from './DeleteAccountRow';
import './leaving.css';

/** Years of activities are megabytes, which would take the browser seconds to lay out. Copy and file hold all. */
const MOST_CHARACTERS_SHOWN = 100_000;

const Note = ({ children }: { children: ComponentChildren }) => (
  <VoxnikUiListRow kind="information" multiline title={children} />
);

function usePersonalData() {
  const [data, setData] = useState<object>();
  const [isLoading, setLoading] = useState(false);
  async function load() {
    requireConnection();
    setLoading(true);
    setData(await ApiRestClient()('GET users/me/personal-data').finally(() => setLoading(false)));
  }
  return { data, isLoading, request: () => void (isLoading || load().catch(reportDialogFailure)) };
}

function RightOfAccess({ data, isLoading, request }: ReturnType<typeof usePersonalData>) {
  const [wasCopied, setCopied] = useState(false);
  const text = useMemo(() => JSON.stringify(data, null, 2), [data]);

  const copy = () =>
    copyToClipboard(JSON.stringify(data)).then(
      () => setCopied(true),
      () => ToastService().create({ type: 'error', message: t('COPY_TO_CLIPBOARD_FAILED'), showOkayButton: true }),
    );
  function download() {
    const blob = new Blob([text], { type: 'application/json' });
    downloadBlob({ blob, filename: 'personal-data.json' }).catch(reportDialogFailure);
  }

  return (
    <>
      <VoxnikUiListSection>
        <Note>{t('PROFILE.SETTINGS.PRIVACY.RIGHT_OF_ACCESS_DESCRIPTION')}</Note>
        {/* One row, so that the focus stays when the data arrives. */}
        <VoxnikUiListRow
          kind="action"
          icon={data ? 'vx vx-copy' : 'vx vx-show'}
          title={t(data ? 'BUTTONS.COPY_TO_CLIPBOARD' : 'PROFILE.SETTINGS.PRIVACY.REQUEST_PERSONAL_DATA')}
          right={isLoading ? <Spinner /> : wasCopied && <Icon name="vx vx-check-ios" />}
          onClick={data ? copy : request}
        />
        {data && canDownloadFiles() && (
          <VoxnikUiListRow kind="action" icon="vx vx-download" title={t('FILES.PREVIEW.DOWNLOAD')} onClick={download} />
        )}
      </VoxnikUiListSection>
      {data && (
        <VoxnikUiListSection>
          <pre class="voxnik-personal-data">
            {text.slice(0, MOST_CHARACTERS_SHOWN)}
            {text.length > MOST_CHARACTERS_SHOWN && '\n…'}
          </pre>
        </VoxnikUiListSection>
      )}
    </>
  );
}

function RightOfPortability() {
  const href = getDocumentationUrl();
  return (
    <VoxnikUiListSection>
      <Note>{t('PROFILE.SETTINGS.PRIVACY.RIGHT_OF_PORTABILITY_DESCRIPTION')}</Note>
      {href && (
        <VoxnikUiListRow kind="action" href={href} target="_blank" title={t('PROFILE.SETTINGS.PRIVACY.LEARN_MORE')} />
      )}
    </VoxnikUiListSection>
  );
}

function RightToBeForgotten({ mayLeave }: Params) {
  const privacyContact = serverSetup$.getValue().supportEmailAddress;
  return (
    <VoxnikUiListSection>
      <Note>{t('PROFILE.SETTINGS.PRIVACY.RIGHT_TO_BE_FORGOTTEN_DESCRIPTION')}</Note>
      {privacyContact && (
        <Note>
          <Text id="PROFILE.SETTINGS.PRIVACY.CONTACT_US_FOR_NON_APP_RELATED_DATA" values={{ privacyContact }} />
        </Note>
      )}
      {mayLeave && <DeleteAccountRow />}
    </VoxnikUiListSection>
  );
}

interface Params {
  mayLeave: boolean;
}

function Rights(params: Params) {
  const [right, setRight] = useState('inform');
  const personalData = usePersonalData();
  const rights = [
    { value: 'inform', displayString: t('PROFILE.SETTINGS.PRIVACY.RIGHT_OF_ACCESS') },
    { value: 'transfer', displayString: t('PROFILE.SETTINGS.PRIVACY.RIGHT_OF_PORTABILITY') },
    { value: 'delete', displayString: t('PROFILE.SETTINGS.PRIVACY.RIGHT_TO_BE_FORGOTTEN') },
  ];
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <ChoiceRow
            title={t('PROFILE.SETTINGS.PRIVACY.CHOOSE_RIGHT')}
            options={rights}
            value={right}
            onChange={setRight}
          />
        </VoxnikUiListSection>
        {right === 'inform' && <RightOfAccess {...personalData} />}
        {right === 'transfer' && <RightOfPortability />}
        {right === 'delete' && <RightToBeForgotten {...params} />}
      </VoxnikUiList>
    </DialogContent>
  );
}

export const PrivacyDialog = (params: Params) =>
  createDialog({ title: t('PROFILE.SETTINGS.PRIVACY.PRIVACY_DIALOG_TITLE'), body: () => <Rights {...params} /> });
