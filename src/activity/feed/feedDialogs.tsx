import { t } from '@/localization/t';
import type { List, Workspace } from '@/shared/records/list';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogOptions } from '@/ui/dialogs/DialogOptions';
import type { FeedTarget } from './FeedTarget';
import { VoxnikUiActivities } from './VoxnikUiActivities';
import { VoxnikUiActivitiesSelectFilter } from './VoxnikUiActivitiesSelectFilter';

const feedDialog = (target: FeedTarget, options: DialogOptions) =>
  createDialog({
    isForm: false,
    maxHeightInDropdownMode: 640,
    ...options,
    dialogClassNames: ['voxnik-feed-dialog', ...(options.dialogClassNames ?? [])],
    body: () => (
      <div class="voxnik-activities-dialog">
        {target.modus !== 'WORKSPACE' && <VoxnikUiActivitiesSelectFilter modus={target.modus} />}
        <DialogContent>
          <VoxnikUiActivities {...target} showContentPlaceholder={target.modus !== 'LIST'} />
        </DialogContent>
      </div>
    ),
  });

export const UserActivitiesDialog = () =>
  feedDialog(
    { modus: 'USER' },
    { title: () => t('HOME_SCREEN.USER_ACTIVITIES'), dialogClassNames: ['voxnik-user-activities-dialog'] },
  );

export const ListActivitiesDialog = ({ list }: { list: List }) =>
  feedDialog({ modus: 'LIST', list }, { title: () => t('ACTIVITIES.ACTIVITIES') });

export const WorkspaceActivitiesDialog = ({ workspace }: { workspace: Workspace }) =>
  feedDialog({ modus: 'WORKSPACE', workspace }, { title: t('WORKSPACE_SETTINGS_DIALOG.TABS.ACTIVITIES') });
