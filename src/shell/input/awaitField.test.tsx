import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Scope } from '../Scope';
import { awaitField, isFieldAwaited } from './awaitField';
import { listenForKeys } from './listenForKeys';

let titles: string[];
/** What reached the page. */
let shortcuts: string[];
/** Lets the field come, and all further ones. */
let comeOn: () => void;

/**
 * On this page "+" and Space ask for a title, and Enter in that keeps it. "/" asks for the one that somebody was typing.
 */
beforeEach(() => {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  [titles, shortcuts] = [[], []];
  const canCome = new Promise<void>(resolve => (comeOn = resolve));

  async function addTitle(typed?: string) {
    const awaited = awaitField('.title', typed);
    scope.add(awaited.end);
    await canCome;
    const field = Object.assign(document.createElement('div'), { className: 'title', textContent: 'from the filter' });
    field.contentEditable = 'plaintext-only';
    field.addEventListener('keydown', event => {
      event.stopPropagation();
      if (event.key !== 'Enter') return;
      event.preventDefault();
      titles.push(field.textContent);
      field.remove();
    });
    document.body.append(field);
    scope.add(() => field.remove());
    field.focus();
  }
  listenForKeys(scope, {
    onKey(event) {
      event.preventDefault();
      if (event.key === '+' || event.key === ' ') void addTitle();
      else if (event.key === '/') void addTitle('from the filter ');
      else shortcuts.push(event.key);
    },
  });
});

test.each([
  ['words', 'Oat milk{Enter}', ['Oat milk']],
  ['the next titles', 'Milk{Enter} Bread{Enter} Tea{Enter}', ['Milk', 'Bread', 'Tea']],
  ['corrections', 'Milj{Backspace}kk{Backspace}{ArrowLeft}{ArrowLeft}l{Enter}', ['Millk']],
  ['Enter before any text', '{Enter}M{Backspace}{Enter}Milk{Enter}', ['Milk']],
  ['keys that are held down', 'M{m>3/}{Enter>3/} Tea{Enter}', ['Mmmm', 'Tea']],
  ['what is never done late', 'Milk{Control>}a{/Control}{Enter}{Delete}', ['Milk']],
])('%s, typed before the field has come', async (_, typed, expected) => {
  await userEvent.keyboard(`+${typed}`);
  comeOn();
  await expect.poll(() => titles).toEqual(expected);
  await expect.poll(isFieldAwaited).toBe(false);
  expect(shortcuts).toEqual([]);
});

test.each([
  ['words{ArrowLeft}{Delete}{Enter}', 'from the filter word'],
  ['{Enter}', 'from the filter '],
])('whoever was typing types on behind the text: %s', async (typed, expected) => {
  await userEvent.keyboard(`/${typed}`);
  comeOn();
  await expect.poll(() => titles).toEqual([expected]);
  expect(shortcuts).toEqual([]);
});

test('keys that come while others are done stay behind them', async () => {
  await userEvent.keyboard('+One{Enter} ');
  comeOn();
  await userEvent.keyboard('Two{Enter} Three{Enter}');
  await expect.poll(() => titles).toEqual(['One', 'Two', 'Three']);
  expect(shortcuts).toEqual([]);
});

test.each([
  ['Esc', () => userEvent.keyboard('{Escape}')],
  ['a press of the pointer', () => userEvent.click(document.body)],
])('%s drops what waits', async (_, press) => {
  await userEvent.keyboard('+Milk{Enter}{ArrowDown}');
  await press();
  comeOn();
  await expect.poll(() => document.querySelector('.title')?.textContent).toBe('from the filter');
  expect([titles, shortcuts]).toEqual([[], []]);
});

test('whoever types on although no field comes presses no shortcut before a pause', async () => {
  vi.useFakeTimers({ toFake: ['performance', 'requestAnimationFrame', 'cancelAnimationFrame'] });
  onTestFinished(() => void vi.useRealTimers());
  const title = awaitField('.title', 'Mil');
  void title.hasCome().then(title.end);
  for (const [pause, key] of [
    [4500, 'k'],
    [900, '{ArrowLeft}'],
    [900, '{Delete}'],
    [900, '{ArrowDown}'],
    [200, '{ArrowUp}'],
  ] as const) {
    await vi.advanceTimersByTimeAsync(pause);
    await userEvent.keyboard(key);
  }
  expect(shortcuts).toEqual(['ArrowUp']);
});

test.each([
  ['k{ArrowDown}{Delete}', []],
  ['k{Delete}{Enter}{ArrowDown}', ['ArrowDown']],
])('where the field is known not to come, only what follows the text is done: %s', async (typed, expected) => {
  vi.useFakeTimers({ toFake: ['performance', 'requestAnimationFrame', 'cancelAnimationFrame'] });
  onTestFinished(() => void vi.useRealTimers());
  const title = awaitField('.title', 'Mil');
  await userEvent.keyboard(typed);
  void title.hasCome(title.giveUp).then(title.end);
  await vi.advanceTimersByTimeAsync(900);
  expect(isFieldAwaited()).toBe(expected.length === 0);
  await vi.advanceTimersByTimeAsync(200);
  expect([isFieldAwaited(), shortcuts]).toEqual([false, expected]);
});
