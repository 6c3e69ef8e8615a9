import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { ListChooser } from '@/collection/addItem/ListChooser';
import type { ListWithFields } from '@/collection/entries/EntrySource';
import { hearOfAllEntries } from '@/collection/entries/hearOfAllEntries';
import type { TitleRow } from '@/collection/entries/GroupedRows';
import { VoxnikGroupedListEntries } from '@/collection/entries/VoxnikGroupedListEntries';
import { getListHref } from '@/platform/url/routeTargets';
import { isInbox } from '@/shared/todoTags';
import { Link } from '@/shell/components/Link';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { LateSpinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { getSmartList } from '../smartLists/smartLists';
import { MissingListsNotice } from './MissingListsNotice';
import type { PersonalView, StoredPersonalView } from './PersonalView';
import './PersonalViewPage.css';

interface Props extends PersonalView {
  view: StoredPersonalView;
  /** While false, the column is not shown. */
  isReady?: boolean;
  emptyText: string;
  emptyHint?: string;
  /** Stand below the column. */
  children?: ComponentChildren;
}

/** A group that is a list leads there. */
function linkToList({ groupId, title }: TitleRow) {
  const list = typeof groupId === 'number' && WorkspacesAndListsLiveCache().peekList({ id: groupId });
  if (!list) return undefined;
  const href = getListHref({ listShortId: list.shortId, listName: list.name, includeView: false });
  return (
    <h2 class="voxnik-personal-view__group">
      <Link class="voxnik-grouped-list-entries__label" href={href} draggable={false}>
        <span class="voxnik-one-line-ellipsis">{title}</span>
      </Link>
    </h2>
  );
}

/** What all personal views share: the column of tasks, its add line, and the words for an empty one. */
export function PersonalViewPage({ view, column, adding, isReady = true, emptyText, emptyHint, children }: Props) {
  useController(hearOfAllEntries);
  const [isLoading, setIsLoading] = useState(true);
  const lists = column.lists$.getValue();
  const addLine = adding && {
    ...adding,
    // New tasks go to the list that was chosen last, or else to the Inbox.
    preferredLists: [...(adding.getRecentLists?.() ?? []), ...lists.filter(isInbox)],
    showsEntriesOf: (of: ListWithFields) => column.filter(of) !== null,
    storageKey: `voxnik-add-item-control:view-${view.type}`,
    ListSelection: ListChooser,
  };

  return (
    <div class="voxnik-personal-view">
      {isLoading && <LateSpinner />}
      {isReady && (
        <VoxnikGroupedListEntries
          {...column}
          view={view}
          badgeConfig={{ oneLine: !voxnikIsOnMobilePhone }}
          addItemControlConfig={addLine}
          onListEntriesChanged={() => setIsLoading(false)}
          groupTitle={linkToList}
          placeholder={hasAddLine => (
            <ContentPlaceholder icon={getSmartList(view.type)?.iconClassNames} title={emptyText}>
              {hasAddLine && emptyHint}
            </ContentPlaceholder>
          )}
        />
      )}
      <MissingListsNotice lists$={column.lists$} />
      {children}
    </div>
  );
}
