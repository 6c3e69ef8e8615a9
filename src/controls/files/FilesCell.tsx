import { t } from '@/localization/t';
import { getIconForFile } from '@/platform/files/getIconForFile';
import { canBeShownAsImage } from '@/platform/files/storedFiles';
import { imageUrl } from '@/platform/url/imageUrl';
import { valueOf, type FileRecord } from '@/shared/records/entry';
import { useVoxnikUiBackgroundSrc } from '@/ui/files/useVoxnikUiSrc';
import { Icon } from '@/ui/icons/Icon';
import { mayEdit } from '../cells/mayEdit';
import type { CellProps } from '../FieldType';

const PICTURE_SIZE = 44;
const MOST_FILES = 10;

/** A file as a small square. For a picture, an icon is shown until it has loaded, or if it cannot be loaded. */
function FileSquare({ file }: { file: FileRecord }) {
  const size = { width: PICTURE_SIZE, height: PICTURE_SIZE };
  const backgroundImage = useVoxnikUiBackgroundSrc(
    canBeShownAsImage(file) ? imageUrl({ fileId: file.shortId, listId: file.listId, ...size, relative: true }) : null,
    { cacheResult: true },
  );
  return (
    <span class="voxnik-entry-cell-content__file" role="img" title={file.fileName} style={{ backgroundImage }}>
      {backgroundImage === 'none' && <Icon name={getIconForFile(file)} />}
    </span>
  );
}

export function FilesCell(cell: CellProps) {
  const files = valueOf(cell.listEntry, cell.listElement, 'filesData') ?? [];
  if (files.length === 0)
    return mayEdit(cell) ? <span class="voxnik-entry-cell-content__hint">{t('CONTROLS.FILES.ADD_FILES')}</span> : null;
  return (
    <>
      <span class="voxnik-entry-cell-content__files">
        {files.slice(0, MOST_FILES).map(file => (
          <FileSquare key={file.id} file={file} />
        ))}
      </span>
      <span class="voxnik-entry-cell-content__count">{files.length}</span>
    </>
  );
}
