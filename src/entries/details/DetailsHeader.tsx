import { SubscriptionBadge } from '@/activity/subscriptions/SubscriptionBadge';
import { VoxnikUserTagsControl } from '@/addons/userTags/VoxnikUserTagsControl';
import { openEntry } from '../openEntry';
import type { EntryInList } from '../EntryInterfaces';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useShortcuts } from '@/shell/input/useShortcuts';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, CollectionService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { DetailsActions } from './DetailsActions';
import { NeighbourLink } from './NeighbourLink';
import './DetailsHeader.css';

type Props = EntryInList & { dialog: DialogHandle };

const block = 'voxnik-entry-detail-popup-subheader';

export const accessIdOf = (dialog: DialogHandle) => `entry-details-${dialog.id}`;

/** Mounted anew at each change between panel and popup, which puts its keys above those of the popup. */
function Paging({ list, listEntry, dialog }: Props) {
  const open = CollectionService();
  const isAmongVisible = !!dialog.dockableAs && open.getList()?.id === list.id && open.indexOfEntry(listEntry) >= 0;
  const [previous, next] = isAmongVisible ? [open.getPreviousEntry(listEntry), open.getNextEntry(listEntry)] : [];
  const goTo = (neighbour: Entry | null | undefined) => neighbour && openEntry({ list, listEntry: neighbour });
  const isDocked = dialog.docked$.getValue();

  useShortcuts(
    'detailsViewPopupOrModalScope',
    {
      SWITCH_ITEM: ({ direction }) => isDocked || goTo(direction === 1 ? next : previous),
      TOGGLE_MODE(_, event) {
        event.preventDefault();
        if (isDocked) dialog.undock();
        else if (dialog.showDockButton$.getValue()) dialog.dock();
      },
    },
    { accessId: accessIdOf(dialog) },
  );

  if (!isAmongVisible) return null;
  return (
    <>
      <NeighbourLink to={previous} label={t('DEPENDENCIES.PREVIOUS')} class={`${block}__previous`} />
      <NeighbourLink to={next} label={t('DEPENDENCIES.NEXT')} />
    </>
  );
}

export function DetailsHeader({ scrollTop$, ...props }: Props & { scrollTop$: ReadOnlyObservableValue<number> }) {
  const { listEntry, dialog } = props;
  const scrollTop = scrollTop$.getValue();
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
      <span class={`${block}__title voxnik-one-line-ellipsis`}>{scrollTop > 50 && listEntry.displayString}</span>
      {listEntry.id && !listEntry.deprecated_at && (
        <SubscriptionBadge listId={listEntry.listId} listEntryId={listEntry.id} />
      )}
      {!AuthenticationService().isGuest() && <VoxnikUserTagsControl listEntry={listEntry} showTagNames />}
      <VoxnikUiActionSheet
        title={t('DETAILS_VIEW.ACTIONS.HEADING')}
        preferredDropdownPositionX="left"
        rows={() => <DetailsActions {...props} />}
      >
        {toggle => <Button icon="vx vx-options3" label={t('DETAILS_VIEW.ACTIONS.HEADING')} {...toggle} />}
      </VoxnikUiActionSheet>
      {!voxnikIsOnMobile && close}
    </div>
  );
}
