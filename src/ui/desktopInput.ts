import type { Scope } from '@/shell/Scope';
import { dropLatePresses } from './dialogs/dropLatePresses';
import { dragUsers } from './people/dragUsers';

/** What only people with a mouse and a keyboard need. The first screen does not wait for it. */
export function desktopInput(scope: Scope): void {
  dragUsers(scope);
  dropLatePresses(scope);
}
