import { createRestClient, type RestClient, type RestSettings, type Send } from '@/sdk/core/server/createRestClient';
import { isError } from '@/shared/constants/errorCodes';
import type { AnyRequestName } from '@/shared/requests/requests';
import { globals } from '@/shell/globals';
import { ErrorDialogService, VoxnikStore } from '@/shell/services';

function explain(error: unknown): never {
  console.warn(Object(error).code ? 'Caught http error:' : 'Unknown error', error);
  if (isError(error, 'API_LIMIT_EXCEEDED')) ErrorDialogService().openApiLimitExceededDialog({ error });
  else if (isError(error, 'DATABASE_IS_MIGRATING', 'LIST_IS_UPGRADING', 'NOT_ELIGIBLE')) {
    ErrorDialogService().openErrorDialog({ error });
  }
  throw error;
}

/** The page's own requests. Errors that concern the whole app open a dialog, and reach the caller all the same. */
export function createApiRestClient(basePath?: RestSettings['basePath']): RestClient<AnyRequestName> {
  const send = createRestClient({
    ...globals,
    basePath,
    fetch: (url, init) => fetch(url, init),
    getHeaders: () => ({
      authorization: VoxnikStore().accessToken().getBearer(),
      'accept-language': document.documentElement.lang,
    }),
  }) as Send;
  return ((name, input) => send(name, input).catch(explain)) satisfies Send as RestClient<AnyRequestName>;
}
