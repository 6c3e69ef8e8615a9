import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { screenPathOf } from '@/platform/url/ownAddresses';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { listen } from '@/shell/dom/listen';

const HIGHEST = 900;
const sandbox = 'allow-scripts allow-popups allow-popups-to-escape-sandbox';

/**
 * Most snippets consist of a single frame of another site. That is shown directly, because its player works only with
 * its own origin, which the sandbox would take away.
 */
function playerOf(html: string) {
  const { children } = new DOMParser().parseFromString(`<body>${html}`, 'text/html').body;
  const frame = children.length === 1 && children[0]!.matches('iframe') ? children[0]! : undefined;
  const src = frame?.getAttribute('src') ?? '';
  if (!frame || !src.startsWith('https://') || !URL.canParse(src) || screenPathOf(new URL(src).origin)) return;
  const [width, height] = ['width', 'height'].map(name => Number(frame.getAttribute(name)));
  const size = width && height ? { aspectRatio: `${width} / ${height}` } : { height: `${height || 320}px` };
  return { src, size };
}

/**
 * Shows markup from another site. Its scripts may run, but never with the origin of this app, from which they could
 * read the person's token.
 */
export function SnippetFrame({ html, title }: { html: string; title: string }) {
  const player = useMemo(() => playerOf(html), [html]);
  const frame = useRef<HTMLIFrameElement>(null);
  const [height, setHeight] = useState(150);
  useLayoutEffect(
    () =>
      listen(window, 'message', ({ source, data }) => {
        const inner = frame.current?.contentWindow;
        if (!inner || source !== inner) return;
        if (data === 'ready') inner.postMessage(html, '*');
        else if (typeof data === 'number') setHeight(Math.min(data, HIGHEST));
      }),
    [html],
  );

  if (!player)
    return (
      <iframe
        ref={frame}
        {...{ title, sandbox }}
        src={getAbsolutePath('embed.html')}
        style={{ height: `${height}px` }}
      />
    );
  return (
    <iframe
      title={title}
      sandbox={`${sandbox} allow-same-origin allow-presentation`}
      allow="fullscreen; encrypted-media; picture-in-picture"
      loading="lazy"
      src={player.src}
      style={player.size}
    />
  );
}
