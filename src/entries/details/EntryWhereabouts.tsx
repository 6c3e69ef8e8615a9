import { entryNameOf } from '@/localization/entryNameOf';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { getEntryHref, getListHref } from '@/platform/url/routeTargets';
import { Link } from '@/shell/components/Link';
import type { EntryInList, ParentData } from '../EntryInterfaces';

const addressOf = ({ list, listEntry }: EntryInList) =>
  getEntryHref({ listShortId: list.shortId, entryShortId: listEntry.shortId ?? listEntry.uuid, includeView: false });

/**
 * Links for details that are not shown beside their list: one to the list, and one to the entry from which these were
 * opened.
 */
export function EntryWhereabouts({ parentData, ...entry }: EntryInList & { parentData?: ParentData }) {
  const { list } = entry;
  const { parentList, parentListEntry: parent } = parentData ?? {};
  return (
    <span class="voxnik-entry-detail-popup-subheader__whereabouts">
      {parentData ? (
        <Link href={addressOf(entry)}>
          {t('DETAILS_VIEW.ENTRY_IN_LIST', { entryName: entryNameOf({ list }), listName: list.name })}
        </Link>
      ) : (
        <Link href={getListHref({ listShortId: list.shortId })}>{list.name}</Link>
      )}
      {parentList && parent && (
        <Link href={addressOf({ list: parentList, listEntry: parent })}>
          {t('REFERENCED_BY')}{' '}
          {getDisplayStringContainer(parent.displayString, parent.id, { list: parentList }).displayString}
        </Link>
      )}
    </span>
  );
}
