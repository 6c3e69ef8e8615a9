import { filePathOf } from '@/platform/url/ownAddresses';
import { keepAsking } from '@/ui/files/keepAsking';
import { VoxnikUiSrcPool } from '@/ui/files/VoxnikUiSrcPool';

const nothingYet = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

/**
 * Loads uploaded pictures, which the browser cannot do by itself: they need the reader's token, and their address may
 * name the host of the other app. They are shown through `srcset`, so that `src` stays as it was written. Sanitised
 * texts never have a `srcset` of their own.
 */
export function showOwnPictures(root: Element, signal: AbortSignal): void {
  for (const picture of root.querySelectorAll('img')) {
    const src = filePathOf(picture.getAttribute('src') ?? '');
    if (!src || (picture.srcset && picture.srcset !== nothingYet)) continue;
    picture.srcset = nothingYet;
    keepAsking(() => VoxnikUiSrcPool().load({ src, signal }), {
      signal,
      onLoad: url => (picture.srcset = url),
      onError: () => (picture.srcset = 'data:,'),
    });
  }
}
