import { createRestClient, type RestClient, type RestSettings, type Send } from '@/sdk/core/server/createRestClient';
import { isError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { RequestName } from '@/shared/requests/requests';
import { globals } from '@/shell/globals';
import { ErrorDialogService, VoxnikStore } from '@/shell/services';
import { markAsTold } from '@/ui/dialogs/reportDialogFailure';

function explain(error: unknown): never {
  console.warn(Object(error).code ? 'Caught http error:' : 'Unknown error', error);
  if (isError(error, 'API_LIMIT_EXCEEDED')) ErrorDialogService().openApiLimitExceededDialog({ error });
  else if (isError(error, 'DATABASE_IS_MIGRATING', 'LIST_IS_UPGRADING', 'NOT_ELIGIBLE')) {
    ErrorDialogService().openErrorDialog({ error });
  } else throw error;
  markAsTold(error);
  throw error;
}

/** Gives up when the data layer finds the server out of reach before the answer has begun. An upload takes its time. */
function fetchWhileOnline(url: string, init: RequestInit): Promise<Response> {
  if (init.body instanceof FormData) return fetch(url, init);
  const request = new AbortController();
  init.signal?.addEventListener('abort', () => request.abort(init.signal?.reason));
  const stopWatching = VoxnikStore().onConnectionChanged(
    ({ onLine }) => onLine || request.abort(VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE),
  );
  return fetch(url, { ...init, signal: request.signal }).finally(stopWatching);
}

/** The page's own requests. Errors that concern the whole app open a dialog, and reach the caller all the same. */
export function createApiRestClient(basePath?: RestSettings['basePath']): RestClient<RequestName> {
  const send = createRestClient({
    ...globals,
    basePath,
    fetch: fetchWhileOnline,
    getHeaders: () => ({
      authorization: VoxnikStore().accessToken().getBearer(),
      'accept-language': document.documentElement.lang,
    }),
  }) as Send;
  return ((name, input) => send(name, input).catch(explain)) satisfies Send as RestClient<RequestName>;
}
