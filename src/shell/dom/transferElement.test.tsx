import { expect, test } from 'vitest';
import { mount } from '@/testing/mount';
import { transferElement } from './transferElement';

test('the ghost flies from box to box and leaves nothing behind', async () => {
  const { container } = await mount([100, 300].map(left => <p style={`position:fixed;left:${left}px;width:50px`} />));
  const flight = transferElement({ fromElement: container.firstElementChild, toElement: container.lastElementChild });
  const ghost = document.querySelector('.voxnik-transfer-element-effect')!;
  const animation = ghost.getAnimations()[0]!;

  const leftAt = (time: number) => {
    animation.currentTime = time;
    return Math.round(ghost.getBoundingClientRect().left);
  };
  expect([leftAt(0), leftAt(299)]).toEqual([100, 300]);
  await flight;
  expect(ghost.isConnected).toBe(false);
});
