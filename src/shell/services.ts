// The phone book. Types may come from any folder; each service's maker lives with its feature.
import type { Voxnik } from '@/sdk/core/facade/createVoxnik';
import { service } from './service';

/** The data layer's facade: every read, write and data command goes through it. */
export const VoxnikStore = service<Voxnik>('VoxnikStore');
