import { useRef } from 'preact/hooks';
import { expect, test } from 'vitest';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { useMasonry } from './useMasonry';
import { usePinchToZoom } from './usePinchToZoom';

test('a pinch multiplies the zoom that it began with', async () => {
  const zoom$ = new ObservableValue(1.5);
  function Canvas() {
    const canvas = useRef<HTMLDivElement>(null);
    usePinchToZoom(canvas, zoom$);
    return <div ref={canvas} />;
  }
  const target = (await mount(<Canvas />, 'phone')).container.firstElementChild!;
  const touch = (type: string, ...places: number[]) => {
    const touches = places.map((clientX, identifier) => new Touch({ identifier, target, clientX }));
    target.dispatchEvent(new TouchEvent(type, { touches }));
    return zoom$.getValue();
  };

  touch('touchstart', 0, 100);
  expect([touch('touchmove', 0, 150), touch('touchmove', 0, 200)]).toEqual([2.25, 3]);
  touch('touchstart', 50, 50);
  expect(touch('touchmove', 0, 200)).toBe(3);
});

test('a tile of a wall spans the rows that its content needs, also after that has grown', async () => {
  function Wall({ height }: { height: number }) {
    const grid = useRef<HTMLDivElement>(null);
    useMasonry(grid);
    return (
      <div ref={grid} style="display: grid; grid-auto-rows: 10px; row-gap: 10px">
        <article>
          <div style={`height: ${height}px`} />
        </article>
      </div>
    );
  }
  const { container, rerender } = await mount(<Wall height={95} />);
  const span = () => container.querySelector('article')!.style.gridRowEnd;
  expect(span()).toBe('span 6');
  rerender(<Wall height={200} />);
  await expect.poll(span).toBe('span 11');
});
