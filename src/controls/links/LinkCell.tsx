import { valueOf } from '@/shared/records/entry';
import { Link } from '@/shell/components/Link';
import type { CellProps } from '../FieldType';

export function LinkCell({ listEntry, listElement }: CellProps) {
  const link = valueOf(listEntry, listElement, 'link');
  return link ? (
    <Link class="voxnik-link voxnik-one-line-ellipsis" href={link} target="_blank" tabIndex={-1}>
      {link}
    </Link>
  ) : null;
}
