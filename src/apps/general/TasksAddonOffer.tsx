import { dismissNote, OnboardingNote } from '@/collection/OnboardingNote';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import { mayInList } from '@/ui/permissions/mayInList';

/** Below the list view of a list without tasks. */
export function TasksAddonOffer({ list }: { list: List }) {
  if (!hasMenuRow('listTaskSettings', { list }) || !mayInList(list, 'updateList')) return null;
  const offer = (
    <DialogToggle
      open={() => chooseMenuRow('listTaskSettings', { list })}
      onResult={() => dismissNote('taskAddonInfoDismissed')}
    >
      {toggle => (
        <button type="button" {...toggle}>
          {t('LIST_VIEW.ONBOARDING')}
        </button>
      )}
    </DialogToggle>
  );
  return <OnboardingNote dismissedBy="taskAddonInfoDismissed" text={offer} />;
}
