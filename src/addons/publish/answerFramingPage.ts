import type { UiElement } from '@/lists/navigation/createUiVisibility';
import { getPublicListUrl } from '@/platform/url/getPublicListUrl';
import { listen } from '@/shell/dom/listen';
import { CollectionService, UiVisibilityService } from '@/shell/services';
import { DockService } from '@/ui/dialogs/docks/DockService';
import { appOrigin, readFrameMessage, sendFrameMessage } from './frameMessages';

/**
 * For a page in a frame: the app's own dialog around it may hide parts of the list's page, and is told the address of
 * what the page shows. Any other site that embeds a list neither hears nor changes anything.
 */
export function answerFramingPage(): void {
  const app = { window: window.parent, origin: appOrigin() };
  // Some browsers name the embedding page. If that is another site, we send nothing, since each message would log an
  // error in its console.
  if (location.ancestorOrigins && location.ancestorOrigins[0] !== app.origin) return;
  const [visibility, open] = [UiVisibilityService(), CollectionService()];

  const isKnown = (name: unknown): name is UiElement => Object.hasOwn(visibility.getUiVisibilityMap(), String(name));

  function receive(event: MessageEvent) {
    const names = readFrameMessage(event, app, 'UiVisibilityService.setHiddenUiElements')?.hiddenUiElements;
    if (Array.isArray(names)) visibility.setHiddenUiElements(names.filter(isKnown));
  }

  function report() {
    const [list, view] = [open.getList(), open.getView()];
    if (!list || !view || view.listId !== list.id) return;
    const url = getPublicListUrl({
      listShortId: list.shortId,
      listName: list.name,
      viewShortId: view.shortId,
      hide: visibility.getHiddenUiElements(),
      dockSettings: DockService().dockSettings$.getValue(),
    });
    sendFrameMessage(app, 'PublishListPreviewDialog.setUrl', { url });
  }

  listen(window, 'message', receive);
  DockService().dockSettings$.onChange(report);
  visibility.onChange(report);
  open.onSelectedViewChanged(report);
  open.onSelectedListChanged(report);
  report();
}
