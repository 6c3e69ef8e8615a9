/*
 * Runs the docks in a real page, four of them around a main view with toggles inside it, and
 * checks what a person would notice: which panels are where, how wide the main view stays, and
 * what becomes of text, focus and scroll place. Clicks, keys, pointer events and `DockService`
 * drive the screen, and most results are read back from the DOM. Docks slide, so widths and panel
 * lists are polled until they settle. The expected widths follow from 280 px for an inner dock and
 * 400 px for the details.
 */
import type { ComponentChildren } from 'preact';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { eventBus } from '@/shared/eventBus';
import { VoxnikUiInput } from '../../fields/VoxnikUiInput';
import { DialogContent } from '../DialogContent';
import { DialogToggle } from '../DialogToggle';
import { mountWithDialogs } from '../testing/mountWithDialogs';
import { Dock } from './Dock';
import { DockService } from './DockService';

const button = (name: string) => page.getByRole('button', { name, exact: true });
/**
 * The `!` holds while `Screen` is mounted, since it renders its four docks even when they are
 * empty.
 */
const dock = (mode: string) => document.querySelector<HTMLElement>(`[dock-mode=${mode}]`)!;
/**
 * An undocked panel has the role `dialog` and is left out. The names come in DOM order, which the
 * drag test relies on.
 */
const panelsIn = (mode: string) => [...dock(mode).querySelectorAll('[role=region]')].map(panel => panel.ariaLabel);

/**
 * The main view has `flex:1`, so its width is what the docks leave over.
 */
const Screen = ({ children }: { children?: ComponentChildren }) => (
  <div style="display:flex;height:100vh">
    <Dock dockMode="outerLeft" />
    <Dock dockMode="innerLeft" />
    <main style="flex:1">{children}</main>
    <Dock dockMode="innerRight" />
    <Dock dockMode="outerRight" />
  </div>
);

/**
 * The field asks for the focus and the content is 3000 px high, so that a test can tell whether
 * text, focus and scroll place survive.
 */
const Panel = ({ name, dockableAs }: { name: string; dockableAs: string }) => (
  <DialogToggle
    title={name}
    isForm={false}
    dockableAs={dockableAs}
    preferredDockMode="outerRight"
    body={() => (
      <>
        <VoxnikUiInput aria-label="Comment" autofocus />
        <DialogContent>
          <div style="height:3000px" />
        </DialogContent>
      </>
    )}
  >
    {toggle => <button {...toggle}>{name}</button>}
  </DialogToggle>
);

const details = (
  <Screen>
    <Panel name="Details" dockableAs="entryDetails" />
  </Screen>
);

test('undocking and docking keep text, focus and scroll place', async () => {
  const { container } = await mountWithDialogs(details);
  await button('Details').click();
  await page.getByRole('textbox').fill('Half a thought');
  const content = document.querySelector('.voxnik-ui-dialog__content')!;
  content.scrollTop = 700;

  for (const [dockMode, role] of [
    ['none', 'dialog'],
    ['outerRight', 'region'],
  ] as const) {
    DockService().updateDockSettings({ key: 'entryDetails', dockMode });
    await expect.element(page.getByRole(role, { name: 'Details' })).toBeVisible();
    // `content` was found before the loop, so this fails if the panel is rendered anew and not
    // moved.
    expect(dock('outerRight').contains(content)).toBe(dockMode !== 'none');
    expect(!!container.querySelector(':scope > [inert]')).toBe(dockMode === 'none');
    // An element that is taken out of the page and put back normally loses its scroll place and
    // the focus, so both must be carried over on each move.
    expect(content.scrollTop).toBe(700);
    await expect.element(page.getByRole('textbox')).toHaveValue('Half a thought');
    await expect.element(page.getByRole('textbox')).toHaveFocus();
  }
});

test('a panel comes back with its screen until its user closes it, and then leaves the focus alone', async () => {
  const { rerender } = await mountWithDialogs(details);
  async function leaveAndReturn() {
    // The docks stay mounted and only the toggle goes. Waiting for the empty dock makes sure that
    // the panel has left before it returns.
    rerender(<Screen />);
    await expect.poll(() => panelsIn('outerRight')).toEqual([]);
    rerender(details);
  }
  await button('Details').click();
  await expect.element(page.getByRole('textbox')).toHaveFocus();
  await leaveAndReturn();
  await expect.poll(() => panelsIn('outerRight')).toEqual(['Details']);
  // The field has `autofocus`, but a panel that returns with its screen must not take the focus.
  await expect.element(page.getByRole('textbox')).not.toHaveFocus();
  await expect.element(button('Details')).not.toBeInTheDocument();

  await button('Close').click();
  await expect.element(button('Details')).toBeVisible();
  await leaveAndReturn();
  await expect.element(button('Details')).toHaveAttribute('aria-expanded', 'false');
});

// The details take 400 px: 1280 − 400 = 880 and 820 − 400 = 420. On the phone no dock is enabled,
// so they open as a dialog and the main view keeps the full 390 px.
test.each([
  ['desktop', 'region', 880],
  ['tablet', 'region', 420],
  ['phone', 'dialog', 390],
] as const)('on a %s the details are a %s and leave the main view %i px', async (device, role, width) => {
  await mountWithDialogs(details, device);
  await button('Details').click();
  await expect.element(page.getByRole(role, { name: 'Details' })).toBeVisible();
  // While the dock slides, `offsetWidth` gives a value in between. Without a running animation the
  // list is empty and this resolves at once.
  await Promise.all(
    dock('outerRight')
      .getAnimations()
      .map(animation => animation.finished),
  );
  expect(document.querySelector('main')!.offsetWidth).toBe(width);
});

