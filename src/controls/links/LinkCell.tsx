import { valueOf } from '@/shared/records/entry';
import { Link } from '@/shell/components/Link';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import { Icon } from '@/ui/icons/Icon';
import { CellLine } from '../cells/CellLine';
import { mayEdit } from '../cells/mayEdit';
import type { CellProps } from '../FieldType';

/** In a grid, a click on the text edits the link, if the person may do that. A click on the icon always opens it. */
export function LinkCell({ searchWords, isOutsideGrid, ...cell }: CellProps) {
  const link = valueOf(cell.listEntry, cell.listElement, 'link');
  if (link && isOutsideGrid)
    return (
      <Link class="voxnik-link voxnik-one-line-ellipsis" href={link} target="_blank">
        {link}
      </Link>
    );
  return link ? (
    <>
      <CellLine
        class="voxnik-link"
        text={link}
        searchWords={searchWords}
        onClick={() => mayEdit(cell) || openInNewTab(link)}
      />
      <Link class="voxnik-entry-cell-content__open" href={link} target="_blank" tabIndex={-1} aria-label={link}>
        <Icon name="vx vx-link" />
      </Link>
    </>
  ) : null;
}
