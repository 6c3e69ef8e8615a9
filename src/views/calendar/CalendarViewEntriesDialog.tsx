/*
 * Opens a dialog with one list's entries, from which an entry can be dropped onto a day of the
 * calendar. The tabs write the chosen mode into `dialogMode$`; the title, the search placeholder,
 * the empty state and the date condition of the filter follow from it. A drop reads the day from
 * an attribute of the target, works out the new date values and sends them to the store as an
 * update. A row at the bottom adds a new entry, if the person may create entries in the list.
 */
import { useLayoutEffect } from 'preact/hooks';
import { GlobalAddEntryDialog } from '@/collection/quickAdd/quickAddDialog';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { moveDate } from '@/shared/dates/moveDate';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element as Field } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { VoxnikStore } from '@/shell/services';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import { EntriesPanel } from '../common/entriesPanel/EntriesPanel';
import { DATE_ATTRIBUTE, dropZoneOf, HOVERED_TARGET } from './calendarDrag';
import { entriesPanelModes, type EntriesPanelMode } from './entriesPanelModes';
import './CalendarViewEntriesDialog.css';

interface Input {
  list$: ReadOnlyObservableValue<List>;
  listElements$: ReadOnlyObservableValue<Field[]>;
  /**
   * Read anew for each filter, sort order and drop, so a change of the date field takes effect
   * while the dialog is open.
   */
  dateElement$: ReadOnlyObservableValue<Field>;
  /** Given by a caller that shows the mode outside the panel too. */
  dialogMode$?: ObservableValue<EntriesPanelMode>;
  /** The filter of the page. */
  filterTree$?: ReadOnlyObservableValue<FilterTree | null>;
}

/**
 * One shared observable for callers without a page filter. If it were made while drawing,
 * `filterDependencies` would hold a different object each time.
 */
const noFilter$ = new ObservableValue<FilterTree | null>(null);

function AddRow({ list, dateElement }: { list: List; dateElement: Field }) {
  if (!mayInList(list, 'createListEntries')) return null;
  const open = () =>
    GlobalAddEntryDialog({
      showListSelection: false,
      selectedList: list,
      // The new entry is dated by the same field as the calendar, whatever other date fields the
      // list has.
      getDateElementForList: () => dateElement,
    });
  return (
    <DialogFooter>
      <VoxnikUiList>
        <DialogToggle mode="dropdown" modeOnMobilePhone="modal" open={open}>
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              kind="action"
              icon="vx vx-add"
              title={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list }) })}
            />
          )}
        </DialogToggle>
      </VoxnikUiList>
    </DialogFooter>
  );
}

function Panel({ dialog, ...input }: Input & { dialog: DialogHandle; dialogMode$: ObservableValue<EntriesPanelMode> }) {
  const { list$, listElements$, dateElement$, dialogMode$, filterTree$ = noFilter$ } = input;
  const list = list$.getValue();
  const { text, icon, search } = entriesPanelModes[dialogMode$.getValue()];
  const title = t(text);
  // `createDialog` gets the title only once, on opening, so it has to be set again when a tab
  // changes the mode.
  useLayoutEffect(() => dialog.setTitle(title), [title]);

  // Called by the panel, so it reads the observables at that moment instead of using values from
  // the last drawing. A mode without a `dateType` adds no term, which leaves just the page's
  // filter; otherwise the date condition is combined with that filter.
  function filter() {
    const { dateType } = entriesPanelModes[dialogMode$.getValue()];
    const builder = makeFilterTreeBuilder({ listElements: [] });
    const terms = dateType === undefined ? [] : [builder.dateTerm({ elementId: dateElement$.getValue().id, dateType })];
    return builder.filterTree({ terms, baseTree: filterTree$.getValue() });
  }

  // The day must carry `DATE_ATTRIBUTE`, as its value is passed on unchecked. If `moveDate`
  // returns nothing, no update is sent. A failed update is reported in a dialog.
  function schedule(entry: Entry, day: Element) {
    const value = { listEntry: entry, listElement: dateElement$.getValue() };
    const values = moveDate(value, { toDay: day.getAttribute(DATE_ATTRIBUTE)! });
    const voxnik = VoxnikStore();
    if (values) voxnik.dispatch(voxnik.entry(entry).update(values)).catch(reportDialogFailure);
  }

  return (
    <EntriesPanel
      dialog={dialog}
      list$={list$}
      listElements$={listElements$}
      filter={filter}
      filterDependencies={[dialogMode$, dateElement$, filterTree$]}
      orderBy={() => [
        { elementId: dateElement$.getValue().id, direction: 'desc' },
        { column: 'created_at', direction: 'desc' },
      ]}
      searchesAllFields
      searchPlaceholder={amount => t(search, { amount: String(amount), entryName: entryNameOf({ list, amount }) })}
      controls={
        <VoxnikUiTabs
          class="voxnik-calendar-view-entries-modes"
          tabs={Object.keys(entriesPanelModes) as EntriesPanelMode[]}
          getTitle={mode => t(entriesPanelModes[mode].text)}
          model={dialogMode$}
        />
      }
      empty={{ icon, title: t('GLOBAL_SEARCH.NO_RESULTS') }}
      // The date goes below the title: the panel is too narrow for a time span beside it.
      cards={{
        badgeConfig: { oneLine: false },
        // Of the entry's fields, only the date that places it on the calendar passes this test.
        splitElementsFilter: ({ listElement }) => listElement.id === dateElement$.getValue().id,
      }}
      dropTargets={
        voxnikIsOnMobile
          ? undefined
          : { selector: `.voxnik-calendar-view-day`, hoverClass: HOVERED_TARGET, onDrop: schedule }
      }
      footer={<AddRow list={list} dateElement={dateElement$.getValue()} />}
    />
  );
}

/** One list's entries beside a calendar, from where they are dragged onto a day. */
export function CalendarViewEntriesDialog(input: Input) {
  // Without an observable from the caller, each opening starts with the undated entries. It is
  // created here and not in `Panel`, because the title below needs the mode before the body is
  // drawn.
  const { dialogMode$ = new ObservableValue<EntriesPanelMode>('undated') } = input;
  return createDialog({
    title: t(entriesPanelModes[dialogMode$.getValue()].text),
    dialogClassNames: [
      'voxnik-ui-dialog--full-height',
      'voxnik-calendar-view-undated-entries-dropzone',
      dropZoneOf(input.list$.getValue().id),
    ],
    // `dialogMode$` comes after the spread, so that the default made above also reaches the panel
    // when the input has none.
    body: ({ dialog }) => <Panel {...input} dialogMode$={dialogMode$} dialog={dialog} />,
  });
}
