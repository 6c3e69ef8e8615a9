/*
 * Fires made-up mouse, touch and transition events at mounted components and checks how the
 * pointer helpers answer. Where pauses matter, fake timers replace the clock after the component
 * is mounted, and the test moves time on by hand. The hook below brings the real clock back, so
 * that no test inherits a stopped one.
 */
import { useRef } from 'preact/hooks';
import { afterEach, expect, test, vi } from 'vitest';
import { mount } from '@/testing/mount';
import { noTouchFeedback, touchFeedback } from './showTouchFeedback';
import { awaitTransitionEnd } from './transitionEnds';
import { useClickOutside } from './useClickOutside';
import { useDoubleClick } from './useDoubleClick';

afterEach(() => vi.useRealTimers());

/**
 * Events bubble, as the tested listeners may sit above the target. A "transitionend" goes out as a
 * `MouseEvent` too, since listeners are found by the type's name alone.
 */
function fire(target: Element, type: string, init: MouseEventInit = {}) {
  const Kind = type.startsWith('touch') ? TouchEvent : MouseEvent;
  return target.dispatchEvent(new Kind(type, { bubbles: true, cancelable: true, ...init }));
}

function Menu({ onOutside }: { onOutside: () => void }) {
  const menu = useRef<HTMLDivElement>(null);
  useClickOutside(menu, onOutside, { assumeInside: '.toggle' });
  return (
    <div ref={menu}>
      <p id="inside" />
    </div>
  );
}

// A move of 5 px still leaves a click and 6 px does not, the same border as `CLICK_TOLERANCE` in
// inputState.ts. The "vanishing" target removes itself while its click is on the way, so it is no
// longer in the page when listeners further up look at it.
test.each([
  ['outside', 5, true],
  ['outside', 6, false],
  ['inside', 0, false],
  ['toggle', 0, false],
  ['vanishing', 0, false],
])('a click on %s after a move of %i px is outside: %s', async (id, distance, isOutside) => {
  const onOutside = vi.fn();
  await mount(
    <>
      <Menu onOutside={onOutside} />
      <p id="outside" />
      <div class="toggle">
        <p id="toggle" />
      </div>
      <p id="vanishing" onClick={event => event.currentTarget.remove()} />
    </>,
  );
  const target = document.getElementById(id)!;
  fire(target, 'mousedown');
  fire(target, 'mousemove', { clientY: distance });
  fire(target, 'mouseup');
  fire(target, 'click');
  expect(onOutside).toHaveBeenCalledTimes(isOutside ? 1 : 0);
});

test('the click that opens a menu does not close it', async () => {
  const onOutside = vi.fn();
  // `rerender` gets its value from the mount below. That is early enough, since it is read only at
  // the click.
  const page = (isOpen: boolean) => (
    <button onClick={() => rerender(page(true))}>{isOpen && <Menu onOutside={onOutside} />}</button>
  );
  const { container, rerender } = await mount(page(false));
  container.querySelector('button')!.click();
  expect(onOutside).not.toHaveBeenCalled();
  container.click();
  expect(onOutside).toHaveBeenCalledOnce();
});

// The limit for a second click lies between 150 and 250 ms on a desktop and above 250 ms on a
// phone. With Ctrl held, neither handler runs.
test.each([
  ['desktop', 150, {}, ['double']],
  ['desktop', 250, {}, ['single', 'single']],
  ['phone', 250, {}, ['double']],
  ['desktop', 150, { ctrlKey: true }, []],
] as const)('two clicks on a %s, %i ms apart, %j', async (device, pause, keys, expected) => {
  const log: string[] = [];
  const Day = () => (
    <p onClick={useDoubleClick({ onClick: () => log.push('single'), onDoubleClick: () => log.push('double') })} />
  );
  const day = (await mount(<Day />, device)).container.firstElementChild!;
  vi.useFakeTimers();
  fire(day, 'click', keys);
  vi.advanceTimersByTime(pause);
  fire(day, 'click', keys);
  // A lone click is reported only when no second one can follow, so the last wait has to run out
  // first.
  vi.runAllTimers();
  expect(log).toEqual(expected);
});

// All times are in ms after the touch starts: first the events to fire, then the moments at which
// the pressed look comes and goes. A held finger shows it at 75, and its click at 205 ends it 500
// later, at 705. A quick tap shows it only with its click, from 45 to 545. Without a click it goes
// 300 after the finger, at 400.
test.each([
  ['a quick tap', 'phone', 'span', { 40: 'touchend', 45: 'click' }, [45, 545]],
  ['a held finger', 'phone', 'span', { 200: 'touchend', 205: 'click' }, [75, 705]],
  ['an early scroll', 'phone', 'span', { 50: 'touchmove' }, []],
  ['a late scroll', 'tablet', 'span', { 100: 'touchmove' }, [75, 100]],
  ['a touch without a click', 'phone', 'span', { 100: 'touchend' }, [75, 400]],
  ['a tap on the checkbox', 'phone', 'b', { 40: 'touchend', 45: 'click' }, []],
  ['a desktop', 'desktop', 'span', { 40: 'touchend', 45: 'click' }, []],
] as const)('the pressed look for %s', async (_, device, tag, events: Record<number, string>, expected) => {
  const { container } = await mount(
    <p {...touchFeedback(500)}>
      <span />
      <b {...noTouchFeedback} />
    </p>,
    device,
  );
  const target = container.querySelector(tag)!;
  const changes: number[] = [];
  vi.useFakeTimers();
  fire(target, 'touchstart');
  for (let time = 5; time < 1000; time += 5) {
    vi.advanceTimersByTime(5);
    const type = events[time];
    if (type) fire(target, type);
    // After an even number of changes nothing should look pressed, after an odd number one element
    // should. Any difference is the next change.
    if (container.querySelectorAll('.voxnik-ui-mobile-tapped').length !== changes.length % 2) changes.push(time);
  }
  expect(changes).toEqual(expected);
});

test('the wait for a transition skips filtered ends and has its limit', async () => {
  const element = (await mount(<p />)).container;
  vi.useFakeTimers();
  const done = vi.fn();
  const wait = () =>
    awaitTransitionEnd({ element, maxTransitionTime: 500, eventFilter: ({ target }) => target === element }).then(done);

  void wait();
  // This end bubbles up from the child, so the filter turns it down and the wait goes on to its
  // limit of 500 ms.
  fire(element.firstElementChild!, 'transitionend');
  await vi.advanceTimersByTimeAsync(499);
  expect(done).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(done).toHaveBeenCalledOnce();

  const early = wait();
  fire(element, 'transitionend');
  await early;
  // An early end must also clear the timer of the limit.
  expect(vi.getTimerCount()).toBe(0);
});
