import { service } from '@/shell/service';
import { VoxnikStore } from '@/shell/services';
import { fetchDisplayableUrl } from './fetchDisplayableUrl';
import { SrcPool } from './SrcPool';

/** The page's pictures and previews, loaded with the person's token and forgotten with it. */
export const VoxnikUiSrcPool = service<SrcPool>('VoxnikUiSrcPool');

VoxnikUiSrcPool.provide(() => {
  const pool = new SrcPool(fetchDisplayableUrl);
  VoxnikStore()
    .accessToken()
    .subscribe(() => pool.clear());
  return pool;
});
