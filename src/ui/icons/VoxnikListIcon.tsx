import type { List } from '@/shared/records/list';
import { isInbox } from '@/shared/todoTags';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { classNames } from '../classNames';
import { Icon } from './Icon';
import './VoxnikListIcon.css';

type Drawable = Partial<Pick<List, 'id' | 'name' | 'iconClassNames' | 'iconColor' | 'iconBackgroundColor'>>;

export interface VoxnikListIconProps {
  /** With an `id`, the icon follows that list; without one, it shows the record as it is. */
  list: Drawable | null | undefined;
  bigIcon?: boolean;
  /** Nothing for a list that has neither a glyph nor a colour. */
  hideIfUnset?: boolean;
}

const block = 'voxnik-list-icon';

/** Cuts the name between visible characters, so that no emoji is split. */
const initialsOf = (name: string) =>
  Array.from(new Intl.Segmenter().segment(name.trim()), ({ segment }) => segment)
    .slice(0, 2)
    .join('');

/** A list's glyph, or else the beginning of its name, in the list's colours. */
export function VoxnikListIcon({ list, bigIcon, hideIfUnset }: VoxnikListIconProps) {
  if (!list) return null;
  const newest = list.id ? WorkspacesAndListsLiveCache().peekList({ id: list.id }) : undefined;
  const { name = '', iconClassNames, iconColor, iconBackgroundColor } = newest ?? list;
  if (hideIfUnset && !iconClassNames && !iconColor && !iconBackgroundColor) return null;
  const glyph = iconClassNames ? `fa ${iconClassNames}` : newest && isInbox(newest) && 'vx vx-inbox';

  return (
    <span
      class={classNames(
        block,
        bigIcon && `${block}--big`,
        iconBackgroundColor && `${block}--with-background`,
        !glyph && `${block}--initials`,
      )}
      style={{ color: iconColor ?? undefined, backgroundColor: iconBackgroundColor ?? undefined }}
      aria-hidden
    >
      {glyph ? <Icon name={glyph} /> : initialsOf(name)}
    </span>
  );
}
