import { t } from '@/localization/t';
import { VoxnikUiActionSheet, type VoxnikUiActionSheetProps } from '../menus/VoxnikUiActionSheet';
import { VoxnikUiFileUpload, type VoxnikUiFileUploadProps } from './VoxnikUiFileUpload';

type Props = VoxnikUiFileUploadProps & Omit<VoxnikUiActionSheetProps, 'rows' | 'title'>;

/** The ways of adding files as a menu. An upload goes on after the menu has closed. */
export function VoxnikUiFileUploadActionSheet({
  list,
  element,
  multiple,
  imageOnly,
  onFilesUploaded,
  ...sheet
}: Props) {
  const upload = { list, element, multiple, imageOnly, onFilesUploaded };
  return (
    <VoxnikUiActionSheet
      title={t('FILES.UPLOAD.FILE_UPLOAD')}
      {...sheet}
      rows={() => <VoxnikUiFileUpload {...upload} />}
    />
  );
}
