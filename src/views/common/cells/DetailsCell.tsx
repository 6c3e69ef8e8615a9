import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { Icon } from '@/ui/icons/Icon';
import type { CellPlace } from '@/ui/scroll/placeColumns';
import type { CellCursor } from './CellCursor';
import { openRow } from './openRow';

interface Props {
  cursor: CellCursor;
  entry: Entry;
  place: CellPlace;
  showsComments: boolean;
}

/** The button that opens an entry. Tab does not stop at it, because there is a shortcut for every cell. */
export const DetailsCell = ({ cursor, entry, place, showsComments }: Props) => (
  <div {...place} class="voxnik-collection-cell voxnik-collection-edit-button-field">
    {showsComments && entry.comment_count > 0 && (
      <span class="voxnik-collection-listentry-comment-count">
        <Icon name="vx vx-comments" />
        {entry.comment_count}
      </span>
    )}
    <button
      type="button"
      class="voxnik-collection-details"
      tabIndex={-1}
      aria-label={t('TABLE_VIEW.OPEN_DETAILS', { entry: entry.displayString })}
      onClick={() => void openRow(cursor, entry)}
    >
      <Icon name="vx vx-enlarge" />
    </button>
  </div>
);
