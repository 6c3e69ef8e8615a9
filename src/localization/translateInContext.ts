import type { TextValues } from '@/shared/texts/fillText';
import type { TextKey } from '@/shared/texts/TextKey';
import { appConfig } from '@/shell/appConfig';
import { isTextKey, t } from './t';

declare module '@/shell/appConfig' {
  interface AppFlags {
    /** Lets a flavour word a text differently, depending on what it is about. */
    translationTransformer?: (request: {
      translationId: TextKey;
      interpolateParams?: TextValues;
      context: unknown;
    }) => string | { translateId?: string; interpolateParams?: TextValues } | undefined;
  }
}

export function translateInContext(translationId: TextKey, context: unknown, interpolateParams?: TextValues): string {
  const answer = appConfig.get('translationTransformer')?.({ translationId, interpolateParams, context });
  const { translateId = '', interpolateParams: values = interpolateParams } =
    typeof answer === 'string' ? { translateId: answer } : { ...answer };
  return t(isTextKey(translateId) ? translateId : translationId, values);
}
