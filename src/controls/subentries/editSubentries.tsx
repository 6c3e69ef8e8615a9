import { t } from '@/localization/t';
import { editInControl } from '../cells/editInControl';
import type { EditRequest } from '../FieldType';
import { BrolixUiSubentries } from './BrolixUiSubentries';

export const editSubentries = (request: EditRequest) =>
  editInControl(request, props => <BrolixUiSubentries {...props} />, { title: t('ELEMENTCATEGORIES.REFERENCES') });
