import { t } from '@/localization/t';
import { editInControl } from '../cells/editInControl';
import type { EditRequest } from '../FieldType';
import { BrolixUiFiles } from './BrolixUiFiles';

export const editFiles = (request: EditRequest) =>
  editInControl(request, (props, dialog) => <BrolixUiFiles {...props} dialog={dialog} openFileUploadIfEmpty />, {
    title: t('ELEMENTCATEGORIES.FILES'),
    isForm: false,
  });
