import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import type { BackgroundPicker } from './createBackgroundPicker';

/** Stands in for the tiles until they have loaded. */
export function AwaitedBackgrounds({ picker }: { picker: BackgroundPicker }) {
  const failure = picker.failure$.getValue();
  return failure ? <LoadFailure error={failure.error} onRetry={picker.load} /> : <Spinner block />;
}
