import { localStore } from '@/shell/device/storage';

const POTENTIAL = 'voxnik-potential-referrer-before-register';
const KEPT = 'voxnik-referrer-before-register';
const HOUR = 3_600_000;

function getPotential(): string | null {
  const { referrer, timestamp } = Object(localStore.getJson(POTENTIAL)) as { referrer?: unknown; timestamp?: unknown };
  const isRecent = typeof timestamp === 'number' && Math.floor((Date.now() - timestamp) / HOUR) <= 12;
  return isRecent && typeof referrer === 'string' ? referrer : null;
}

/** Where a visitor came from counts for twelve hours. A registration in that time makes it the user's. */
export const referrerBeforeRegister = {
  get: () => localStore.getItem(KEPT) ?? undefined,

  notice(referrer: string): void {
    if (localStore.getItem(KEPT) === null && getPotential() === null)
      localStore.setJson(POTENTIAL, { referrer, timestamp: Date.now() });
  },

  keep(): void {
    const potential = getPotential();
    if (potential === null) return;
    localStore.setItem(KEPT, potential);
    localStore.removeItem(POTENTIAL);
  },
};
