import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import type { Scope } from '@/shell/Scope';
import { RouterService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { sessionStore } from '@/shell/device/storage';

const KEY = 'voxnik-new-lists-service-store';

/** By uuid: true for a list that came in this browser session, false once it has been opened. */
const readMarks = () => (sessionStore.getJson(KEY) ?? {}) as Record<string, boolean | undefined>;

const mark = ({ uuid }: List, isNew: boolean) => sessionStore.setJson(KEY, { ...readMarks(), [uuid]: isNew });

export const isListNew = ({ uuid }: List): boolean => readMarks()[uuid] === true;

export function markNewLists(scope: Scope): void {
  scope.add(eventBus.on('voxnik-list-added', ({ list }) => readMarks()[list.uuid] !== false && mark(list, true)));
  scope.add(
    RouterService().route$.onChange(({ name, params }) => {
      const list = name === 'list' && WorkspacesAndListsLiveCache().peekList({ shortId: params.listShortId });
      if (list && isListNew(list)) mark(list, false);
    }),
  );
}
