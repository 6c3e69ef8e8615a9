import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '@/testing/mount';
import { MapNodeCard } from './MapNodeCard';

test("a node's buttons are reached by Tab, and go when the focus leaves", async () => {
  const buttons = () => ['Add', 'Remove'].map(name => <button key={name}>{name}</button>);
  await mount(
    <>
      <MapNodeCard class="card" showsButtons={false} buttons={buttons}>
        <a href="#card">Card</a>
      </MapNodeCard>
      <a href="#next">Next</a>
    </>,
  );
  // The pointer of an earlier test may lie on the card, which would keep the buttons there.
  await userEvent.hover(page.getByText('Next'));
  const way: string[] = [];
  for (let step = 0; step < 4; step++) {
    await userEvent.tab();
    way.push(document.activeElement!.textContent!);
  }
  expect(way).toEqual(['Card', 'Add', 'Remove', 'Next']);
  await expect.poll(() => document.querySelectorAll('.card button').length).toBe(0);
});
