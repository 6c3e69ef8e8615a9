import { loader } from '@/shell/loader';

/** Fetched right after the start, so that a script can nearly always use the helpers without waiting for them. */
export const loadUtils = loader(async () => (await import('./utils/utils')).utils);
