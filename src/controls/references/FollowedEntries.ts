import type { Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

export interface FollowedEntries {
  entries$: ReadOnlyObservableValue<readonly Entry[]>;
  /** "loading" only until the first load has ended. After a later failure, the loaded entries stay. */
  state$: ReadOnlyObservableValue<'loading' | 'loaded' | 'failed'>;
  reload(): Promise<void>;
}
