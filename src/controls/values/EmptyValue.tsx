import { t } from '@/localization/t';
import './values.css';

/** The text for a field without a value. Only people who may edit it are invited to do so. */
export const EmptyValue = ({ canEdit, invitation }: { canEdit: boolean; invitation: string }) => (
  <span class="voxnik-control-empty-message">{canEdit ? invitation : t('DATE_FILTER_OPERATORS.EMPTY')}</span>
);
