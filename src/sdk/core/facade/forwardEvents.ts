import { eventBus } from '@/shared/eventBus';
import type { Voxnik } from './createVoxnik';

/** Says the data layer's application events on the root bus. */
export const forwardEvents = (voxnik: Voxnik): (() => void) =>
  voxnik.onLegacyEvent(([name, ...args]) => eventBus.emit(name, ...args));
