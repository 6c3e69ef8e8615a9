import { expect, onTestFinished, test, vi } from 'vitest';
import { EndlessLoopPrevention } from './EndlessLoopPrevention';

test('guards of one key count together until a pause', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(console, 'warn').mockReturnValue();
  const [first, second] = [1, 2].map(() => EndlessLoopPrevention({ key: 'reload', max: 2 }));

  expect([first!(() => 1), second!(() => 2)]).toEqual([1, 2]);
  await expect(first!(() => 3)).rejects.toThrow('Max calls exceeded');
  vi.advanceTimersByTime(1000);
  expect(first!(() => 4)).toBe(4);
});
