import { voxnikIsOnMobile } from '@/shell/device/device';
import { overCell } from '../cells/cellDialogs';
import type { EditRequest } from '../FieldType';
import { editTextInDialog } from './editTextInDialog';
import type { UnsavedText } from './createDraftedEdit';

export const editText = ({ unsaved, ...request }: EditRequest & { unsaved?: UnsavedText }) =>
  editTextInDialog({
    ...request,
    element: request.listElement,
    unsaved,
    options: {
      ...(!voxnikIsOnMobile && overCell(request)),
      isForm: true,
      onlyAcceptSubmitMultilineShortcut: false,
      dialogClassNames: ['voxnik-rich-text-dialog'],
    },
  });
