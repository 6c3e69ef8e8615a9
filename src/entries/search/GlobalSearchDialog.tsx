import { useLayoutEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsInsideDesktopApp, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { matchShortcut } from '@/shell/input/matchShortcut';
import { useKeys } from '@/shell/input/useKeys';
import { GlobalAddEntryService } from '@/shell/services';
import { nextFrame } from '@/shell/timing/nextFrame';
import { track } from '@/shell/track';
import { appConfig } from '@/shell/appConfig';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikBadge } from '../card/VoxnikBadge';
import { createGlobalSearch, searchTabs, type GlobalSearch } from './createGlobalSearch';
import { FOCUS_INPUT_EVENT } from './createGlobalSearchService';
import { VoxnikGlobalSearchBreadcrump } from './VoxnikGlobalSearchBreadcrump';
import './GlobalSearchDialog.css';

interface Props {
  c: GlobalSearch;
  dialog: DialogHandle<Entry | null>;
  resolveWithEntry?: boolean;
}

const block = 'voxnik-global-search';

const isSearchShortcut = (event: KeyboardEvent) => matchShortcut('globalScope', event)?.type === 'OPEN_GLOBAL_SEARCH';

function QueryLine({ c, dialog, resolveWithEntry }: Props) {
  const input = useRef<HTMLInputElement>(null);
  function focusQuery() {
    input.current?.focus();
    input.current?.select();
  }
  function selectQuery(event?: KeyboardEvent) {
    event?.preventDefault();
    if (dialog.comeForward()) nextFrame(focusQuery);
    else focusQuery();
  }
  useLayoutEffect(() => eventBus.on(FOCUS_INPUT_EVENT, selectQuery), []);
  // Global shortcuts do not work in a floating dialog or a focused field, so the search handles its own shortcut here.
  useKeys({ accepts: isSearchShortcut, onKey: selectQuery });

  function onKeyDown(event: KeyboardEvent) {
    if (isSearchShortcut(event)) return selectQuery(event);
    // In the desktop app, the shortcut of quick add belongs to the app's menu.
    if (resolveWithEntry || voxnikIsInsideDesktopApp) return;
    if (matchShortcut('globalScope', event)?.type !== 'OPEN_QUICK_ADD') return;
    event.preventDefault();
    void GlobalAddEntryService().openDialog();
  }

  return (
    <div class={`${block}__query`}>
      <VoxnikUiSearch
        ref={input}
        class={`${block}-query-input`}
        model={c.query$}
        autofocus={{ onMobile: true, timeoutOnMobile: voxnikIsOnMobilePhone ? 250 : 100 }}
        onFocus={() => input.current?.select()}
        onKeyDown={onKeyDown}
        onEnter={() => c.onEnter()}
        onEsc={() => void dialog.cancel('escKeyPress')}
      />
      {voxnikIsOnMobilePhone && (
        <Button kind="link" onClick={() => void dialog.cancel('cancelButtonClicked')}>
          {t('BUTTONS.CANCEL')}
        </Button>
      )}
    </div>
  );
}

function Results({ c, dialog, resolveWithEntry }: Props) {
  const { icon, placeholder } = c.selectedTab$.getValue();
  const results = c.results$.getValue();
  const isLoadingMore = c.isLoadingMore$.getValue();
  const hasMore = c.thereAreMoreResults$.getValue();

  if (c.isLoading$.getValue() && !isLoadingMore) return <Spinner block />;
  if (c.searchNeedsToBeSpecified$.getValue()) return <ContentPlaceholder icon={icon} title={t(placeholder)} />;
  if (results.length === 0 && !hasMore)
    return c.hasFailed$.getValue() ? null : (
      <ContentPlaceholder icon={icon} title={<span role="status">{t('GLOBAL_SEARCH.NO_RESULTS')}</span>} />
    );

  function resultClicked({ listEntry }: { listEntry: Entry }) {
    track('searchResultClicked');
    if (resolveWithEntry) void dialog.submitWith(listEntry);
  }

  return (
    <div class={`${block}__results`}>
      <div role="list">
        {results.map(({ workspace, ...entry }) => (
          <div key={entry.listEntry.uuid} role="listitem">
            <VoxnikBadge
              {...entry}
              maxListElements={4}
              openAsModal
              noActionOnOpen={resolveWithEntry}
              onOpen={resultClicked}
            />
            <VoxnikGlobalSearchBreadcrump workspace={workspace} {...entry} />
          </div>
        ))}
      </div>
      {hasMore && (
        <VoxnikUiListRow
          kind="action"
          title={t('GLOBAL_SEARCH.LOAD_MORE_ENTRIES')}
          right={isLoadingMore && <Spinner />}
          onClick={c.loadMore}
        />
      )}
    </div>
  );
}

function Search(given: Omit<Props, 'c'>) {
  const c = useController(createGlobalSearch);
  const props = { ...given, c };
  const { isArchive } = c.selectedTab$.getValue();
  return (
    <>
      <QueryLine {...props} />
      <VoxnikUiTabs
        tabs={searchTabs}
        model={c.selectedTab$}
        getKey={tab => tab.id}
        getTitle={tab => t(tab.title)}
        label={t('GLOBAL_SEARCH.SEARCH')}
      />
      {(isArchive || !appConfig.get('offlineFirst')) && (
        <div class={`${block}__notice`}>
          <OfflineNotice text={isArchive ? 'GLOBAL_SEARCH.ARCHIVE_OFFLINE' : 'LIST_OFFLINE_BADGE.SEARCH_IS_LIMITED'} />
        </div>
      )}
      <DialogContent class={`${block}__content`}>
        <Results {...props} />
      </DialogContent>
    </>
  );
}

/** With `resolveWithEntry`, a click on a result closes the dialog with that entry in place of opening it. */
export const GlobalSearchDialog = ({ resolveWithEntry = false } = {}) =>
  createDialog<Entry | null>({
    title: () => t('GLOBAL_SEARCH.SEARCH'),
    isForm: false,
    showHeader: !voxnikIsOnMobilePhone,
    onlyAcceptSubmitMultilineShortcut: true,
    dialogClassNames: ['voxnik-global-search-dialog'],
    body: ({ dialog }) => <Search dialog={dialog} resolveWithEntry={resolveWithEntry} />,
  });
