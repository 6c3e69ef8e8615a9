import { sanitizeHtml } from '@/platform/sanitizeHtml';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { convertRichText } from './convertRichText';

export const toTrustedHtml = (text: string, type: TextType) =>
  sanitizeHtml(convertRichText(text, type, textTypes.HTML));

/** In a plain text box, Markdown is the form that keeps most of the formatting. */
export const toEditableText = (text: string, type: TextType) => convertRichText(text, type, textTypes.MARKDOWN);
