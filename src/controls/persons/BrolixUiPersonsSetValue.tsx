import { useLayoutEffect, useState } from 'preact/hooks';
import type { PublicUser } from '@/shared/records/user';
import { VoxnikStore } from '@/shell/services';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import type { SetValueProps } from '../FieldType';
import { IdChoice } from '../IdChoice';

export function BrolixUiPersonsSetValue(props: SetValueProps<number[]>) {
  const [found, setFound] = useState<{ users?: PublicUser[]; error?: unknown }>();
  const load = () =>
    VoxnikStore()
      .listUsers({ listId: props.listElement.listId })
      .load()
      .then(
        users => setFound({ users }),
        (error: unknown) => setFound({ error }),
      );
  useLayoutEffect(() => void load(), []);

  if (!found) return <Spinner block />;
  if (!found.users) return <LoadFailure error={found.error} onRetry={load} />;
  const options = found.users.map(user => ({
    id: user.id,
    name: user.fullname,
    left: <VoxnikUserProfile user={user} imageWidth={24} hideTitle />,
  }));
  return <IdChoice {...props} options={options} />;
}
