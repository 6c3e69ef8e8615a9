import type { View } from '@/shared/records/view';
import { validateParameters } from '@/shared/validateParameters';
import type { HostContext } from '../../core/HostContext';
import type { LoadParams } from '../../core/protocol/loads';
import { asAnswer, storeInBackground } from '../fallbacks';

/** The view with which a list opens. It is remembered as the last used one. */
export async function loadPreferredView(
  host: HostContext,
  listId: number,
  wish: LoadParams<'VIEWS', 'loadPreferred'>,
): Promise<View> {
  const { viewType, similarViewAllId, autoCreatePreferredViewType } = validateParameters(wish ?? {}, {
    viewType: { type: ['number', 'string', 'undefined'] },
    similarViewAllId: { type: ['number', 'string', 'undefined'] },
    autoCreatePreferredViewType: { type: ['boolean', 'undefined'] },
  });
  const { data, rest } = host;
  const params = { listAllId: listId };
  const views = data.views(listId);
  const lastUsed = data.lastUsedViews.get(listId)?.uuid;
  const needsType = autoCreatePreferredViewType && typeof viewType === 'number';

  const isWanted = (view: View) =>
    viewType === 'any'
      ? similarViewAllId !== undefined && [view.id, view.shortId, view.uuid].includes(similarViewAllId)
      : view.type === viewType;

  function chooseLocally(): View | undefined {
    const view = views.all().find(isWanted) ?? (lastUsed && !needsType ? views.get(lastUsed) : undefined);
    if (view?.id) {
      rest('PUT users/me/lists/:listAllId/views/preferred', { params, body: { viewId: view.id } }).catch(() => {});
    }
    return view;
  }

  async function askServer(): Promise<View> {
    const similar = similarViewAllId ?? (viewType === undefined ? lastUsed : undefined);
    const query = { viewType, similarViewAllId: similar, autoCreatePreferredViewType };
    try {
      const view = await rest('GET users/me/lists/:listAllId/views/preferred', { params, query });
      storeInBackground(host.merges.onListViewsArrived({ listId, listViews: [view], ...asAnswer }));
      return views.get(view.uuid) ?? view;
    } catch (error) {
      return chooseLocally() ?? (needsType ? undefined : views.all()[0]) ?? Promise.reject(error);
    }
  }

  /** The named view shows at once. If the server holds another one for the right one, the named one has been deleted. */
  function chooseNamed(): View | undefined {
    const named = viewType === 'any' ? views.all().find(isWanted) : undefined;
    const refresh = async ({ uuid }: View) => {
      if ((await askServer()).uuid !== uuid) await host.write(draft => draft.views(listId).delete(uuid));
    };
    if (named?.id) storeInBackground(refresh(named));
    return named;
  }

  const view = (host.isListAvailableOffline(listId) && chooseLocally()) || chooseNamed() || (await askServer());
  if (view.uuid !== lastUsed) {
    storeInBackground(host.write(draft => draft.lastUsedViews.set({ listId, uuid: view.uuid }), asAnswer));
  }
  return view;
}
