import { t } from '@/localization/t';
import type { FilterControlProps } from '../FieldType';
import { TextTermRow } from '../filter/TextTermRow';

export const BrolixUiLinkFilter = (props: FilterControlProps) => (
  <TextTermRow {...props} filterKey="link" placeholder={t('CONTROLS.LINK.ENTER_A_LINK')} />
);
