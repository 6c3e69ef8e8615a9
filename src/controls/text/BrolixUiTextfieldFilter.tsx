import { t } from '@/localization/t';
import type { FilterControlProps } from '../FieldType';
import { TextTermRow } from '../filter/TextTermRow';

export const BrolixUiTextfieldFilter = (props: FilterControlProps) => (
  <TextTermRow {...props} filterKey="text" placeholder={t('CONTROLS.TEXTFIELD.ENTER_A_TEXT')} />
);
