import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { getListHref, goToListState } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { Link } from '@/shell/components/Link';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { NotificationCount } from '@/ui/notifications/NotificationCount';
import { isListNew } from '../create/newLists';
import { whenBuilt } from '../create/whenBuilt';
import { ListContextMenu } from '../listDialogs';
import './VoxnikListBadge.css';

async function openWhenBuilt(list: List) {
  const built = await whenBuilt(list);
  if (built) await goToListState({ listShortId: built.shortId, listName: built.name });
}

/** A list's tile. Its name is the link, and lies over all of it. */
export function VoxnikListBadge({ list }: { list: List }) {
  const [isOpening, setIsOpening] = useState(false);
  const isNew = isListNew(list);
  const name = {
    class: 'voxnik-list-badge__name voxnik-one-line-ellipsis',
    title: list.name,
    'aria-label': isNew ? `${list.name} ${t('LIST_BADGE.NEW')}` : undefined,
    children: list.name,
  };

  function open() {
    if (isOpening) return;
    setIsOpening(true);
    void openWhenBuilt(list)
      .catch(reportDialogFailure)
      .finally(() => setIsOpening(false));
  }

  return (
    <div class="voxnik-list-badge voxnik-card">
      {list.isBuilding ? (
        <>
          <span class="voxnik-list-icon">
            <Spinner />
          </span>
          <button type="button" {...name} onClick={open} />
        </>
      ) : (
        <>
          <VoxnikListIcon list={list} bigIcon />
          <Link {...name} draggable={false} href={getListHref({ listShortId: list.shortId, listName: list.name })} />
        </>
      )}
      {!!list.id && (
        <DialogToggle mode="dropdown" preferredDropdownPositionX="left" open={() => ListContextMenu({ list })}>
          {toggle => (
            <Button
              class="voxnik-list-badge__menu"
              icon="vx vx-more2"
              label={t('MORE')}
              aria-label={`${t('MORE')}: ${list.name}`}
              {...toggle}
            />
          )}
        </DialogToggle>
      )}
      {isNew && (
        <span class="voxnik-list-badge__new" aria-hidden>
          {t('LIST_BADGE.NEW')}
        </span>
      )}
      {!isNew && !!list.id && <NotificationCount listId={list.id} />}
    </div>
  );
}
