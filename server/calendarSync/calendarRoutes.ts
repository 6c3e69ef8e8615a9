/*
 * Connects lists to Google calendars over HTTP. The first two routes run the sign-in popup, which
 * ends by passing a handle for the refresh token to the page that opened it. The page sends that
 * handle back, first to see the calendars it may choose from and then to connect one, either to a
 * new list or to an existing one. Both ways of connecting deal with Google first, then store the
 * connection in a single change and start a sync once that is committed.
 */
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { OutsideCalendars } from '@/shared/requests/integrationRequests';
import type { UserChange } from '../core/change';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { seal } from '../core/secrets';
import { filledText, integer, nullable, oneOf, optional, record, text, time, uuid } from '../core/shapes';
import { authorizeAddress, redeemCode, secretOfHandle, tokenHandle } from '../connections/oauthPopup';
import { t } from '../core/speech';
import { checked } from '../http/readInput';
import { route, slowRoute } from '../http/route';
import { asNewField, furnishWith } from '../lists/furnishList';
import { createList } from '../lists/listChanges';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { templateOf } from '../lists/resourceTags';
import { createView } from '../views/viewChanges';
import { syncSoon } from './calendarSync';
import { connect, connections, disconnect, holderOf, requireFields, requireFree } from './connections';
import { CalendarRefusal, googleClient, googleScope, openGoogleCalendars } from './googleCalendar';

/**
 * Shared by both connecting routes. Here the calendar's id and its name are each optional;
 * `openChosen` insists on exactly one of them. `refreshToken` carries the handle from the popup,
 * not the token itself.
 */
const choiceShape = {
  provider: oneOf(['google']),
  calendarId: optional(filledText(1024)),
  calendarName: optional(filledText()),
  refreshToken: filledText(4000),
  fromDate: nullable(time),
} as const;

interface Choice {
  calendarId?: string;
  calendarName?: string;
  refreshToken: string;
  fromDate?: string | null;
}

type Caller = Context & { user: { id: number } };

function requireProvider(provider: string): void {
  if (provider !== 'google') throw new Refusal('NOT_FOUND', 'REFUSALS.CALENDAR_NOT_SUPPORTED');
}

/**
 * Meant for `catch`. A refusal by Google is logged in full and answered in general words, while
 * any other error, such as a `Refusal` thrown on the way, passes through unchanged.
 */
const inWords = (error: unknown) => {
  if (!(error instanceof CalendarRefusal)) throw error;
  console.warn(error.message);
  throw new Refusal('BAD_REQUEST', 'REFUSALS.GOOGLE_REFUSED');
};

/** Finds the calendar that was chosen, or makes the one that was named. */
async function openChosen(c: Caller, choice: Choice) {
  const { calendarId, calendarName, fromDate } = choice;
  // The two negations are equal when both values are given and when both are missing, so either
  // case is refused.
  if (!calendarId === !calendarName) throw new Refusal('BAD_REQUEST', 'Name one calendar.');
  requireFree(c, { calendarId });
  const token = secretOfHandle(c, choice.refreshToken);
  const calendars = await openGoogleCalendars(c, token);
  // Asked before a calendar may be created, so a failure here does not leave a new calendar
  // behind.
  const profile = await calendars.profile();
  const calendar = calendarName
    ? await calendars.create(calendarName)
    : (await calendars.list()).find(({ id }) => id === calendarId);
  // Reached without a calendar when the chosen id is not among those Google listed.
  if (!calendar) throw new Refusal('NOT_FOUND', 'REFUSALS.CALENDAR_NOT_WRITABLE');
  // `stored` is what the connection needs later, with the token sealed, and `shown` holds the
  // names for display. The calendar's own id stands in when it has no name.
  return {
    stored: {
      calendarId: calendar.id,
      sealedToken: seal(c, token),
      fromDate: fromDate ? isoTime(Date.parse(fromDate)) : null,
    },
    shown: {
      profileId: profile.id,
      profileName: profile.name,
      calendarName: calendar.summaryOverride ?? calendar.summary ?? calendar.id,
    },
  };
}

/** An app's own kind of list when that can hold dates, else one with a title, a date and a description. */
function furnishCalendarList(c: UserChange, list: List): Element[] {
  const own = templateOf(c).fields.map(asNewField);
  // The order matters: the title comes before the notes, and the caller takes the first text field
  // as the title and the second as the description.
  const usual = [
    { name: t('NEW_LIST_TEMPLATE.ELEMENTS.TITLE'), categoryName: 'Textfield' as const },
    { name: t('LIST_ADD_ONS.CALENDAR_SYNC.DATE_ELEMENT'), categoryName: 'Date' as const },
    {
      name: t('DEPENDENCIES.NOTES'),
      categoryName: 'Textfield' as const,
      elementData: { multiline: true },
    },
  ];
  return furnishWith(c, list, own.some(field => field.categoryName === 'Date') ? own : usual);
}

