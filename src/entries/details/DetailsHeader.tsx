import { useEffect } from 'preact/hooks';
import { SubscriptionBadge } from '@/activity/subscriptions/SubscriptionBadge';
import { VoxnikUserTagsControl } from '@/addons/userTags/VoxnikUserTagsControl';
import { openEntry } from '../openEntry';
import type { EntryInList, ParentData } from '../EntryInterfaces';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { CollectionService } from '@/shell/services';
import { taskDataOf } from '@/shell/taskDataOf';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayInList } from '@/ui/permissions/mayInList';
import { VoxnikUiTaskCheckbox } from '../tasks/VoxnikUiTaskCheckbox';
import { DetailsActions } from './DetailsActions';
import { EntryWhereabouts } from './EntryWhereabouts';
import { NeighbourLink } from './NeighbourLink';
import './DetailsHeader.css';

interface Props extends EntryInList {
  dialog: DialogHandle;
  /** Given in the general details, whose header also shows the tick and the list of the entry. */
  general?: { listElements: Element[]; parentData?: ParentData };
}

const block = 'voxnik-entry-detail-popup-subheader';

export const accessIdOf = (dialog: DialogHandle) => `entry-details-${dialog.id}`;

/**
 * Mounted anew whenever the details change between panel and popup, so that its shortcuts are registered above the
 * popup's.
 */
function Paging({ list, listEntry, dialog, general }: Props) {
  const open = CollectionService();
  const isAmongVisible = !!dialog.dockableAs && open.getList()?.id === list.id && open.indexOfEntry(listEntry) >= 0;
  const [previous, next] = isAmongVisible ? [open.getPreviousEntry(listEntry), open.getNextEntry(listEntry)] : [];
  const goTo = (neighbour: Entry | null | undefined) => neighbour && openEntry({ list, listEntry: neighbour });
  const isDocked = dialog.docked$.getValue();

  useShortcuts(
    'detailsViewPopupOrModalScope',
    {
      // Beside a docked panel, the arrow keys move in the list.
      SWITCH_ITEM: isDocked ? undefined : ({ direction }) => goTo(direction === 1 ? next : previous),
      TOGGLE_MODE(_, event) {
        event.preventDefault();
        if (isDocked) dialog.undock();
        else if (dialog.showDockButton$.getValue()) dialog.dock();
      },
    },
    { accessId: accessIdOf(dialog) },
  );

  if (!isAmongVisible) return general && !general.parentData ? <EntryWhereabouts {...{ list, listEntry }} /> : null;
  return (
    <>
      <NeighbourLink to={previous} label={t('DEPENDENCIES.PREVIOUS')} class={`${block}__previous`} />
      <NeighbourLink to={next} label={t('DEPENDENCIES.NEXT')} />
    </>
  );
}

/** While its details are open, the entry's card is highlighted. This fades the highlight out when they close. */
function fadeCardOf({ uuid }: Entry) {
  const marked = { offset: 0, backgroundColor: 'color-mix(in srgb, var(--accent) 11%, var(--card))' };
  document
    .querySelector(`.voxnik-badge[list-entry-uuid="${CSS.escape(uuid)}"]`)
    ?.animate([marked], { duration: 150, easing: 'ease-out' });
}

export function DetailsHeader({ scrollTop$, ...props }: Props & { scrollTop$: ReadOnlyObservableValue<number> }) {
  const { list, listEntry, dialog, general } = props;
  const taskData = general && taskDataOf({ list, listElements: general.listElements });
  const scrollTop = scrollTop$.getValue();
  useEffect(() => () => fadeCardOf(listEntry), []);
  const close = (
    <Button
      icon={voxnikIsOnMobilePhone ? 'vx vx-back-ios' : 'vx vx-close'}
      label={t(voxnikIsOnMobilePhone ? 'BUTTONS.BACK' : 'BUTTONS.CLOSE')}
      kind={voxnikIsOnMobilePhone ? 'link' : 'plain'}
      onClick={() => void dialog.cancel('cancelButtonClicked')}
    />
  );

  return (
    <div
      class={classNames(
        block,
        scrollTop > 1 && `${block}--floating`,
        listEntry.deprecated_at && !listEntry.movedTo && 'voxnik-details-view-deprecated-listentry',
      )}
    >
      {voxnikIsOnMobile ? close : <Paging key={dialog.docked$.getValue()} {...props} />}
      {general?.parentData && <EntryWhereabouts {...{ list, listEntry }} parentData={general.parentData} />}
      <span class={`${block}__title voxnik-one-line-ellipsis`}>{scrollTop > 50 && listEntry.displayString}</span>
      {listEntry.id && !listEntry.deprecated_at && (
        <SubscriptionBadge listId={listEntry.listId} listEntryId={listEntry.id} />
      )}
      {taskData && (
        <span class={`${block}__tick`}>
          <VoxnikUiTaskCheckbox
            {...{ list, listEntry, taskData }}
            disabled={!!listEntry.deprecated_at || !mayInList(list, 'updateListEntries')}
          />
        </span>
      )}
      {mayInList(list, 'getListEntries') && <VoxnikUserTagsControl listEntry={listEntry} showTagNames />}
      <VoxnikUiActionSheet
        title={t('DETAILS_VIEW.ACTIONS.HEADING')}
        preferredDropdownPositionX="left"
        rows={() => <DetailsActions {...{ list, listEntry, dialog }} listElements={general?.listElements} />}
      >
        {toggle => <Button icon="vx vx-options3" label={t('DETAILS_VIEW.ACTIONS.HEADING')} {...toggle} />}
      </VoxnikUiActionSheet>
      {!voxnikIsOnMobile && close}
    </div>
  );
}