test('the main view keeps 400 px: panels hide with their text, never the one opened last, and return', async () => {
  await mountWithDialogs(
    <Screen>
      <Panel name="Search" dockableAs="globalSearch" />
      <Panel name="News" dockableAs="notifications" />
      <Panel name="Details" dockableAs="entryDetails" />
    </Screen>,
  );
  // Gives the two panels their docks but leaves them closed, so that the clicks below decide the
  // order of opening.
  DockService().updateDockSettings({ key: 'globalSearch', dockMode: 'innerLeft', isOpen: false });
  DockService().updateDockSettings({ key: 'notifications', dockMode: 'innerRight', isOpen: false });
  // A hidden panel stays in the DOM under an inert parent, which is how its text survives, so the
  // selector has to leave it out.
  const shown = () =>
    Array.from(document.querySelectorAll(':not([inert]) > [role=region]'), panel => panel.ariaLabel)
      .sort()
      .join();
  const shows = (panels: string, mainWidth: number) =>
    expect.poll(() => [shown(), document.querySelector('main')!.offsetWidth]).toEqual([panels, mainWidth]);
  const text = (panel: string) => page.getByRole('region', { name: panel }).getByRole('textbox');

  await button('Search').click();
  await text('Search').fill('milk');
  await button('Details').click();
  await shows('Details,Search', 600);
  // All three would leave 1280 − 400 − 280 − 280 = 320 px, less than 400. News was opened last, so
  // Search gives way and 600 px remain.
  await button('News').click();
  await shows('Details,News', 600);

  // Search is still open but hidden. Its toggle brings it forward, and now News gives way.
  await button('Search').click();
  await shows('Details,Search', 600);
  await expect.element(text('Search')).toHaveValue('milk');
  await expect.element(text('Search')).toHaveFocus();

  // Without the details both inner docks fit again: 1280 − 280 − 280 = 720. News returns without a
  // click.
  await page.getByRole('region', { name: 'Details' }).getByRole('button', { name: 'Close' }).click();
  await shows('News,Search', 720);
});

test('the edge changes the width within its limits', async () => {
  await mountWithDialogs(details);
  await button('Details').click();
  const edge = page.getByRole('separator');
  // The pointer goes far beyond the limit, so the width stops at half the window, 1280 / 2 = 640.
  await userEvent.dragAndDrop(edge, page.getByRole('main'), { targetPosition: { x: 20, y: 300 } });
  expect(DockService().getWidthForDockMode('outerRight')).toBe(640);
  edge.element().focus();
  // The edge is on the left of its dock, so moving it right by 16 px makes the dock narrower: 640
  // − 16 = 624.
  await userEvent.keyboard('{ArrowRight}');
  expect(DockService().getWidthForDockMode('outerRight')).toBe(624);
  expect(document.body.classList.contains('unselectable--forced')).toBe(false);
});

test('panels are dragged by their headers within and between the inner docks', async () => {
  await mountWithDialogs(
    <Screen>
      <Panel name="Undated" dockableAs="calendarUndatedEntries" />
      <Panel name="Sources" dockableAs="userCalendarSources" />
    </Screen>,
  );
  await expect.poll(() => panelsIn('innerLeft')).toEqual(['Undated', 'Sources']);
  // The press must bubble from the heading to the column, where the dock listens for it.
  const send = (target: EventTarget, type: string, clientX = 100, clientY = 20) =>
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, clientX, clientY }));
  async function drag(name: string, toDock: string, y: number) {
    send(page.getByRole('heading', { name }).element(), 'pointerdown');
    send(window, 'pointermove', 600);
    // An empty inner dock has no width until a drag is in progress. Its place can only be measured
    // once it has slid open to 280 px.
    await expect.poll(() => dock(toDock).offsetWidth).toBe(280);
    send(window, 'pointermove', dock(toDock).getBoundingClientRect().left + 100, y);
  }

  await drag('Sources', 'innerLeft', 10);
  send(window, 'pointerup');
  await expect.poll(() => panelsIn('innerLeft')).toEqual(['Sources', 'Undated']);

  await drag('Sources', 'innerRight', 10);
  // Escape ends the drag, so the release after it must not drop the panel, and the empty dock
  // closes again.
  await userEvent.keyboard('{Escape}');
  send(window, 'pointerup');
  await expect.poll(() => dock('innerRight').offsetWidth).toBe(0);

  await drag('Undated', 'innerRight', 10);
  send(window, 'pointerup');
  await expect.poll(() => [panelsIn('innerLeft'), panelsIn('innerRight')]).toEqual([['Sources'], ['Undated']]);
});

test('a panel that comes with its screen does not push it aside', async () => {
  const screen = (
    <Screen>
      <DialogToggle title="Undated" dockableAs="calendarUndatedEntries" preferredDockMode="innerLeft" body={() => null}>
        {toggle => <button {...toggle}>Undated</button>}
      </DialogToggle>
    </Screen>
  );
  const { rerender } = await mountWithDialogs(screen);
  await expect.poll(() => panelsIn('innerLeft')).toEqual(['Undated']);
  const main = () => document.querySelector('main')!.getBoundingClientRect().x;
  const place = main();
  expect(place).toBeGreaterThan(200);
  // A press ends the state in which docks open without sliding. Otherwise the test would pass even
  // if the route change did nothing.
  await page.getByRole('main').click();

  rerender(<Screen />);
  eventBus.emit('voxnik-route-changed');
  await expect.poll(main).toBe(0);
  rerender(screen);
  // Two frames are enough for the panel to be rendered, but a sliding dock would still be on its
  // way and `main` not yet at its old place.
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  expect(main()).toBe(place);
});
