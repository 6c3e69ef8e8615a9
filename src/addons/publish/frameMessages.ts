import { convertToNonPublicHref, convertToPublicHref } from '@/platform/url/hosts';
import { globals } from '@/shell/globals';

/** All that a published list in a frame and the app's own dialog around it say to each other. */
interface FrameMessages {
  /** To the frame. */
  'UiVisibilityService.setHiddenUiElements': { hiddenUiElements: readonly string[] };
  /** From the frame: the public address of exactly what it shows. */
  'PublishListPreviewDialog.setUrl': { url: string };
}

type FunctionName = keyof FrameMessages;

interface Partner {
  window: Window | null | undefined;
  origin: string;
}

export const publicOrigin = () => new URL(convertToPublicHref(globals.serverUrl)).origin;
export const appOrigin = () => new URL(convertToNonPublicHref(globals.serverUrl)).origin;

/** The browser delivers it only while the window shows a page of that origin. */
export function sendFrameMessage<Name extends FunctionName>(to: Partner, fn: Name, content: FrameMessages[Name]): void {
  to.window?.postMessage({ voxnikCrossDomainWorkaround: true, fn, ...content }, to.origin);
}

/** What the message holds, still unchecked. Undefined unless it is this one and comes from this partner. */
export function readFrameMessage(
  { source, origin, data }: Pick<MessageEvent<unknown>, 'source' | 'origin' | 'data'>,
  from: Partner,
  name: FunctionName,
): Record<string, unknown> | undefined {
  if (!from.window || source !== from.window || origin !== from.origin) return undefined;
  const { voxnikCrossDomainWorkaround: isMarked, fn, ...content } = Object(data) as Record<string, unknown>;
  return isMarked === true && fn === name ? content : undefined;
}
