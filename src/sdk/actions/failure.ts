import type { TextKey } from '@/shared/texts/TextKey';
import type { ActionFailedError } from '../core/protocol/events';

/** The words of the question about a refused save. */
export const failure = (translateId: TextKey, translateValues?: ActionFailedError['translateValues']) => ({
  translateId,
  translateValues,
});
