import { range } from 'es-toolkit';
import { test } from 'vitest';
import { holdAgainst, median } from './measure';
import { FIRST_CARD, openInbox } from './openInbox';
import { FRAME, timePress } from './timePress';

const PRESSES = 40;
const BOX = '.voxnik-add-item-control [role=textbox]';
const SELECTED_CARD = '.voxnik-badge-selected';

// Nothing is warmed up and no press is left out: the first of each kind counts like any other.
test.each([200, 10_000, 50_000])('a list of %i tasks answers keys within a frame', async count => {
  const { page } = await openInbox(count);
  const times = new Map<string, number[]>();
  async function press(name: string, key: string, watched: string) {
    times.set(name, [...(times.get(name) ?? []), await timePress(page, key, watched)]);
  }

  await page.locator(BOX).click();
  for (const n of range(PRESSES)) {
    await page.keyboard.insertText(`New ${n} `);
    await press('typing', 'x', BOX);
    await press('adding', 'Enter', FIRST_CARD);
  }
  for (const _ of range(PRESSES)) await press('arrow', 'ArrowDown', SELECTED_CARD);
  for (const n of range(PRESSES)) await press('jump', n % 2 ? 'Home' : 'End', SELECTED_CARD);
  for (const _ of range(PRESSES)) {
    await page.locator(FIRST_CARD).getByRole('checkbox').focus();
    await press('tick', 'Space', FIRST_CARD);
  }

  for (const [name, samples] of times) {
    console.log(`${count}, ${name}, in their order: ${samples.map(Math.round).join(' ')} ms`);
    holdAgainst(`${count}, ${name}, median`, { value: median(samples), floor: FRAME, atMost: 1 });
    // The two worst may be hiccups of the machine.
    const thirdWorst = samples.toSorted((a, b) => b - a)[2]!;
    holdAgainst(`${count}, ${name}, third-worst`, { value: thirdWorst, floor: FRAME, atMost: 2 });
  }
});
