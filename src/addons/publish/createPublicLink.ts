import { getPublicListUrl } from '@/platform/url/getPublicListUrl';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService } from '@/shell/services';
import { publicOrigin, readFrameMessage, sendFrameMessage } from './frameMessages';

/** In the order in which the address names them. */
const hideableParts = ['filters', 'views', 'workspaceLists', 'listName'] as const;

export type HideablePart = (typeof hideableParts)[number];
export type PublicLink = ReturnType<typeof createPublicLink>;

/**
 * The address under which a published list is shared. Once the preview is loaded, it reports the address, because the
 * person also chooses view and panels in it.
 */
export function createPublicLink(scope: Scope, { list, publicViews }: { list: List; publicViews: readonly View[] }) {
  const shown = CollectionService().getView();
  const view = publicViews.find(({ uuid }) => uuid === shown?.uuid) ?? publicViews[0];
  const urlWith = (hide: readonly string[]) =>
    getPublicListUrl({ listShortId: list.shortId, listName: list.name, viewShortId: view?.shortId, hide });

  const hidden$ = new ObservableValue<readonly HideablePart[]>([]);
  const url$ = new ObservableValue(urlWith([]));
  let frame: HTMLIFrameElement | null = null;
  let isAnswering = false;
  const preview = () => ({ window: frame?.contentWindow, origin: publicOrigin() });

  const tellPreview = () =>
    sendFrameMessage(preview(), 'UiVisibilityService.setHiddenUiElements', { hiddenUiElements: hidden$.getValue() });

  function receive(event: MessageEvent) {
    const given = readFrameMessage(event, preview(), 'PublishListPreviewDialog.setUrl')?.url;
    const url = typeof given === 'string' && URL.canParse(given) ? new URL(given) : undefined;
    if (url?.origin !== publicOrigin()) return;
    isAnswering = true;
    // The preview misses what was switched before it was loaded, and forgets it when it is loaded again.
    const hidden = url.searchParams.get('hide')?.split(',') ?? [];
    if (hidden.toSorted().join() !== hidden$.getValue().toSorted().join()) tellPreview();
    else url$.setValue(url.href);
  }
  scope.add(listen(window, 'message', receive));

  return {
    initialUrl: url$.getValue(),
    url$: url$.readOnly(),
    hidden$: hidden$.readOnly(),

    toggle(part: HideablePart) {
      const hidden = hidden$.getValue();
      hidden$.setValue(hideableParts.filter(each => hidden.includes(each) !== (each === part)));
      if (isAnswering) tellPreview();
      else url$.setValue(urlWith(hidden$.getValue()));
    },

    setPreview: (element: HTMLIFrameElement | null) => void (frame = element),
  };
}
