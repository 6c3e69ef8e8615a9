import { t } from '@/localization/t';
import type { SetValueProps } from '../FieldType';
import { BrolixUiTextfieldSetValue } from '../text/BrolixUiTextfieldSetValue';

export const BrolixUiLinkSetValue = (props: SetValueProps<string>) => (
  <BrolixUiTextfieldSetValue {...props} placeholder={t('CONTROLS.LINK.ENTER_A_LINK')} />
);
