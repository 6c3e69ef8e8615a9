import { createPortal, type VNode } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { describeError, namedReason } from '@/localization/describeError';
import { sanitizeHtml } from '@/platform/sanitizeHtml';
import { screenPathOf } from '@/platform/url/ownAddresses';
import { textTypes } from '@/shared/constants/formats';
import { escapeUnsafeHtml } from '@/shared/text/escapeHtml';
import { linkProps } from '@/shell/components/Link';
import { convertRichText } from '../../text/convertRichText';
import type { TypedText } from '@/shared/text/TypedText';
import { showOwnPictures } from '../showOwnPictures';
import { embedTargetOf, findEmbedIdentifier } from './embedTargetOf';
import { getEmbedContentForUrl } from './getEmbedContentForUrl';
import '../richText.css';

/** Each embed costs a request. Those beyond this number stay links. */
const MOST_EMBEDS = 50;

async function embed(link: HTMLAnchorElement, signal: AbortSignal, show: (portal: VNode) => void) {
  const url = link.getAttribute('href')!;
  const content = await getEmbedContentForUrl(url);
  if (!content || signal.aborted) return;
  const container = document.createElement('span');
  container.setAttribute('voxnik-inline-component', findEmbedIdentifier(url) ?? '');
  link.replaceWith(container);
  show(createPortal(content, container));
}

/** Why the server embeds nothing from another site stands in the text. After any other failure the link stays. */
function explain(link: HTMLAnchorElement, error: unknown) {
  const reason = embedTargetOf(link.getAttribute('href')!)?.name === 'outside' && namedReason(error);
  link.title = reason ? link.href : describeError(error);
  if (reason) link.textContent = reason;
}

function renderHtmlContent(root: HTMLElement, signal: AbortSignal, show: (portal: VNode) => void) {
  showOwnPictures(root, signal);
  for (const link of root.querySelectorAll<HTMLAnchorElement>('a[href]')) {
    const href = link.getAttribute('href')!;
    if (link.hasAttribute('voxnik-inline') && !link.textContent.trim()) link.textContent = href;
    const path = screenPathOf(href);
    const { onClick } = path ? linkProps(path) : linkProps(href, { target: '_blank' });
    if (onClick) link.addEventListener('click', onClick);
  }
  for (const link of [...root.querySelectorAll<HTMLAnchorElement>('a[href][voxnik-inline]')].slice(0, MOST_EMBEDS))
    embed(link, signal, show).catch(error => explain(link, error));
}

/** Shows a rich text: sanitised, with cards and frames in place of the links that are marked as embeds. */
export function VoxnikEmbedRenderer({ text, textType }: TypedText) {
  const root = useRef<HTMLDivElement>(null);
  const [embeds, setEmbeds] = useState<VNode[]>([]);
  useLayoutEffect(() => {
    setEmbeds([]);
    const life = new AbortController();
    root.current!.innerHTML = sanitizeHtml(escapeUnsafeHtml(convertRichText(text, textType, textTypes.HTML)));
    renderHtmlContent(root.current!, life.signal, portal => setEmbeds(shown => [...shown, portal]));
    return () => life.abort();
  }, [text, textType]);
  return (
    <>
      <div ref={root} class="voxnik-rich-text" />
      {embeds}
    </>
  );
}