function createConnectedList(
  c: UserChange,
  values: Parameters<typeof createList>[1],
  { stored, shown }: Awaited<ReturnType<typeof openChosen>>,
): List {
  // Filled by the callback while `createList` runs, so the fields are ready as soon as it returns.
  let fields: Element[] = [];
  const list = createList(c, values, (inner, made) => void (fields = furnishCalendarList(inner, made)));
  if (values.defaultViewModus === viewTypes.CALENDAR)
    createView({ ...c, list }, { type: viewTypes.CALENDAR, isPublic: true });
  const [title, description] = fields.filter(field => field.elementcategory === elementCategoryIds.Textfield);
  // Safe to assert, because the template's fields are used only when they include a date and the
  // usual ones have one.
  const date = fields.find(field => field.elementcategory === elementCategoryIds.Date)!;
  // The description may be null, as a template can have just one text field.
  const ids = { titleElementId: title!.id, dateElementId: date.id, descriptionElementId: description?.id ?? null };
  return connect(c, list, { ...stored, ...ids }, shown);
}

const startNow = (c: UserChange, list: List) => {
  // Looks up the connection that `connect` has just stored, so it has to be called after that and
  // within the same change.
  const { id } = connections(c).first({ listId: list.id })!;
  // Waits for the commit, so the sync does not start on a connection that might still be rolled
  // back.
  c.afterCommit(() => syncSoon(c, id));
};

export const calendarRoutes = [
  route(
    'GET users/me/oauth/calendars/:provider',
    c => {
      requireProvider(c.params.provider);
      // Has to match the path of the callback route below, since the browser is sent back there.
      const returnPath = '/api/v1/users/me/oauth/calendars/google/callback';
      return authorizeAddress(c, googleClient(c), { scope: googleScope, returnPath });
    },
    { acceptsCookie: true },
  ),

  slowRoute(
    'GET users/me/oauth/calendars/:provider/callback',
    async c => {
      requireProvider(c.params.provider);
      // Both are optional because a sign-in that was declined comes back without a code.
      const answer = c.query({ state: optional(text(4000)), code: optional(text(4000)) });
      const { refresh_token: token } = await redeemCode(c, googleClient(c), answer);
      // Without a refresh token a later sync could not sign in by itself, so the connection is
      // refused here instead of failing afterwards.
      if (!token) throw new Refusal('FORBIDDEN', 'REFUSALS.GOOGLE_GAVE_NO_LASTING_ACCESS');
      // The opener receives a handle, and `secretOfHandle` turns it back into the token in later
      // requests.
      return { text: t('SERVER.CONNECTED'), messageToOpener: tokenHandle(c, token) };
    },
    { acceptsCookie: true },
  ),

  slowRoute('GET connections/:provider/calendars', async (c): Promise<OutsideCalendars> => {
    requireProvider(c.params.provider);
    const { refreshToken } = c.query({ refreshToken: filledText(4000) });
    const calendars = await openGoogleCalendars(c, secretOfHandle(c, refreshToken));
    const [profile, found] = await Promise.all([calendars.profile(), calendars.list()]).catch(inWords);
    // The same handle goes back for use in the connecting request. `connectedListUUID` marks a
    // calendar that a list already holds and is null for a free one.
    return {
      provider: 'google',
      refreshToken,
      profile,
      calendars: found.map(({ id, summary, summaryOverride }) => ({
        id,
        name: summaryOverride ?? summary ?? id,
        connectedListUUID: holderOf(c, id)?.uuid ?? null,
      })),
    };
  }),

  slowRoute('POST workspaces/:workspaceAllId/connections/calendar', async c => {
    const { listPrototype, ...choice } = c.body({ ...choiceShape, listPrototype: record });
    // The list's values arrive as a loose record and get their own check, which lets in only these
    // three.
    const prototype = checked(listPrototype, {
      name: filledText(),
      uuid: optional(uuid),
      defaultViewModus: optional(oneOf([viewTypes.LIST, viewTypes.CALENDAR])),
    });
    // The calls to Google are finished before the change begins, so it does not have to wait for
    // the network.
    const chosen = await openChosen(c, choice).catch(inWords);
    return c.change(inner => {
      const list = createConnectedList(inner, { ...prototype, workspaceId: inner.workspace.id }, chosen);
      startNow(inner, list);
      return listAsSeenBy(inner, inner.user.id, list);
    });
  }),

  slowRoute('POST lists/:listAllId/connections/calendar', async c => {
    const choice = c.body({
      ...choiceShape,
      titleElementId: integer,
      dateElementId: integer,
      descriptionElementId: nullable(integer),
    });
    // A missing description becomes null, so the checks and the stored connection see the same
    // value.
    const { titleElementId, dateElementId, descriptionElementId = null } = choice;
    const ids = { titleElementId, dateElementId, descriptionElementId };
    // Fields and list are checked before Google is asked, so a request that fails here creates no
    // calendar there.
    requireFields(c, c.list.id, ids);
    requireFree(c, { listId: c.list.id });
    const { stored, shown } = await openChosen(c, choice).catch(inWords);
    // `connect` is evaluated first as an argument, so its row exists when `startNow` looks for it.
    return c.change(inner => startNow(inner, connect(inner, inner.list, { ...stored, ...ids }, shown)));
  }),

  route('DELETE lists/:listAllId/connections/calendar', c => disconnect(c, c.list)),
];
