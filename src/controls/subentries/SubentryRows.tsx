import { useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useObserveSize } from '@/shell/dom/useObserveSize';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { mayInList } from '@/ui/permissions/mayInList';
import type { DetailProps } from '../FieldType';
import { menuRowsOf, removalFrom, swipeButtonsOf, type CardAction } from '../references/CardAction';
import { useFirst } from '../references/relationRows';
import { RelationParts } from '../RelationParts';
import { createOutlineDrag } from './createOutlineDrag';
import type { Subtree } from './createSubtree';
import { maxVisualDepth } from './outlineDragGeometry';
import { ExcessDepth, OutlineToggle } from './outlineMarks';

type Props = DetailProps & { tree: Subtree };

const indentation = { insetPerLevel: 25, minRowWidth: voxnikIsOnMobile ? 250 : 300 };
const insetOf = (depth: number) => `${Math.max(0, depth) * indentation.insetPerLevel}px`;

function actionsOf({ tree, list, listElement, canEdit }: Props, entry: Entry) {
  if (!canEdit) return { levels: [], removal: [], archiving: [] };
  const levels: CardAction[] = [
    { icon: 'vx vx-scroll-left', label: t('CONTROLS.SUBENTRIES.OUTDENT'), run: () => tree.decreaseLevel(entry) },
    { icon: 'vx vx-scroll-right', label: t('CONTROLS.SUBENTRIES.INDENT'), run: () => tree.increaseLevel(entry) },
  ];
  const archiving: CardAction = {
    icon: 'vx vx-archive',
    label: t('ENTRY_ACTIONS.DEPRECATE_ENTRY'),
    kind: 'destructive-action',
    run: () => RelationParts().archiveEntry(entry),
  };
  return {
    levels,
    removal: [removalFrom(listElement, () => tree.takeOut(entry))],
    archiving: mayInList(list, 'deprecateListEntries') ? [archiving] : [],
  };
}

/** Alt with the left or right arrow changes the level, as dragging the row sideways does. */
function changeLevelByKey(event: KeyboardEvent, levels: CardAction[]) {
  const action = levels[['ArrowLeft', 'ArrowRight'].indexOf(event.key)];
  if (!action || !event.altKey || (event.target as Element).closest(':read-write')) return;
  event.preventDefault();
  action.run().catch(reportDialogFailure);
}

/** The subtree as indented cards. */
export function SubentryRows(props: Props) {
  const { tree, list, listElements, listElement, listEntry$ } = props;
  const { Badge } = RelationParts();
  const drag = useController(scope =>
    createOutlineDrag(scope, {
      ...indentation,
      field: listElement,
      getRoot: () => listEntry$.getValue(),
      isCollapsed: tree.isCollapsed,
      open: uuid => tree.setCollapsed(uuid, false),
      onFailure: reportDialogFailure,
    }),
  );
  const [children, dragged] = [tree.children$.getValue(), drag.dragged$.getValue()];
  const rows = tree.outline.unfolded(children, uuid => uuid === dragged || tree.isCollapsed(uuid));
  const { first, moreRow } = useFirst(rows, 100);
  const group = useDragGroup<Entry>({ name: 'voxnik-control-subentries-dnd', ...drag.options });
  const zone = useDragContainer(group, { id: undefined, items: first, disabled: !props.canEdit });

  const column = useRef<HTMLDivElement>(null);
  const [deepest, setDeepest] = useState(1);
  useObserveSize(column, { onSizeChanged: ({ width }) => setDeepest(maxVisualDepth(width, indentation)) });
  const targetDepth = drag.targetDepth$.getValue() ?? 0;
  const hasBranches = children.some(entry => drag.depthOf(entry) > 0);

  function drawRow(entry: Entry) {
    const depth = drag.depthOf(entry);
    const { levels, removal, archiving } = actionsOf(props, entry);
    return (
      <div
        key={entry.uuid}
        {...zone.item(entry, 'voxnik-relation-card voxnik-badge-with-subentries')}
        role="listitem"
        aria-level={depth + 1}
        style={{ '--level-inset': insetOf(entry.uuid === dragged ? targetDepth : Math.min(depth, deepest)) }}
        onKeyDown={event => changeLevelByKey(event, levels)}
      >
        <ExcessDepth levels={depth - deepest} />
        <Badge
          {...{ list, listElements }}
          listEntry={entry}
          maxListElements={2}
          imagePosition="left"
          openAsModal
          prepend={
            hasBranches && (
              <OutlineToggle
                hasChildren={tree.outline.childrenOf(entry).length > 0}
                isCollapsed={tree.isCollapsed(entry.uuid)}
                onToggle={() => tree.setCollapsed(entry.uuid, !tree.isCollapsed(entry.uuid))}
              />
            )
          }
          actionRows={menuRowsOf(removal)}
        />
        <VoxnikUiSwipeMenu left={swipeButtonsOf(levels)} right={swipeButtonsOf([...archiving, ...removal])} />
      </div>
    );
  }

  return (
    <>
      <div ref={column} class="voxnik-relation-cards" style={{ '--drag-inset': insetOf(targetDepth) }}>
        <div ref={zone.ref} role="list">
          {zone.map(drawRow)}
        </div>
      </div>
      {moreRow}
    </>
  );
}
