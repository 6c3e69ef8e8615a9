import { groupBy, partition, sortBy } from 'es-toolkit';
import { personsOf } from '@/controls/persons/personsOf';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { ascending } from '@/shared/entries/entryOrder';
import { outlineOf } from '@/shared/entries/outlineOf';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { EntryTest } from '@/shared/filters/compileTerm';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { OutlineTree } from '../common/outline/OutlineTree';

export interface FilterCounts {
  total: number;
  filtered: number;
}

export interface WikiGroup {
  id: string;
  groupName: string;
  /** The page that heads the group. Only the groups of an outline have one. */
  listEntry?: Entry;
  /** Those that pass the filter. */
  children: readonly Entry[];
  /** How many of the children pass the filter. Missing while nothing is filtered. */
  filterCounts?: FilterCounts;
  /**
   * With a filter: whether the page that heads the group matches, so that the group is shown even without matching
   * children.
   */
  matchesFilter?: boolean;
}

interface Question {
  list: List;
  listEntries: readonly Entry[];
  /** A Subentries, Categories or Persons field, else the title. */
  listElement: Element;
  /** Given if `listElement` is a Subentries field. */
  tree: OutlineTree | null;
  /** Null or undefined while nothing is filtered. */
  matches?: EntryTest | null;
  /** The open page. An outline without a filter shows the pages of its level. */
  openUuid?: string;
}

const characters = new Intl.Segmenter();

/** Untitled pages stand last. */
const byTitle = (a: Entry, b: Entry) =>
  ascending(Number(!a.displayString), Number(!b.displayString)) ||
  ascending(a.displayString, b.displayString) ||
  ascending(a.uuid, b.uuid);

/**
 * Without a filter, the pages of one level with their children. With a filter, all levels are shown, each page below
 * its parent.
 */
function groupByPlace(tree: OutlineTree, { listElement, matches, openUuid }: Question): WikiGroup[] {
  const parent = openUuid && tree.parentOf({ uuid: openUuid });
  const level = parent ? tree.childrenOf(parent) : tree.top;
  const heads = matches
    ? tree.inOrder.filter(entry => !tree.parentOf(entry) || tree.childrenOf(entry).length > 0)
    : level;
  // Pages that are not part of the outline yet come last.
  return partition(heads, outlineOf(listElement).isConnected)
    .flat()
    .map(listEntry => ({
      id: listEntry.uuid,
      groupName: listEntry.displayString,
      listEntry,
      children: tree.childrenOf(listEntry),
      matchesFilter: matches ? !tree.parentOf(listEntry) && matches(listEntry) : undefined,
    }));
}

interface IdGrouping {
  name: 'category' | 'person';
  /**
   * Sorted, so that entries with the same labels or people get into the same group, in whatever order these were
   * chosen.
   */
  idsOf(entry: Entry): number[];
  titleOf(ids: number[], first: Entry): string;
}

/** Groups of a single label or person come first, by its id. */
function groupByIds(listEntries: readonly Entry[], { name, idsOf, titleOf }: IdGrouping): WikiGroup[] {
  const groups = new Map<string, { ids: number[]; children: Entry[] }>();
  for (const entry of listEntries.toSorted(byTitle)) {
    const ids = idsOf(entry);
    const group = groups.get(ids.join()) ?? { ids, children: [] };
    groups.set(ids.join(), group);
    group.children.push(entry);
  }
  const [single, others] = partition([...groups.values()], ({ ids }) => ids.length === 1);
  return [...sortBy(single, [({ ids }) => ids[0]!]), ...others].map(({ ids, children }) => ({
    id: `${name}_${ids}`,
    groupName: titleOf(ids, children[0]!),
    children,
  }));
}

function groupByLabels({ listEntries, listElement }: Question) {
  const labels = liveLabels(listElement);
  return groupByIds(listEntries, {
    name: 'category',
    idsOf(entry) {
      const chosen = valueOf(entry, listElement, 'categories') ?? [];
      return labels.map(({ id }) => id).filter(id => chosen.includes(id));
    },
    titleOf: ids =>
      ids.length > 0
        ? ids.map(id => labels.find(label => label.id === id)!.name).join(', ')
        : t('NO_VALUE_FOR_ELEMENT', { element: listElement.name }),
  });
}

const groupByPersons = ({ listEntries, listElement }: Question) =>
  groupByIds(listEntries, {
    name: 'person',
    idsOf: entry => personsOf(entry, listElement).ids.toSorted((a, b) => a - b),
    titleOf(ids, first) {
      const { users } = personsOf(first, listElement);
      const nameOf = (id: number) => users.find(user => user.id === id)?.displayname ?? t('UNKOWN_USER');
      return ids.length > 0 ? ids.map(nameOf).join(', ') : t('WIKI_VIEW.UNASSIGNED');
    },
  });

/** Groups pages by the first letter of their titles. Small and capital letters are different groups. */
function groupByInitial({ list, listEntries }: Question): WikiGroup[] {
  const groups = groupBy(listEntries.toSorted(byTitle), ({ displayString, id }) => {
    const title = getDisplayStringContainer(displayString.trim(), id, { list }).displayString;
    return characters.segment(title).containing(0)!.segment;
  });
  return Object.entries(groups)
    .sort(([a], [b]) => ascending(a, b))
    .map(([id, children]) => ({ id, groupName: id.toUpperCase(), children }));
}

function makeGroups(question: Question): WikiGroup[] {
  if (question.tree) return groupByPlace(question.tree, question);
  switch (elementCategoryOf(question.listElement)?.name) {
    case 'Categories':
      return groupByLabels(question);
    case 'Persons':
      return groupByPersons(question);
    default:
      return groupByInitial(question);
  }
}

export const isFilteredOut = ({ children, filterCounts, matchesFilter }: WikiGroup): boolean =>
  !!filterCounts && children.length === 0 && !matchesFilter;

/** The groups of the wiki's table of contents. With a filter, each group also tells how many of its pages are left. */
export function groupListEntriesByElement(question: Question): WikiGroup[] {
  const { matches } = question;
  const groups = makeGroups(question);
  if (!matches) return groups;
  return groups.map(group => {
    const children = group.children.filter(matches);
    return { ...group, children, filterCounts: { total: group.children.length, filtered: children.length } };
  });
}
