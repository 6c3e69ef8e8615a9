export type UsageEvent =
  | 'login'
  | 'register'
  | 'registerComplete'
  | 'startStatCounter'
  | 'identify'
  | 'alias'
  | 'logout'
  | 'twoFactorAuthenticationFailed'
  | 'openMyProfile'
  | 'deleteUser'
  | 'enableUserAddon'
  | 'disableUserAddon'
  | 'createTeam'
  | 'goToHome'
  | 'openTeamPage'
  | 'viewSelection'
  | 'addItem'
  | 'entryDetailsShow'
  | 'createChecklist'
  | 'searchResultClicked'
  | 'searchLoadMore'
  | 'openDocumentation'
  | 'openShortcuts'
  | 'importTrello'
  | 'importCsv'
  | 'removeUserFromWorkspace'
  | 'removeUserFromList';

export type UsageDetails = Record<string, string | number | boolean | null>;
type Report = (event: UsageEvent, details?: UsageDetails) => void;

/** Enough for what happens until the server has said whether it wants to know. */
const LONGEST_WAIT = 50;

const waiting: Parameters<Report>[] = [];
let report: Report = (...moment) => void (waiting.length < LONGEST_WAIT && waiting.push(moment));

/** Marks a moment for usage tracking. Nothing leaves the page unless the server names a service that counts them. */
export const track: Report = (event, details) => report(event, details);

/** From now on `next` gets every event, after those that have waited for it. */
export function reportUsageTo(next: Report): void {
  report = next;
  for (const moment of waiting.splice(0)) next(...moment);
}
