import { useState } from 'preact/hooks';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { VirtualList } from '@/ui/scroll/VirtualList';

const keyOf = (item: string | number) => item;

function Basket({ group, id, items }: { group: DragGroup<string, number>; id: number; items: string[] }) {
  const zone = useDragContainer(group, { id, items });
  return (
    <div ref={zone.ref} class="voxnik-gallery__drop-zone">
      {zone.map(item => (
        <Row key={item} icon="vx vx-drag" title={item} onClick={() => {}} {...zone.item(item)} />
      ))}
    </div>
  );
}

export function DragSection() {
  const [baskets, setBaskets] = useState([
    ['Bread', 'Butter', 'Cheese'],
    ['Tea', 'Honey'],
  ]);
  const group = useDragGroup<string, number>({
    name: 'gallery-baskets',
    keyOf,
    onDrop: ({ item, target, getOrder }) =>
      setBaskets(baskets.map((items, id) => (id === target ? getOrder() : items.filter(other => other !== item)))),
  });
  return (
    <Section header="Drag and drop" footer="Drag, press long, or use Alt with the arrows. Esc gives everything back.">
      <div class="voxnik-gallery__pair">
        {baskets.map((items, id) => (
          <Basket key={id} group={group} id={id} items={items} />
        ))}
      </div>
    </Section>
  );
}

export function LongListSection() {
  const [items, setItems] = useState(() => Array.from({ length: 20_000 }, (_, index) => index + 1));
  const group = useDragGroup<number, string>({
    name: 'gallery-rows',
    keyOf,
    onDrop: move => setItems(move.getOrder()),
  });
  const zone = useDragContainer(group, { id: 'all', items });
  return (
    <Section header="20,000 rows of uneven height">
      <VirtualList
        class="voxnik-gallery__long-list"
        rows={zone.shown}
        canvasRef={zone.ref}
        keyOf={number => number}
        rowHeight={44}
      >
        {number => (
          <Row
            title={`Row ${number}`}
            subTitle={number % 3 === 0 && 'Some more words. '.repeat((number % 7) + 1)}
            onClick={() => {}}
            {...zone.item(number)}
          />
        )}
      </VirtualList>
    </Section>
  );
}
