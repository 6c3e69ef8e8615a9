import { countBy, minBy } from 'es-toolkit';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalCalendarSettings } from '@/collection/viewModel/viewSettings';
import { t } from '@/localization/t';
import { takesSingular } from '@/localization/takesSingular';
import { withCount } from '@/localization/withCount';
import { categoryColors } from '@/shared/constants/categoryColors';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { List, Workspace } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { CalendarSource } from '../CalendarSource';

type StoredSource = NonNullable<PersonalCalendarSettings['sources']>[number];

/** A list that the user has put on the personal calendar. */
export interface ResolvedCalendarSource extends CalendarSource {
  color: string;
  visible: boolean;
  workspace: Workspace;
}

export type CalendarSources = ReturnType<typeof createCalendarSources>;

export const dateElementsOf = (listElements: readonly Element[]) =>
  listElements.filter(element => elementCategoryOf(element)?.name === 'Date');

/** A filter for entries in which any field contains the person. Null if the list has no field for people. */
function entriesOfPerson(listElements: readonly Element[], userId: number): FilterTree | null {
  const fields = listElements.filter(element => elementCategoryOf(element)?.name === 'Persons');
  const builder = makeFilterTreeBuilder({ listElements });
  const terms = fields.map(({ id }) => builder.term({ elementId: id, value: [userId] }));
  return terms.length > 0 ? builder.filterTree({ operator: 'OR', terms }) : null;
}

/** The first colour of the palette that the fewest sources have. */
function nextColorFor(sources: readonly StoredSource[]): string {
  const uses = countBy(sources, ({ color }) => color);
  return minBy(categoryColors, ({ colorHex }) => uses[colorHex] ?? 0)!.colorHex;
}

/**
 * The lists on the personal calendar. If a list or its date field cannot be loaded, it is not shown but stays stored,
 * since it may be available again with the next connection. Therefore each change touches only its own list.
 */
export function createCalendarSources(scope: Scope, view: ViewModel<PersonalCalendarSettings>) {
  const voxnik = VoxnikStore();
  const stored$ = scope.ComputedObservableValue([view.settings$], ({ sources }) =>
    Array.isArray(sources) ? sources : [],
  );
  const personId$ = scope.ComputedObservableValue([view.settings$], ({ filterByUserId }) => filterByUserId ?? null);

  const fieldsChanged$ = new ObservableValue({});
  const reloadFields = () => fieldsChanged$.setValue({});
  const listIds$ = scope.ComputedObservableValue([stored$], stored => stored.map(({ listId }) => listId).join());
  let following: Scope | undefined;
  scope.add(
    listIds$.stream(() => {
      following?.destroy();
      following = scope.child();
      for (const { listId } of stored$.getValue()) following.add(voxnik.elements({ listId }).subscribe(reloadFields));
    }),
  );
  scope.add(voxnik.onConnectionChanged(({ onLine }) => void (onLine && reloadFields())));

  /** The fields of each list. Null until they are loaded for the first time. */
  const fields$ = scope.AsyncComputedObservableValue(
    [listIds$, fieldsChanged$],
    async () => {
      const loads = stored$.getValue().map(async ({ listId }) => {
        const listElements = await voxnik.elements({ listId }).load().catch(console.warn);
        return listElements ? [[listId, listElements] as const] : [];
      });
      return new Map((await Promise.all(loads)).flat());
    },
    null,
  );

  const sources$ = scope.ComputedObservableValue(
    [stored$, fields$, personId$, WorkspacesAndListsLiveCache().workspaces$],
    (stored, fields, personId, workspaces) =>
      fields &&
      stored.flatMap(({ listId, dateElementId, color, visible }): ResolvedCalendarSource[] => {
        const workspace = workspaces.find(({ lists }) => lists.some(({ id }) => id === listId));
        const list = workspace?.lists.find(({ id }) => id === listId);
        const listElements = fields.get(listId) ?? [];
        const dateElement = dateElementsOf(listElements).find(({ id }) => id === dateElementId);
        if (!workspace || !list || !dateElement) return [];
        const filter = personId === null ? null : entriesOfPerson(listElements, personId);
        return [{ list, listElements, dateElement, filter, color, visible, workspace }];
      }),
  );

  /** What the calendar shows. While it is narrowed to one person, lists without a field for people are left out. */
  const shown$ = scope.ComputedObservableValue(
    [sources$],
    sources => sources?.filter(({ visible, filter }) => visible && (filter || personId$.getValue() === null)) ?? null,
  );

  function store(sources: StoredSource[]) {
    view.extendSettings({ sources });
    view.save().catch(reportDialogFailure);
  }

  return {
    sources$,
    shown$,
    personId$,

    /** For example "2/3 Calendars" when one of three is hidden. */
    countText(): string {
      const sources = sources$.getValue() ?? stored$.getValue();
      const visible = sources.filter(source => source.visible).length;
      const word = takesSingular(sources.length) ? 'CALENDAR' : 'CALENDARS';
      const count = visible === sources.length ? visible : `${visible}/${sources.length}`;
      return withCount(count, t(`USER_CALENDAR_VIEW.SOURCES_PANEL.${word}`));
    },

    sourceOf: (listId: number) => sources$.getValue()?.find(({ list }) => list.id === listId),

    add(list: List, dateElement: Element) {
      const others = stored$.getValue().filter(({ listId }) => listId !== list.id);
      const color = list.iconBackgroundColor || list.iconColor || nextColorFor(others);
      store([...others, { listId: list.id, dateElementId: dateElement.id, color, visible: true }]);
    },

    change({ list }: ResolvedCalendarSource, changes: Partial<Pick<StoredSource, 'color' | 'visible'>>) {
      store(stored$.getValue().map(each => (each.listId === list.id ? { ...each, ...changes } : each)));
    },

    remove({ list }: ResolvedCalendarSource) {
      store(stored$.getValue().filter(({ listId }) => listId !== list.id));
    },
  };
}
