import { valueOf } from '@/shared/records/entry';
import { Icon } from '@/ui/icons/Icon';
import type { CardValueProps } from '../FieldType';

export const FilesCardValue = ({ listEntry, listElement, class: className }: CardValueProps) => (
  <span class={className} title={listElement.name}>
    <Icon name="vx vx-attachment" label={listElement.name} />
    {valueOf(listEntry, listElement, 'files')!.length}
  </span>
);
