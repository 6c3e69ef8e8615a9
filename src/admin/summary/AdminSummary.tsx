/*
 * Shows the number of users, a spinner during each load, and a dash while no number is known; 0
 * stays 0.
 */
import { useController } from '@/shell/useController';
import { Spinner } from '@/ui/icons/Spinner';
import { createSummary } from './createSummary';

export function AdminSummary() {
  const { userCount$, isLoading$ } = useController(createSummary);
  return (
    <section class="voxnik-admin__summary">
      <p>{isLoading$.getValue() ? <Spinner /> : (userCount$.getValue() ?? '–')}</p>
      <h2>Users</h2>
    </section>
  );
}
