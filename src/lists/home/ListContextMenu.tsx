import { useEffect, useState } from 'preact/hooks';
import { dateLocaleHumanized } from '@/localization/dateLocale';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { List, ListStatistics } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { mayInList } from '@/ui/permissions/mayInList';
import { ListActionsService } from '../actions/ListActionsService';
import { ListAccessCount } from '../AccessCount';

function Menu({ dialog, list }: { dialog: DialogHandle; list: List }) {
  const [statistics, setStatistics] = useState<ListStatistics | 'loading' | 'failed'>('loading');
  useEffect(() => {
    VoxnikStore()
      .list(list)
      .loadStatistics()
      .then(setStatistics, () => setStatistics('failed'));
  }, []);

  const figure = (word: (known: ListStatistics) => string | null) =>
    statistics === 'loading' ? t('PROFILE.OFFLINE.SIZE_STRING.LOADING') : statistics !== 'failed' && word(statistics);
  const mayGo = appConfig.get('canListBeDeprecated')({ list });
  const mayArchive = mayGo && mayInList(list, 'deprecateList');
  const mayDelete = mayGo && mayInList(list, 'deleteList');
  const run = (action: 'deprecateList' | 'deleteList') =>
    ListActionsService[action](list).then(() => dialog.cancel(), reportDialogFailure);

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          <VoxnikUiListRow
            icon="vx vx-collection"
            title={entryNameOf({ list, plural: true })}
            subTitle={figure(({ entriesTotal }) => String(entriesTotal))}
          />
          <MenuRow name="listAccess" context={{ list }} subTitle={<ListAccessCount list={list} />} disclosure />
          <VoxnikUiListRow
            icon="vx vx-activities"
            title={t('LIST_STATISTICS.LATEST_ACTIVITY')}
            subTitle={figure(({ lastActivityCreatedAt: time }) => time && dateLocaleHumanized(time))}
          />
        </VoxnikUiListSection>
        {(mayArchive || mayDelete) && (
          <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.SECTIONS.ACTIONS')}>
            {mayArchive && (
              <VoxnikUiListRow
                kind="destructive-action"
                icon="vx vx-archive"
                title={t('BUTTONS.DEPRECATE')}
                onClick={() => run('deprecateList')}
              />
            )}
            {mayDelete && (
              <VoxnikUiListRow
                kind="destructive-action"
                icon="vx vx-delete"
                title={t('BUTTONS.DELETE')}
                onClick={() => run('deleteList')}
              />
            )}
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** A tile's menu: the list's figures, its accesses, and the two ways to be rid of it. */
export const ListContextMenu = ({ list }: { list: List }) =>
  createDialog({ title: list.name, body: ({ dialog }) => <Menu dialog={dialog} list={list} /> });
