import { getEntryHref, getListHref } from '@/platform/url/routeTargets';
import type { Entry } from '@/shared/records/entry';
import type { List, Workspace } from '@/shared/records/list';
import { Link } from '@/shell/components/Link';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  workspace?: Workspace;
  list: List;
  listEntry?: Entry;
}

/**
 * The place of a result. The link leads to the entry in its list, or only to the list while the entry is not saved and
 * has no address.
 */
export function VoxnikGlobalSearchBreadcrump({ workspace, list, listEntry }: Props) {
  const href = listEntry?.shortId
    ? getEntryHref({ listShortId: list.shortId, entryShortId: listEntry.shortId, entryName: listEntry.displayString })
    : getListHref({ listShortId: list.shortId, listName: list.name });
  return (
    <div class="voxnik-global-search-breadcrump">
      {workspace && (
        <>
          <span class="voxnik-one-line-ellipsis">{WorkspacesAndListsLiveCache().titleOf(workspace)}</span>
          <Icon name="vx vx-scroll-right" />
        </>
      )}
      <Link class="voxnik-one-line-ellipsis" href={href}>
        {list.name}
      </Link>
    </div>
  );
}
