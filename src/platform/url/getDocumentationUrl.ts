import { serverSetup$ } from '../serverSetup';
import { getPublicListUrl } from './getPublicListUrl';

/** Undefined when the server names no documentation. Called in markup, this follows the server's setup. */
export function getDocumentationUrl(): string | undefined {
  const listShortId = serverSetup$.getValue().knowledgeBaseListShortId;
  return listShortId && getPublicListUrl({ listShortId, hide: ['workspaceLists', 'listName'] });
}
