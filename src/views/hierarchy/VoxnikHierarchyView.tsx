import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { VoxnikAddItemControl } from '@/collection/addItem/VoxnikAddItemControl';
import { useEntryDrag } from '@/collection/entries/useEntryDrag';
import { createOutlineDrag } from '@/controls/subentries/createOutlineDrag';
import { VoxnikTaskProgressBar } from '@/entries/tasks/VoxnikTaskProgressBar';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import { UnconnectedButton } from '../common/entriesPanel/UnconnectedButton';
import { EmptyOutline } from '../common/outline/EmptyOutline';
import type { HierarchyView } from './createHierarchyView';
import { HierarchyPanel } from './HierarchyPanel';
import type { HierarchyContainer } from './HierarchyRow';
import { HierarchyRows } from './HierarchyRows';
import '@/collection/entries/VoxnikGroupedListEntries.css';
import './VoxnikHierarchyView.css';

const column = 'voxnik-grouped-list-entries';
const block = 'voxnik-hierarchy-view';

const indentation = { insetPerLevel: 25, minRowWidth: voxnikIsOnMobile ? 250 : 300 };

function Progress({ view }: { view: HierarchyView }) {
  const [list, listElements] = [view.list$.getValue(), view.listElements$.getValue()];
  return <VoxnikTaskProgressBar {...{ list, listElements }} listEntries={view.outline.tree$.getValue().top} />;
}

/** A component of its own, so that not the whole view is drawn at each change of the outline. */
const Placeholder = ({ view }: { view: HierarchyView }) =>
  view.outline.tree$.getValue().top.length === 0 ? (
    <div class={`${column}__placeholder`}>
      <EmptyOutline />
    </div>
  ) : null;

function Outline({ view }: { view: HierarchyView }) {
  const { outline } = view;
  const list = view.list$.getValue();
  const input = useRef<HTMLDivElement>(null);
  const area = useRef<HTMLDivElement>(null);
  // On touch devices the box for new entries is hidden until the person asks for it.
  const [isAdding, setAdding] = useState(!voxnikIsOnMobile);
  const mayAdd = mayInList(list, 'createListEntries');

  const drag = useController(scope =>
    createOutlineDrag<HierarchyContainer>(scope, {
      ...indentation,
      field: outline.field$.getValue(),
      isOutline: container => container === 'outline',
      isCollapsed: outline.isEntryCollapsed,
      open: uuid => outline.setEntryCollapsed(uuid, false),
      onFailure: reportDialogFailure,
    }),
  );
  const group = useEntryDrag<Entry, HierarchyContainer>({
    ...drag.options,
    // On a phone the panel lies above the outline, so rows move only vertically. Elsewhere they can be dragged sideways
    // into the panel.
    axis: voxnikIsOnMobilePhone ? 'y' : undefined,
    keyboard: false,
    listOf: () => view.list$.getValue(),
    getMinDropzoneHeightDuringDragAndDrop: () => area.current?.clientHeight ?? 0,
  });
  // On a phone the floating copy of a row does not follow the finger sideways. It is indented instead, to show the
  // depth at which the row would land.
  useLayoutEffect(
    () =>
      drag.targetDepth$.stream(depth => {
        const inset = voxnikIsOnMobilePhone && depth !== null ? `${depth * indentation.insetPerLevel}px` : '';
        area.current!.style.setProperty('--drag-inset', inset);
      }),
    [],
  );

  return (
    <div class={`${column} ${block}`}>
      <Portal name="voxnik-navigation-bar:view-specific">
        <UnconnectedButton
          dockableAs="hierarchyUnconnectedEntries"
          panel={dialog => <HierarchyPanel {...{ view, dialog, group }} />}
        />
      </Portal>
      {voxnikIsOnMobile && (
        <Portal name="voxnik-mobile-footer:center">
          <Progress view={view} />
        </Portal>
      )}
      {voxnikIsOnMobile && mayAdd && (
        <Portal name="voxnik-mobile-footer:right">
          <Button
            kind="link"
            icon="vx vx-add"
            label={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list }) })}
            onClick={() => setAdding(true)}
          />
        </Portal>
      )}
      {mayAdd && isAdding && (
        <div class={`${column}__add`}>
          <VoxnikAddItemControl
            ref={input}
            list={list}
            storageKey={`voxnik-add-item-control:${list.id}`}
            autofocus={voxnikIsOnMobile && { onMobile: true }}
            onBlur={({ text }) => voxnikIsOnMobile && setAdding(text !== '')}
            getFilter={() => view.filter$.getValue().buildFilterCriteria()}
            createListEntryPrototype={view.createListEntryPrototype}
          />
        </div>
      )}
      <div ref={area} class={`${column}__rows ${block}__rows`}>
        {view.isLoaded$.getValue() && (
          <HierarchyRows
            {...{ view, drag, group, indentation, area }}
            hasAddItemFocus={() => input.current === document.activeElement}
            setAddItemFocus={hasFocus => input.current?.[hasFocus ? 'focus' : 'blur']()}
          />
        )}
        {view.isLoaded$.getValue() && <Placeholder view={view} />}
      </div>
      {!voxnikIsOnMobile && <Progress view={view} />}
    </div>
  );
}

export const VoxnikHierarchyView = ({ controller }: { controller: HierarchyView }) => (
  <Outline key={controller.outline.field$.getValue().uuid} view={controller} />
);
