import { PagedRows } from '@/access/members/PagedRows';
import { filesize } from '@/localization/filesize';
import { t } from '@/localization/t';
import { getIconForFile } from '@/platform/files/getIconForFile';
import { canBeShownAsImage } from '@/platform/files/storedFiles';
import { imageUrl } from '@/platform/url/imageUrl';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { OrganizationVolume } from '@/shared/records/access';
import { appConfig } from '@/shell/appConfig';
import { RouterService, ToastService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { useVoxnikUiBackgroundSrc } from '@/ui/files/useVoxnikUiSrc';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { createVolumeDetails, type VolumeParams } from './createVolumeDetails';
import { VolumePage } from './VolumePage';

type File = OrganizationVolume['minimalFiles'][number];
type List = OrganizationVolume['minimalLists'][number];

const PICTURE_SIZE = 44;

/**
 * The filter compares with all file names of an entry joined into one text, so one name is enough to find the entry.
 */
async function filterFor({ listId, elementId, fileName }: File) {
  const listElements = await VoxnikStore().elements({ listId }).load();
  const { filterTree, term } = makeFilterTreeBuilder({ listElements });
  return { filterTree: filterTree({ terms: [term({ elementId, value: fileName })] }) };
}

/** An app without a button for filters could not remove this one again, so it shows the whole list. */
async function showInList(file: File, list: List | undefined): Promise<void> {
  const filter = appConfig.get('supportsListFilters') ? await filterFor(file) : {};
  await RouterService().go('list', { listShortId: list!.shortId, filter }, { reload: true });
}

const reportFailure = (error: unknown) => {
  console.warn(error);
  ToastService().create({ type: 'error', message: t('ERRORS.UNKNOWN_ERROR.DESCRIPTION'), showOkayButton: true });
};

function Picture({ file }: { file: File }) {
  const size = { width: PICTURE_SIZE, height: PICTURE_SIZE };
  const backgroundImage = useVoxnikUiBackgroundSrc(
    canBeShownAsImage(file) ? imageUrl({ fileId: file.shortId, listId: file.listId, ...size, relative: true }) : null,
    { cacheResult: true },
  );
  return (
    <span class="voxnik-organization-file" style={{ backgroundImage }}>
      {backgroundImage === 'none' && <Icon name={getIconForFile(file)} />}
    </span>
  );
}

function Files(params: VolumeParams) {
  return (
    <VolumePage details={useController(createVolumeDetails, params)}>
      {({ minimalFiles, minimalLists }) => (
        <PagedRows items={minimalFiles}>
          {file => {
            const list = minimalLists.find(({ id }) => id === file.listId);
            return (
              <VoxnikUiListRow
                key={file.id}
                left={<Picture file={file} />}
                title={file.fileName}
                subTitle={list?.name}
                right={filesize(file.size)}
                onClick={() => void showInList(file, list).catch(reportFailure)}
              />
            );
          }}
        </PagedRows>
      )}
    </VolumePage>
  );
}

/** The files in the organization's lists. Each leads to where it lies. */
export const VoxnikOrganizationFilesDialog = (params: VolumeParams) =>
  createDialog({ title: t('QUOTAS.FILES'), body: () => <Files {...params} /> });
