import type { HTMLAttributes } from 'preact';
import { Icon } from '@/ui/icons/Icon';

type Props = Omit<HTMLAttributes<HTMLElement>, 'class'> & { icon: string; name: string };

/** The small name above a value in the details. With `onClick` it is a button. */
export function SectionName({ icon, name, ...attributes }: Props) {
  const Tag = (attributes.onClick ? 'button' : 'div') as 'div';
  return (
    <Tag class="voxnik-entry-details__name" {...(attributes.onClick && { type: 'button' })} {...(attributes as object)}>
      <Icon name={icon} />
      <span class="voxnik-one-line-ellipsis">{name}</span>
    </Tag>
  );
}
