import { afterEach, expect, test, vi } from 'vitest';
import { ChangeCallbackMixin } from './ChangeCallbackMixin';

afterEach(() => void vi.restoreAllMocks());

test('a trigger reaches whoever was subscribed as it began, past a listener that throws', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const changes = ChangeCallbackMixin<number>();
  const calls: string[] = [];
  const endFirst = changes.onChange(() => {
    endFirst();
    endSecond();
    changes.onChange(input => calls.push(`late ${input}`));
    throw new Error('broken');
  });
  const endSecond = changes.onChange(input => calls.push(`second ${input}`));
  changes.onChange(input => calls.push(`third ${input}`));

  expect(changes.triggerChange(1)).toBe(1);
  changes.triggerChange(2);
  expect(calls).toEqual(['second 1', 'third 1', 'third 2', 'late 2']);
  expect(logged).toHaveBeenCalledOnce();
});

test('the hooks mark the first and the last subscription, also of one function subscribed twice', () => {
  const events: string[] = [];
  const changes = ChangeCallbackMixin({
    onFirstSubscription: () => events.push('first'),
    onLastSubscriptionRemoved: () => events.push('last'),
  });
  const listener = () => {};
  const [endOne, endOther] = [changes.onChange(listener), changes.onChange(listener)];
  endOne();
  expect([events, changes.getSubscriptionCount()]).toEqual([['first'], 1]);
  endOther();
  endOther();
  changes.onChange(listener);
  expect(events).toEqual(['first', 'last', 'first']);
});
