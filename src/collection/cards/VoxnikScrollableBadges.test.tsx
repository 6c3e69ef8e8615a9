/*
 * Drags a card with a real pointer from a filled column into an empty zone and checks whether a
 * drop is reported. Both containers belong to one drag group, made by `useEntryDrag` in `Board`.
 * The first case expects the drop, while the others each change one condition that must keep the
 * card where it is.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { provideCardServices } from '@/entries/card/testing/provideCardServices';
import type { RoleId } from '@/shared/constants/roles';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { frames, pointIn, realPointer } from '@/testing/realPointer';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useEntryDrag } from '../entries/useEntryDrag';
import { VoxnikScrollableBadges } from './VoxnikScrollableBadges';

const { list, elements } = makeTodoList();
const [milk, bread] = ['Milk', 'Bread'].map((displayString, at) => makeEntry(at + 1, { displayString })) as [
  Entry,
  Entry,
];

function Column({ id, items, drag }: { id: string; items: Entry[]; drag: DragGroup<Entry, string> }) {
  const zone = useDragContainer(drag, { id, items });
  // The column needs a fixed height, because the cards inside fill a flex column and only rows in
  // view are drawn.
  return (
    <div id={id} style="display:flex;flex-direction:column;width:300px;height:300px">
      <VoxnikScrollableBadges
        entries={{ entries$: new ObservableValue(items), want: () => {} }}
        voxnikBadge={() => ({ list, noActionOnOpen: true })}
        zone={zone}
      />
    </div>
  );
}

/** A drag container without entries, and so without a height of its own. */
function EmptyZone({ drag }: { drag: DragGroup<Entry, string> }) {
  const zone = useDragContainer(drag, { id: 'empty', items: [] });
  // The pointer is aimed at this outer box of 300 px. The zone inside has no height until a drag
  // gives it the minimum of 280 px set in `Board`.
  return (
    <div id="empty" style="width:300px;height:300px">
      <div ref={zone.ref} />
    </div>
  );
}

test.each<[string, { roleId?: RoleId; isChanging?: boolean; isEditing?: boolean }, string[]]>([
  ['arrives', {}, ['Milk to empty']],
  ['stays without the right to change it', { roleId: 'readOnlyListUser' }, []],
  ['stays while another screen is on its way', { isChanging: true }, []],
  ['stays while its neighbour is edited', { isEditing: true }, []],
])(
  'a card dragged into an empty zone %s',
  async (_, { roleId = 'listOwner', isChanging = false, isEditing }, drops) => {
    // Has to run before the board is mounted, so that the cards find their services.
    provideCardServices({ list, elements, roleId, router: { isChanging: () => isChanging } });
    const onDrop = vi.fn();
    function Board() {
      const drag = useEntryDrag<Entry, string>({
        keyOf: entry => entry.uuid,
        listOf: () => list,
        getMinDropzoneHeightDuringDragAndDrop: () => 280,
        onDrop: ({ item, target }) => onDrop(`${item.displayString} to ${target}`),
      });
      return (
        <div style="display:flex">
          <Column id="full" items={[milk, bread]} drag={drag} />
          <EmptyZone drag={drag} />
        </div>
      );
    }
    await mount(<Board />);
    const card = page.getByRole('link', { name: 'Milk' });
    await expect.element(card).toBeVisible();
    // Names Bread although Milk is dragged: an edit of one card must hold back its neighbour too.
    // It is sent after the card is visible, when listeners of the mounted board can hear it.
    if (isEditing) eventBus.emit('voxnik-badge-edit-status-changed', { isEdit: true, listEntry: bread, list });

    const empty = document.getElementById('empty')!;
    const mouse = realPointer('mouse');
    await mouse.down(pointIn(card.element()));
    await mouse.moveTo(pointIn(empty));
    // Gives the drag time to redraw the zones before the button is released.
    await frames(3);
    await mouse.up();
    // `flat` turns the calls [['Milk to empty']] into ['Milk to empty'], so a second drop would
    // fail the test just as a missing one does.
    expect(onDrop.mock.calls.flat()).toEqual(drops);
    // The zone must not keep its drag height afterwards, whether or not a card was dropped.
    expect(empty.querySelector<HTMLElement>('.voxnik-ui-drag-and-drop')!.offsetHeight).toBe(0);
  },
);
