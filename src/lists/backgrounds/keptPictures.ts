import { fileUrl } from '@/platform/url/serverUrls';
import { globals } from '@/shell/globals';
import { VoxnikMobileFileService } from '@/shell/services';
import { displayableUrlOf } from '@/ui/files/fetchDisplayableUrl';
import { VoxnikUiSrcPool } from '@/ui/files/VoxnikUiSrcPool';

const CACHE = 'voxnik-backgrounds';
const MOST_PICTURES = 20;

/** Without a secure connection, or in a private window, the browser may offer none. */
const openCache = () => globalThis.caches?.open(CACHE).catch(() => undefined);

async function keep(cache: Cache, src: string, url: string) {
  await cache.put(src, new Response(await (await fetch(url)).blob()));
  const oldest = (await cache.keys()).slice(0, -MOST_PICTURES);
  await Promise.all(oldest.map(request => cache.delete(request)));
}

/** The pictures of backgrounds, kept on the device so that they show at once and offline. A file never changes. */
export const keptPictures = {
  /** The address holds until the signal is aborted. */
  async load(fileId: string, signal: AbortSignal): Promise<string> {
    if (globals.isMobileApp && VoxnikMobileFileService().isSupported())
      return VoxnikMobileFileService().getBackgroundFileSrc({ fileId });
    const src = fileUrl({ fileId });
    const cache = await openCache();
    const kept = await cache?.match(src);
    if (!kept) {
      const url = await VoxnikUiSrcPool().load({ src, priority: 1, cacheResult: true, signal });
      if (cache) keep(cache, src, url).catch(console.warn);
      return url;
    }
    const url = await displayableUrlOf(await kept.blob());
    if (signal.aborted) URL.revokeObjectURL(url);
    else signal.addEventListener('abort', () => URL.revokeObjectURL(url));
    return url;
  },

  forget: () => void globalThis.caches?.delete(CACHE).catch(console.warn),
};
