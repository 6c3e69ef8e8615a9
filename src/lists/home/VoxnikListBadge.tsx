import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { getListHref, goToListState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { Link } from '@/shell/components/Link';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { countNewNotifications } from '@/ui/notifications/countNewNotifications';
import { VoxnikUiNotificationBadge } from '@/ui/notifications/VoxnikUiNotificationBadge';
import { isListNew } from '../create/newLists';
import { ListImportInProgressDialog } from '../listDialogs';
import './VoxnikListBadge.css';

async function openWhenBuilt(list: List) {
  const newest = await WorkspacesAndListsLiveCache().getList(list, { forceReload: true });
  if (newest && !newest.isBuilding) await goToListState({ listShortId: newest.shortId, listName: newest.name });
  else await ListImportInProgressDialog({ list }).open();
}

/** A list's tile on the home screen. */
export function VoxnikListBadge({ list }: { list: List }) {
  const [isOpening, setIsOpening] = useState(false);
  const hasNews = !!list.id && !isListNew(list) && countNewNotifications({ listId: list.id }) > 0;
  const content = (
    <>
      {list.isBuilding ? <Spinner /> : <VoxnikListIcon list={list} bigIcon />}
      <span class="voxnik-one-line-ellipsis">{list.name}</span>
      {isListNew(list) && <span class="voxnik-list-badge__new">{t('LIST_BADGE.NEW')}</span>}
      {hasNews && <VoxnikUiNotificationBadge listId={list.id} />}
    </>
  );
  const look = { class: 'voxnik-list-badge voxnik-card', title: list.name };

  function open() {
    if (isOpening) return;
    setIsOpening(true);
    void openWhenBuilt(list)
      .catch(reportDialogFailure)
      .finally(() => setIsOpening(false));
  }

  return list.isBuilding ? (
    <button type="button" {...look} onClick={open}>
      {content}
    </button>
  ) : (
    <Link {...look} draggable={false} href={getListHref({ listShortId: list.shortId, listName: list.name })}>
      {content}
    </Link>
  );
}
