import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { getAbsolutePath } from '@/platform/url/serverUrls';
import { describedError, type ErrorRecord, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { dayjs } from '@/shared/dates/dayjs';
import type { List, Workspace } from '@/shared/records/list';
import type { OutsideCalendars } from '@/shared/requests/integrationRequests';
import type { BodyOf } from '@/shared/requests/requests';
import type { TextKey } from '@/shared/texts/TextKey';
import { ApiRestClient, VoxnikStore } from '@/shell/services';
import { openPostMessagePopup } from '@/ui/popups/openPostMessagePopup';

export interface CalendarProvider {
  id: string;
  name: string;
  icon: string;
  disabled?: boolean;
}

/** The later two are announced, but cannot be chosen. */
export const calendarProviders: readonly CalendarProvider[] = [
  { id: 'google', name: 'Google Calendar', icon: 'fa fa-google' },
  { id: 'outlook', name: 'Outlook Calendar', icon: 'fa fa-calendar-o', disabled: true },
  { id: 'apple', name: 'Apple Calendar', icon: 'fa fa-apple', disabled: true },
];

/** The list to connect, or the folder for a new one. */
export type CalendarTarget =
  | { list: List; workspace?: undefined }
  | { list?: undefined; workspace: Pick<Workspace, 'id'> };

export const synchronizationModes = [
  { id: 'from-today', translateId: 'LIST_ADD_ONS.CALENDAR_SYNC.MODI.FROM_TODAY' },
  { id: 'from-year', translateId: 'LIST_ADD_ONS.CALENDAR_SYNC.MODI.FROM_YEAR' },
  { id: 'all', translateId: 'LIST_ADD_ONS.CALENDAR_SYNC.MODI.ALL' },
  { id: 'custom', translateId: 'DATE_FILTER_OPERATORS.CUSTOM' },
] as const;

export type SynchronizationMode = (typeof synchronizationModes)[number];

/** From which events and entries are synchronized, with this device's offset; null for all of them. */
export function getFormattedFromDate(mode: SynchronizationMode['id'], customDate?: string | null): string | null {
  if (mode === 'all') return null;
  const day = mode === 'custom' && customDate ? dayjs(customDate) : dayjs();
  return day.startOf(mode === 'from-year' ? 'year' : 'day').format();
}

/** The account's calendars, after it has given its consent in a popup. Call it during a click. */
export async function oAuthCalendars(provider: string): Promise<OutsideCalendars> {
  const refreshToken = await openPostMessagePopup({
    url: getAbsolutePath(`/api/v1/users/me/oauth/calendars/${provider}?scope=read,write`),
    popupName: 'voxnik-calendars',
    width: 500,
    height: 600,
    origin: new URL(getAbsolutePath('/')).origin,
  });
  if (typeof refreshToken !== 'string' || !refreshToken)
    throw new Error('Could not authorize calendars, response was empty.');
  return ApiRestClient()('GET connections/:provider/calendars', { params: { provider }, query: { refreshToken } });
}

/** An error of ours in place of one that explains nothing. */
function explained(error: unknown, fallback: TextKey): ErrorRecord {
  const { code } = (error ?? {}) as Partial<ErrorRecord>;
  const isUnknown = !code || code === VoxnikErrorCodes.UNKNOWN_ERROR.code;
  return describedError('BAD_REQUEST', isUnknown ? t(fallback) : describeError(error));
}

type ListRequest = 'POST workspaces/:workspaceAllId/connections/calendar';
type ConnectionRequest = 'POST lists/:listAllId/connections/calendar';

export async function createListFromCalendar(workspaceAllId: number, body: BodyOf<ListRequest>): Promise<List> {
  if (!VoxnikStore().isOnline()) throw describedError('BAD_REQUEST', t('LISTS.ERRORS.CREATION_FAILED_OFFLINE'));
  return ApiRestClient()('POST workspaces/:workspaceAllId/connections/calendar', {
    params: { workspaceAllId },
    body,
  }).catch(error => {
    throw explained(error, 'LISTS.ERRORS.CREATION_FAILED');
  });
}

export const connectCalendarWithList = (listAllId: number, body: BodyOf<ConnectionRequest>): Promise<null> =>
  ApiRestClient()('POST lists/:listAllId/connections/calendar', { params: { listAllId }, body }).catch(error => {
    throw explained(error, 'ADD_ONS.ERRORS.SAVING_SETTINGS_FAILED');
  });
