/*
 * Tests the observable value, its read-only view and the helpers for several observables, then the
 * `Scope` that ends subscriptions and owns computed values. Most cases record what observers
 * receive and compare the whole list, so the order and number of calls count as much as the
 * values. The nested cases rely on observers running synchronously inside `setValue`, in the order
 * of subscription.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { ObservableValue, type ReadOnlyObservableValue } from './ObservableValue';
import { Scope } from './Scope';

afterEach(() => void vi.restoreAllMocks());

/**
 * Uses `onChange`, so the value held at the start is not recorded.
 */
function changesOf<T>(observable: ReadOnlyObservableValue<T>) {
  const values: T[] = [];
  observable.onChange(value => values.push(value));
  return values;
}

const record = {};

// Plain values are compared with `===`, so NaN counts as a change from NaN. An object counts as
// one even when it is the same reference.
test.each<[unknown, unknown, boolean]>([
  ['a', 'a', false],
  [undefined, undefined, false],
  [undefined, null, true],
  [NaN, NaN, true],
  [record, record, true],
])('from %o to %o is a change: %s', (before, after, isChange) => {
  const value$ = new ObservableValue(before);
  const changes = changesOf(value$);
  value$.setValue(after);
  expect(changes).toEqual(isChange ? [after] : []);
});

test('a nested change finishes first, and the outer pass goes on with its own values', () => {
  const value$ = new ObservableValue(0);
  const observer = vi.fn();
  // Subscribed first, so it sets 2 before the streaming observer has heard of 1. That observer
  // then gets 2 (after 1) from the inner pass and 1 (after 0) from the outer one: the last call
  // need not carry the current value.
  value$.onChange(value => value === 1 && value$.setValue(2));
  value$.stream(observer);
  value$.setValue(1);
  expect(observer.mock.calls).toEqual([
    [0, undefined],
    [2, 1],
    [1, 0],
  ]);
  expect(value$.getValue()).toBe(2);
});

test('only later values are normalised, and an existing observable is taken as it is', () => {
  const value$ = ObservableValue.normalized(-5, Math.abs);
  expect(value$.getValue()).toBe(-5);
  expect(ObservableValue.from(value$)).toBe(value$);
  // The existing observable keeps `Math.abs`, and the new function is ignored: -6 becomes 6, not
  // 0.
  ObservableValue.normalized(value$, () => 0).setValue(-6);
  expect(value$.getValue()).toBe(6);
});

test('a read-only view follows its source and refuses writing', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const value$ = new ObservableValue(1);
  const view$ = value$.readOnly();
  value$.setValue(2);
  // The cast gets past the compiler to reach the `setValue` that the view has at run time.
  (view$ as ObservableValue<number>).setValue(3);
  expect(view$.getValue()).toBe(2);
  expect(logged).toHaveBeenCalledWith('This observable is read only');
  expect(ObservableValue.from(view$)).toBe(view$);
});

test('`when` reports the first truthy value once, also amid a nested change', () => {
  const value$ = new ObservableValue(0);
  const [waiting, late] = [vi.fn(), vi.fn()];
  value$.onChange(value => value === 1 && value$.setValue(2));
  ObservableValue.when(value$, value => value * 10, waiting);
  // The nested change delivers 2 first, so `waiting` gets 20; the outer pass with 1 comes too late
  // to add a 10.
  value$.setValue(1);
  // The value is already 2, so `late` is called at once and does not wait for 3.
  ObservableValue.when(value$, late);
  value$.setValue(3);
  expect([waiting.mock.calls, late.mock.calls]).toEqual([[[20]], [[2]]]);
});

test('several observables are streamed as arguments or as a record', () => {
  const [a$, b$] = [new ObservableValue(1), new ObservableValue('x')];
  const [ofList, ofRecord] = [vi.fn(), vi.fn()];
  ObservableValue.stream([a$, b$], ofList);
  // The trailing call unsubscribes right away, which leaves only the initial record.
  ObservableValue.stream({ a: a$, b: b$ }, ofRecord)();
  b$.setValue('y');
  expect(ofList.mock.calls).toEqual([
    [1, 'x'],
    [1, 'y'],
  ]);
  expect(ofRecord.mock.calls).toEqual([[{ a: 1, b: 'x' }]]);
});

describe('a scope', () => {
  test('ends everything once, the latest first, past a failure', () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const scope = new Scope();
    const ended: string[] = [];
    scope.add(() => ended.push('first'));
    // Ended by hand here, so `destroy` must not run it a second time.
    scope.add(() => ended.push('early'))();
    scope.child().add(() => ended.push('child'));
    scope.add(() => {
      throw new Error('broken');
    });
    scope.destroy();
    // Added to a destroyed scope, the callback runs immediately.
    scope.add(() => ended.push('late'));
    expect(ended).toEqual(['early', 'child', 'first', 'late']);
  });

  test('computes a value until it is destroyed', () => {
    const scope = new Scope();
    const count$ = new ObservableValue(1);
    const changes = changesOf(scope.ComputedObservableValue([count$], count => (count > 1 ? 'many' : 'one')));
    count$.setValue(2);
    // The result is `many` again, an equal plain value, so no second change is reported.
    count$.setValue(3);
    scope.destroy();
    count$.setValue(1);
    expect(changes).toEqual(['many']);
  });

  test('keeps only the newest late result, and none that failed or outlived it', async () => {
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
    // A timer fires only after the pending promise callbacks have run.
    const settled = () => new Promise(resolve => setTimeout(resolve));
    const scope = new Scope();
    let answerFirst!: (text: string) => void;
    const input$ = new ObservableValue<string | Promise<string>>(new Promise(resolve => (answerFirst = resolve)));
    const result$ = scope.AsyncComputedObservableValue([input$], input => input, 'default');
    const changes = changesOf(result$);

    input$.setValue('newest');
    // Even a plain input reaches the result later, not within `setValue`.
    expect(result$.getValue()).toBe('default');
    // The first promise resolves after a newer input has replaced it, so its answer must be
    // dropped.
    answerFirst('stale');
    await settled();
    // The failure is logged, and the result stays at `newest`.
    input$.setValue(Promise.reject(new Error('failed')));
    await settled();
    input$.setValue('too late');
    // Destroyed before the last input could settle, so `too late` never shows up among the
    // changes.
    scope.destroy();
    await settled();
    expect(changes).toEqual(['newest']);
    expect(logged).toHaveBeenCalledOnce();
  });
});
