import { expect, onTestFinished, test } from 'vitest';
import { Scope } from '@/shell/Scope';
import { mount } from '@/testing/mount';
import { frames } from '@/testing/realPointer';
import { createEdgeScrolling } from './createEdgeScrolling';

test('a drag that comes in over an edge scrolls back there only once it has left that edge behind', async () => {
  await mount(
    <div id="pane" voxnik-ui-drag-and-drop-scroll="x" style="margin-left:200px;width:600px;overflow:auto">
      <div style="width:3000px;height:50px" />
    </div>,
  );
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const pane = document.querySelector('#pane')!;
  pane.scrollLeft = 1000;
  const scrollEdges = createEdgeScrolling(scope);
  const { left } = pane.getBoundingClientRect();
  async function carryTo(x: number) {
    for (let frame = 0; frame < 5; frame++) {
      scrollEdges(x < 0 ? document.body : pane, { x: left + x, y: 20 });
      await frames(1);
    }
    return pane.scrollLeft;
  }
  expect([await carryTo(-50), await carryTo(20), await carryTo(300)]).toEqual([1000, 1000, 1000]);
  const further = await carryTo(590);
  expect(further).toBeGreaterThan(1000);
  expect(await carryTo(20)).toBeLessThan(further);

  const scrollDown = createEdgeScrolling(scope, { only: 'y' });
  const before = pane.scrollLeft;
  for (let frame = 0; frame < 5; frame++) {
    scrollDown(pane, { x: left + 590, y: 20 });
    await frames(1);
  }
  expect(pane.scrollLeft).toBe(before);
});
