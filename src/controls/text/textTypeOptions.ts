import { t } from '@/localization/t';
import { textTypes, type TextType } from '@/shared/constants/formats';

export interface TextTypeOption {
  type: TextType;
  displayString: string;
}

export const getTextTypeOptions = (): TextTypeOption[] =>
  (['PLAIN', 'HTML', 'MARKDOWN'] as const).map(key => ({
    type: textTypes[key],
    displayString: t(`RICH_TEXT_EDITOR.EDITOR_TYPES.${key}`),
  }));
