import { awaitField } from '@/shell/input/awaitField';
import type { Scope } from '@/shell/Scope';

/** For a node that is being created: awaits its title, on its card or in the details. */
export function awaitTitleField(scope: Scope) {
  const field = awaitField('.voxnik-badge-title-input, .voxnik-entry-details__title [contenteditable]');
  scope.add(field.end);
  return field;
}
