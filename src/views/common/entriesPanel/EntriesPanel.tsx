import type { ComponentChildren } from 'preact';
import { useCallback, useRef } from 'preact/hooks';
import { followCardSettings, type CardBindings } from '@/collection/entries/followCardSettings';
import { useEntryDrag } from '@/collection/entries/useEntryDrag';
import { VoxnikAddItemControl } from '@/collection/addItem/VoxnikAddItemControl';
import { VoxnikScrollableBadges } from '@/collection/cards/VoxnikScrollableBadges';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import { useLatest } from '@/shell/components/useLatest';
import { useController } from '@/shell/useController';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import type { DragGroup } from '@/ui/drag/DragGroup';
import type { OutsideTargets } from '@/ui/drag/dragTypes';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { createPanelEntries, type PanelEntriesInput } from './createPanelEntries';
import { useStepAside } from './useStepAside';
import './EntriesPanel.css';

interface Props<Id> extends PanelEntriesInput {
  dialog: Pick<DialogHandle, 'setAside' | 'submit' | 'docked$'>;
  searchPlaceholder?(total: number): string;
  /** Between the search and the cards. */
  controls?: ComponentChildren;
  /** Shown without any entries; by default it says that there are no items. */
  empty?: { icon: string; title: string };
  /** Which fields a card shows, and how. Later changes of this prop have no effect. */
  cards?: CardBindings;
  /** Further props of an entry's card. */
  cardOf?(entry: Entry): Partial<VoxnikBadgeProps>;
  swipeMenuOf?(entry: Entry): ComponentChildren;
  /** Where in the view a card can be dropped. With this prop alone, nothing can be dropped into the panel itself. */
  dropTargets?: OutsideTargets<Entry>;
  /** Given if rows of the view can be dropped into the panel: the drag group, and the panel's name in it. */
  drag?: { group: DragGroup<Entry, Id>; id: Id };
  footer?: ComponentChildren;
}

const block = 'voxnik-entries-panel';

function useCardDrag<Id>({ dialog, list$, dropTargets, drag }: Props<Id>) {
  const wasDropped = useRef(false);
  const own = useEntryDrag<Entry, Id>({
    listOf: () => list$.getValue(),
    keyOf: ({ uuid }) => uuid,
    keyboard: false,
    moves: () => !!dropTargets,
    accepts: () => false,
    onDrop: () => undefined,
    outside: dropTargets && {
      ...dropTargets,
      onDrop(entry, target) {
        wasDropped.current = true;
        dropTargets.onDrop(entry, target);
      },
    },
  });
  const group = drag?.group ?? own;
  useStepAside(dialog, group, () => wasDropped.current || !!group.displacement$.getValue()?.isDropped);
  return group;
}

function Cards<Id>(props: Props<Id> & { entries: ReturnType<typeof createPanelEntries> }) {
  const { list$, listElements$, entries, cards = {} } = props;
  const latest = useLatest(props);
  const settings = useController(followCardSettings, cards).getValue();
  const group = useCardDrag(props);
  const zone = useDragContainer(group, { id: props.drag?.id as Id, items: entries.entries$.getValue() ?? [] });
  const [list, listElements] = [list$.getValue(), listElements$.getValue()];
  const cardOf = useCallback(
    (entry: Entry) => ({ ...settings, list, listElements, ...latest.current.cardOf?.(entry) }),
    [settings, list, listElements],
  );
  const swipeMenuOf = useCallback((entry: Entry) => latest.current.swipeMenuOf?.(entry), []);
  return (
    <VoxnikScrollableBadges
      entries={entries}
      zone={zone as ReturnType<typeof useDragContainer<Entry, never>>}
      voxnikBadge={cardOf}
    >
      {swipeMenuOf}
    </VoxnikScrollableBadges>
  );
}

/**
 * The body of a dockable dialog beside a view. It lists entries that the view does not show, follows their changes and
 * lets them be dragged into the view.
 */
export function EntriesPanel<Id = undefined>(props: Props<Id>) {
  const { dialog, list$, searchPlaceholder, controls, footer } = props;
  const entries = useController(createPanelEntries, props);
  const [error, isLoading] = [entries.loadError$.getValue(), !entries.entries$.getValue()];
  const total = entries.filteredTotal$.getValue();
  const { icon, title } = props.empty ?? {
    icon: 'vx vx-unconnected-items4',
    title: t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.NO_ENTRIES', {
      entryNamePlural: entryNameOf({ list: list$.getValue(), plural: true }),
    }),
  };
  return (
    <>
      <DialogContent withoutScrollbar class={block}>
        <VoxnikUiSearch
          model={entries.query$}
          {...(searchPlaceholder && { placeholder: searchPlaceholder(total) })}
          onFocus={(_, { target }) => (target as HTMLInputElement).select()}
          // An empty field leaves Esc to the dropdown, which it closes.
          resetOnEsc={entries.query$.getValue() !== ''}
          // A docked panel opens together with its view, which must keep the keyboard.
          autofocus={!dialog.docked$.getValue()}
        />
        {controls}
        {error ? (
          <LoadFailure error={error} onRetry={entries.reload} />
        ) : isLoading ? (
          <Spinner block />
        ) : (
          <>
            {total === 0 && <ContentPlaceholder icon={icon} title={title} />}
            <Cards {...props} entries={entries} />
          </>
        )}
      </DialogContent>
      {footer}
    </>
  );
}

/** The usual footer: a box for new entries, for those who may make them. */
export const AddToPanel = ({ list, filter }: { list: List; filter?(): FilterTree | null | undefined }) =>
  mayInList(list, 'createListEntries') ? (
    <DialogFooter class={`${block}__add`}>
      <VoxnikAddItemControl list={list} autofocus={false} getFilter={filter} />
    </DialogFooter>
  ) : null;
