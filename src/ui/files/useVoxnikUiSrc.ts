import { useLayoutEffect, useState } from 'preact/hooks';
import { useLatest } from '@/shell/components/useLatest';
import { keepAsking } from './keepAsking';
import type { SrcRequest } from './SrcPool';
import { VoxnikUiSrcPool } from './VoxnikUiSrcPool';

export interface SrcOptions extends Pick<SrcRequest, 'cacheResult' | 'priority'> {
  onLoad?(url: string): void;
  onError?(error: unknown): void;
}

/** `<img src={useVoxnikUiSrc(address)} />`: nothing until the source has loaded, and never an earlier source's result. */
export function useVoxnikUiSrc(src: string | null | undefined, options: SrcOptions = {}): string | undefined {
  const [loaded, setLoaded] = useState<{ src: string; url: string }>();
  const latest = useLatest(options);

  useLayoutEffect(() => {
    if (!src) return;
    const use = new AbortController();
    const { cacheResult, priority } = options;
    const { signal } = use;
    keepAsking(() => VoxnikUiSrcPool().load({ src, cacheResult, priority, signal }), {
      signal,
      onLoad(url) {
        setLoaded({ src, url });
        latest.current.onLoad?.(url);
      },
      onError: error => latest.current.onError?.(error),
    });
    return () => {
      use.abort();
      setLoaded(undefined);
    };
  }, [src]);

  return loaded?.src === src ? loaded?.url : undefined;
}

/** The same as a value of `background-image`. The source "none" loads nothing. */
export function useVoxnikUiBackgroundSrc(src: string | null | undefined, options?: SrcOptions): string {
  const url = useVoxnikUiSrc(src === 'none' ? undefined : src, options);
  return url ? `url("${url.replaceAll(/["\\\n\r\f]/g, encodeURIComponent)}")` : 'none';
}
