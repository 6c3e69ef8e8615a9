import { errorTexts } from '../texts/errorTexts';
import { fillText, type TextValues } from '../texts/fillText';
import { refusalTexts } from '../texts/later/refusalTexts';
import { describedError, type ErrorKey, type ErrorRecord, VoxnikErrorCodes } from './errorCodes';

const texts = { ...errorTexts, ...refusalTexts };
const isTextKey = (words: string): words is keyof typeof texts => Object.hasOwn(texts, words);

/** An error with words of its own. Those that are a key reach the page with it, which speaks the person's language. */
export function refusalInWords(key: ErrorKey, words: string, translateValues?: TextValues): ErrorRecord {
  if (!isTextKey(words)) return describedError(key, words);
  const description = fillText(texts[words], translateValues);
  return { ...VoxnikErrorCodes[key], description, descriptionTranslateId: words, translateValues };
}
