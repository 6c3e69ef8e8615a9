import { registerMenuRow } from '@/ui/menus/menuRows';
import { VoxnikListAddonsDialog, VoxnikUserAddonsDialog } from './addonDialogs';

export function provideAddons(): void {
  registerMenuRow('listAddons', VoxnikListAddonsDialog);
  registerMenuRow('userAddons', () => VoxnikUserAddonsDialog());
}
