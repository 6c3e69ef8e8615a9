import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Icon } from '@/ui/icons/Icon';
import '@/collection/OnboardingNote.css';

interface Props {
  lists$: ReadOnlyObservableValue<List[]>;
}

function followListsWithoutCopy(scope: Scope, { lists$ }: Props) {
  const missing$ = new ObservableValue<List[]>([]);
  const begin = scope.newestOnly();
  async function check(lists: List[]) {
    const isNewest = begin();
    const hasCopy = await Promise.all(lists.map(({ id }) => VoxnikStore().isListAvailableOffline({ listId: id })));
    if (isNewest()) missing$.setValue(lists.filter((_, index) => !hasCopy[index]));
  }
  scope.add(lists$.stream(lists => void check(lists).catch(console.warn)));
  return missing$.readOnly();
}

function ListsWithoutCopy(props: Props) {
  const missing = useController(followListsWithoutCopy, props).getValue();
  if (missing.length === 0) return null;
  const text = `${t('ERRORS.NOT_AVAILABLE_OFFLINE.NAME')}: ${joinWords(missing.map(list => list.name))}`;
  return (
    <div class="voxnik-onboarding-note voxnik-panel" role="status" title={text}>
      <Icon name="vx vx-offline" />
      <p class="voxnik-one-line-ellipsis">{text}</p>
    </div>
  );
}

/** Offline, a view leaves out the lists of which this device has no copy. Unless told, one would take it for complete. */
export const MissingListsNotice = (props: Props) => (useIsOnline() ? null : <ListsWithoutCopy {...props} />);
