import { localStore } from '@/shell/device/storage';

/** Begins the storage keys of all texts that somebody has begun to write, and not saved. */
export const TEXT_DRAFTS = 'voxnik-text-drafts-';

/** In any window of this browser. */
export const hasTextDrafts = () => localStore.has(TEXT_DRAFTS);
