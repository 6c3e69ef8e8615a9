import { t } from '@/localization/t';
import { SubscriptionService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { Followed } from './Followed';
import { unsubscribeWarning } from './unsubscribeWarning';

const UnsubscribeDialog = (followed: Followed) =>
  createDialog({
    title: t('LIST_UNSUBSCRIBE_DROPDOWN.HEADING'),
    body: () => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            <VoxnikUiListRow kind="information" multiline title={unsubscribeWarning(followed)} />
            <VoxnikUiListRow
              kind="action"
              title={t('BUTTONS.UNSUBSCRIBE')}
              onClick={() => void SubscriptionService().unsubscribeMeFrom(followed)}
            />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });

/** Shows while the user follows a list or an entry, and offers to stop. Its dropdown goes with it. */
export function SubscriptionBadge(followed: Followed) {
  if (!SubscriptionService().isUserSubscribedTo(followed)) return null;
  const { listId, listEntryId } = followed;
  const label = t(
    listEntryId ? 'LIST_ENTRY_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED' : 'LIST_UNSUBSCRIBE_DROPDOWN.IS_SUBSCRIBED',
  );
  return (
    <DialogToggle
      key={listEntryId ?? listId}
      mode="dropdown"
      preferredDropdownPositionX={listEntryId ? 'left' : 'right'}
      open={() => UnsubscribeDialog(followed)}
    >
      {toggle => <Button icon="vx vx-subscribe" label={label} {...toggle} />}
    </DialogToggle>
  );
}
