import { useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { openEntry } from '@/entries/openEntry';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import { VirtualList, type VirtualListApi } from '@/ui/scroll/VirtualList';
import type { Wiki } from './createWiki';
import { createWikiSearch } from './createWikiSearch';
import type { WikiGroup } from './groupListEntriesByElement';
import { VoxnikWikiFilterBadge } from './VoxnikWikiFilterBadge';

const block = 'voxnik-wiki-view';
const ROW_HEIGHT = 36;

interface Row {
  key: string;
  /** Without a page it is the heading of a group. */
  listEntry?: Entry;
  title?: string;
  look?: 'indent' | 'parent';
}

const rowsOf = ({ id, groupName, listEntry, children }: WikiGroup): Row[] => [
  { key: id, listEntry, title: groupName },
  ...children.map(child => ({
    key: `${id} ${child.uuid}`,
    listEntry: child,
    look: listEntry && ('indent' as const),
  })),
];

function PageRow({ wiki, row: { listEntry, title, look } }: { wiki: Wiki; row: Row }) {
  if (!listEntry)
    return (
      <div class={`${block}__navbar-group`} role="heading" aria-level={3}>
        {title}
      </div>
    );
  const isCurrent = wiki.page$.getValue()?.listEntry.uuid === listEntry.uuid;
  return (
    <VoxnikUiListRow
      class={`${block}__navbar-entry ${look ? `${block}__navbar-entry--${look}` : ''}`}
      icon={look === 'parent' ? 'vx vx-back-ios' : 'vx vx-page'}
      title={wiki.nameOf(listEntry)}
      href={wiki.hrefOf(listEntry)}
      current={isCurrent}
    />
  );
}

function AddRow({ wiki }: { wiki: Wiki }) {
  const list = wiki.list$.getValue();
  const openWhenThere = useController(scope => ({ uuid }: Entry) => {
    const find = (entries: readonly Entry[]) => entries.find(entry => entry.uuid === uuid);
    scope.add(ObservableValue.when(wiki.entries$, find, listEntry => openEntry({ list, listEntry })));
  });
  return (
    <DialogFooter>
      <VoxnikUiList look="plain">
        <DialogToggle
          mode="modal"
          open={() => GlobalAddEntryDialog({ selectedList: list, showListSelection: false })}
          onResult={openWhenThere}
        >
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              kind="action"
              icon="vx vx-add"
              title={t('USER_ASSIGNMENTS_VIEW.LISTS.ADD_ENTRY')}
            />
          )}
        </DialogToggle>
      </VoxnikUiList>
    </DialogFooter>
  );
}

/** The body of the dialog that leads through a wiki. */
export function WikiNavigation({ wiki, dialog }: { wiki: Wiki; dialog: DialogHandle }) {
  const { query$, search } = useController(createWikiSearch, wiki);
  const list = useRef<VirtualListApi>(null);
  const page = wiki.page$.getValue();
  const { groups, counts } = wiki.contents$.getValue();
  const parent = page && !wiki.isFiltered() ? wiki.tree$.getValue()?.parentOf(page.listEntry) : undefined;
  const rows = useMemo(
    () => [
      ...(parent ? [{ key: 'parent', listEntry: parent, look: 'parent' as const }] : []),
      ...groups.flatMap(rowsOf),
    ],
    [groups],
  );
  const rowIndex = rows.findIndex(
    ({ listEntry, look }) => look !== 'parent' && listEntry?.uuid === page?.listEntry.uuid,
  );
  useLayoutEffect(() => {
    if (page && rowIndex >= 0) list.current?.scrollToRow({ rowIndex, minimalMovement: true });
  }, [page?.listEntry.uuid]);
  const draw = useMemo(() => (row: Row) => <PageRow wiki={wiki} row={row} />, []);

  return (
    <>
      <DialogContent withoutScrollbar class={`${block}__navbar voxnik-ui-plain`}>
        <VoxnikUiSearch
          value={query$.getValue()}
          onChange={query => {
            search(query);
            list.current?.scrollToRow({ rowIndex: 0 });
          }}
          placeholder={t('WIKI_VIEW.NAVIGATION_DIALOG.SEARCH_PLACEHOLDER')}
          onFocus={(_, { target }) => (target as HTMLInputElement).select()}
          // A docked panel opens together with the wiki, which must keep the keyboard.
          autofocus={!dialog.docked$.getValue() && dialog.mode !== 'modal'}
        />
        <div class={`${block}__navbar-home`}>
          <VoxnikUiListRow
            class={`${block}__navbar-entry`}
            icon="vx vx-home"
            title={t('NAVIGATION.HOME')}
            href={wiki.homeHref()}
            current={!page}
          />
          <VoxnikWikiFilterBadge counts={counts} name={t('WIKI_VIEW.GROUPS_SHOWN')} />
        </div>
        {wiki.isLoaded() && groups.length === 0 && query$.getValue().trim() ? (
          <ContentPlaceholder icon="vx vx-search" title={t('GLOBAL_SEARCH.NO_RESULTS')} />
        ) : (
          <VirtualList
            class={`${block}__navbar-pages`}
            rows={rows}
            keyOf={({ key }) => key}
            rowHeight={ROW_HEIGHT}
            apiRef={list}
          >
            {draw}
          </VirtualList>
        )}
      </DialogContent>
      {mayInList(wiki.list$.getValue(), 'createListEntries') && <AddRow wiki={wiki} />}
    </>
  );
}
