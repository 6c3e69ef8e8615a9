import { t } from '@/localization/t';
import './values.css';

/** Only somebody who may fill the field is asked to. */
export const EmptyValue = ({ canEdit, invitation }: { canEdit: boolean; invitation: string }) => (
  <span class="voxnik-control-empty-message">{canEdit ? invitation : t('DATE_FILTER_OPERATORS.EMPTY')}</span>
);
