import type { SavedEntry } from '../records/entry';
import { request, type Paging } from './request';

/** What the client can ask of the hosted service and the local server does not serve: it answers `NOT_FOUND`. */
export const hostedOnlyRequests = {
  'POST users/me/entries/tags': request<{ filteredTotal: number; listEntries: SavedEntry[] }, Paging>('signedIn'),
  'POST users/me/entries/assigned-to/:assignedToUserAllId': request<
    { filteredTotal: number; listEntries: SavedEntry[] },
    Paging
  >('signedIn'),
};
