import type { Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

export interface FollowedEntries {
  entries$: ReadOnlyObservableValue<readonly Entry[]>;
  /** Only the first load counts as loading. After a failure, what was known stays. */
  state$: ReadOnlyObservableValue<'loading' | 'loaded' | 'failed'>;
  reload(): Promise<void>;
}
