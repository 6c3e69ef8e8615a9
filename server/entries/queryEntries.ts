/*
 * Finds the entries of a list that a caller gets for a question, in order and page by page. The
 * entries are masked where needed and put in order, the question is compiled into a single test,
 * and that test runs down the ordered entries until the page is full. The shapes at the top
 * describe which questions and orders a request may carry.
 */
import { isLive } from '@/shared/entries/EntryTable';
import { compileFilter } from '@/shared/filters/compileFilter';
import type { FilterScope } from '@/shared/filters/compileTerm';
import { compileScreening } from '@/shared/questions/compileScreening';
import type { SavedEntry } from '@/shared/records/entry';
import type { EntryQuestion } from '@/shared/requests/entryRequests';
import type { Paging } from '@/shared/requests/request';
import { compileOrder } from '@/shared/sorting/compileOrder';
import type { OrderBy } from '@/shared/sorting/getListEntrySortingHandler';
import { settingsOf } from '../accounts/ownUser';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { flag, isRecord, nullable, record, texts } from '../core/shapes';
import { isVisitor, visibleFields } from '../fields/fieldsAsSeenBy';
import { schemaOf } from '../fields/schemaOf';
import { maskFor } from './entriesAsSeenBy';
import { entriesOf } from './HeldEntries';
import { tagLookup } from './lookups';
import { lowerCaseOf } from './lowerCaseOf';

type Reader = Context & Caller;

export const questionShape = {
  filter: nullable(record),
  allowDeprecated: nullable(flag),
  onlyDeprecated: nullable(flag),
  excludeListEntryUUIDs: nullable(texts),
};

/**
 * A criterion may lack its column or have null there, but any other value must be text.
 */
const isCriterion = (given: unknown) => isRecord(given) && typeof (given.column ?? '') === 'string';

export const orderShape = nullable({
  type: ['array', 'object'],
  // One criterion and a list of them are checked alike, and 20 is the most that are accepted.
  customCheck: (given: unknown) => [given].flat().length <= 20 && [given].flat().every(isCriterion),
});

/** The fields, zone, tags and moment by which the caller's filter is read. */
export function filterScopeOf(c: Reader, listId: number): FilterScope {
  const { user } = c;
  return {
    listElements: visibleFields(c, user?.id, listId),
    currentUser: user && { timezone: user.timezone, settings: settingsOf(user, c.appType) },
    userTagAssignments: (user && tagLookup.find(c, { userId: user.id, listId })) ?? [],
    now: c.clock.now(),
    lowerCase: lowerCaseOf(c),
  };
}

/**
 * A list's entries as the caller sees them, for members with the trash. Hidden values decide neither order nor filter.
 */
export function visibleEntries(c: Reader, listId: number, orderBy: OrderBy): readonly SavedEntry[] {
  const schema = schemaOf(c, listId);
  const mask = maskFor(c, c.user?.id, schema);
  if (!mask) return entriesOf(c, listId).inOrder(orderBy, schema);
  const order = compileOrder(orderBy, { listElements: schema.elements, taskData: schema.taskData });
  const all = entriesOf(c, listId).all();
  // Masked before sorting, since the order would otherwise give hidden values away.
  return order.sort((isVisitor(c, c.user?.id, schema.list) ? all.filter(isLive) : all).map(mask));
}

export function compileQuestion(c: Reader, listId: number, question: EntryQuestion): (entry: SavedEntry) => boolean {
  const isConsidered = compileScreening(question);
  // Compiled once for all entries. Without a filter no scope is built at all.
  const matches = question.filter ? compileFilter(question.filter, filterScopeOf(c, listId)) : () => true;
  // The screening comes first, so the filter never runs on an entry that is already ruled out.
  return entry => isConsidered(entry) && matches(entry);
}

/** Looks no further than the page's end. */
export function pageOf<Item>(items: Iterable<Item>, matches: (item: Item) => boolean, paging: Paging): Item[] {
  const page: Item[] = [];
  let toSkip = paging.skip ?? 0;
  for (const item of items) {
    // Asked before the next item is tested, so a limit of 0 gives an empty page without any test.
    if (page.length >= (paging.limit ?? Infinity)) break;
    // Only matching items use up the skip. With a skip of 2, the first two matches lower it to 1
    // and 0, and the third is taken.
    if (matches(item) && toSkip-- <= 0) page.push(item);
  }
  return page;
}

/** The entries that answer a question, ready to be sent. Without `orderBy` in the manual order. */
export const queryEntries = (c: Reader, listId: number, question: EntryQuestion & Paging & { orderBy?: OrderBy }) =>
  pageOf(visibleEntries(c, listId, question.orderBy), compileQuestion(c, listId, question), question);
