import { valueOf } from '@/shared/records/entry';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import type { CardValueProps } from '../FieldType';

export const PersonsCardValue = ({ listEntry, listElement, class: className }: CardValueProps) => (
  <span class={className}>
    {valueOf(listEntry, listElement, 'persons_sort')?.map(user => (
      <VoxnikUserProfile key={user.id} user={user} imageWidth={21} />
    ))}
  </span>
);
