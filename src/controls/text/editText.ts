import { voxnikIsOnMobile } from '@/shell/device/device';
import { overCell } from '../cells/cellDialogs';
import type { EditRequest } from '../FieldType';
import { editTextInDialog } from './editTextInDialog';

export const editText = (request: EditRequest) =>
  editTextInDialog({
    ...request,
    element: request.listElement,
    options: {
      ...(!voxnikIsOnMobile && overCell(request)),
      isForm: true,
      onlyAcceptSubmitMultilineShortcut: false,
      dialogClassNames: ['voxnik-rich-text-dialog'],
    },
  });
