import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { WikiViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { loadFacesOf } from '@/controls/fieldTypes';
import { loadRichTextRenderer } from '@/controls/text/RenderedText';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { getEntryHref, getViewHref } from '@/platform/url/routeTargets';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { homeTextPermission } from '@/shared/edits/homeTextPermission';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { mayInList } from '@/ui/permissions/mayInList';
import { createAllEntries } from '../common/createAllEntries';
import { createFilterTest } from '../common/createFilterTest';
import { OutlineTree } from '../common/outline/OutlineTree';
import { groupListEntriesByElement, isFilteredOut } from './groupListEntriesByElement';

export type Wiki = ReturnType<typeof createWiki>;

/** The types of field by which a wiki is grouped by default. The first that the list has is used. */
const groupingTypes: ElementCategoryName[] = ['Subentries', 'Categories', 'Persons'];

const DEFAULT_WIDTH = 800;
export const LEAST_WIDTH = 500;

const isOfType = (field: Element, ...names: ElementCategoryName[]) =>
  names.some(name => elementCategoryOf(field)?.name === name);

const isNamed = ({ id, shortId, uuid }: Entry, allId: string | undefined) =>
  allId !== undefined && [shortId, uuid, String(id)].includes(allId);

/** A list as a small website: a home page with a table of contents, and a page for each entry. */
export function createWiki(scope: Scope, inputs: ViewInputs<WikiViewSettings>) {
  const { list$, listElements$, filter$, view, openEntryAllId$ } = inputs;
  const { entries$, state$ } = createAllEntries(scope, { list$, onFailure: inputs.onFailure });
  const matches$ = createFilterTest(scope, inputs);
  scope.add(ObservableValue.when(state$, state => state === 'loaded', inputs.onLoaded));
  const whenever = () => true;
  const canShowTexts$ = ObservableValue.fromPromise(loadRichTextRenderer.quietly().then(whenever, whenever), false);

  // ---- Fields

  const textElements = () => listElements$.getValue().filter(field => isOfType(field, 'Textfield') && !field.isPrimary);
  const textElement = () =>
    textElements().find(({ shortId }) => shortId === view.settings.textElementShortId) ?? textElements()[0]!;

  /** The fields whose values can be shown above a page's text. */
  const allowedVisibleElements = () =>
    listElements$
      .getValue()
      .filter(field => !field.isPrimary && field.uuid !== textElement().uuid && !isOfType(field, 'Subentries'));

  const groupingElements = () => [
    ...listElements$.getValue().filter(field => isOfType(field, ...groupingTypes)),
    ...listElements$.getValue().filter(({ isPrimary }) => isPrimary),
  ];
  // Observed by uuid, so that changes of other settings, such as the width, do not group all pages anew.
  const groupByUuid$ = scope.ComputedObservableValue([listElements$, view.settings$], (_, settings) => {
    const fields = groupingElements();
    const chosen = fields.find(({ shortId }) => shortId === settings.groupByElementShortId);
    const [first] = groupingTypes.flatMap(name => fields.find(field => isOfType(field, name)) ?? []);
    return (chosen ?? first ?? fields[0]!).uuid;
  });
  const groupByElement$ = scope.ComputedObservableValue([listElements$, groupByUuid$], (fields, groupByUuid) =>
    fields.find(({ uuid }) => uuid === groupByUuid)!,
  );

  // ---- Pages

  /** The entry whose page is being written. */
  const edited$ = new ObservableValue<Entry | null>(null);
  /**
   * The open page, or null for the home page. If an entry leaves the list while its page is edited, the page stays open
   * until the edit ends.
   */
  const page$ = scope.ComputedObservableValue([openEntryAllId$, entries$, edited$], (allId, entries, edited) => {
    const listEntry = entries.find(entry => isNamed(entry, allId));
    if (listEntry) return { listEntry, hasLeft: false };
    return edited && isNamed(edited, allId) ? { listEntry: edited, hasLeft: true } : null;
  });

  /** Null unless the pages are grouped by a Subentries field. */
  const tree$ = scope.ComputedObservableValue([entries$, groupByElement$], (entries, field) =>
    isOfType(field, 'Subentries') ? new OutlineTree(entries, field) : null,
  );
  const openUuid$ = scope.ComputedObservableValue([page$], page => page?.listEntry.uuid);
  /** The groups that the filter does not remove, with their number and that of all groups. */
  const contents$ = scope.ComputedObservableValue(
    [entries$, groupByElement$, matches$, openUuid$],
    (listEntries, listElement, matches, openUuid) => {
      const [list, tree] = [list$.getValue(), tree$.getValue()];
      const all = groupListEntriesByElement({ list, listEntries, listElement, tree, matches, openUuid });
      const groups = all.filter(group => !isFilteredOut(group));
      return { groups, counts: { total: all.length, filtered: groups.length } };
    },
  );
  scope.add(
    contents$.stream(({ groups }) => {
      const shown = groups.flatMap(({ listEntry, children }) => [...(listEntry ? [listEntry] : []), ...children]);
      inputs.onVisibleEntries([...new Set(shown)]);
    }),
  );

  /** The fields that the view shows above a page's text, as soon as the code to draw them is loaded. */
  const visibleElements$ = scope.AsyncComputedObservableValue(
    [listElements$, view.settings$],
    async () => {
      const fields = view.getVisibleElements(allowedVisibleElements());
      await loadFacesOf(fields);
      return fields;
    },
    [],
  );

  // ---- Width

  const maxWidth$ = new ObservableValue(0);
  const storedWidth = () => view.settings.mainContentWidth ?? `${DEFAULT_WIDTH}px`;

  // Getters in this object read signals. Markup that calls them is drawn again when the value changes.
  return {
    list$,
    listElements$,
    filter$,
    view,
    entries$,
    isLoaded: () => state$.getValue() === 'loaded' && canShowTexts$.getValue(),
    isFiltered: () => !!matches$.getValue(),
    page$,
    edited$,
    tree$,
    contents$,
    maxWidth$,

    mayUpdateEntries: () => mayInList(list$.getValue(), 'updateListEntries'),
    mayUpdateHome: () => mayInList(list$.getValue(), homeTextPermission(view)),

    textElements,
    textElement,
    selectTextElement: (field: Element) => view.extendSettings({ textElementShortId: field.shortId }),
    groupingElements,
    groupByElement$,
    selectGroupByElement: (field: Element) => view.extendSettings({ groupByElementShortId: field.shortId }),
    allowedVisibleElements,
    visibleElements$,

    showsNavigation: () => view.settings.showNavigation ?? true,
    toggleShowNavigation: () => view.extendSettings({ showNavigation: !(view.settings.showNavigation ?? true) }),

    /** The width of the page's column as a CSS value. */
    pageWidth: () => (/^(\d+px|100%)$/.test(storedWidth()) ? storedWidth() : `${DEFAULT_WIDTH}px`),
    selectedWidth: () => (storedWidth() === '100%' ? maxWidth$.getValue() : parseInt(storedWidth()) || DEFAULT_WIDTH),
    selectWidth: (width: number) =>
      view.extendSettings({ mainContentWidth: width >= maxWidth$.getValue() ? '100%' : `${width}px` }),

    /** To be called after a change outside the dialog of the view's settings. The dialog saves by itself. */
    save: () => saveIfAllowed(view),

    nameOf: ({ displayString, id }: Entry) =>
      getDisplayStringContainer(displayString, id, { list: list$.getValue() }).displayString,
    homeHref: () => getViewHref({ viewShortId: view.shortId }),
    /** An entry that the server has not seen yet is found by its uuid. */
    hrefOf: ({ shortId, uuid, displayString }: Entry) =>
      getEntryHref({ entryShortId: shortId ?? uuid, entryName: displayString, viewShortId: view.shortId }),
  };
}
