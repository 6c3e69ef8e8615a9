const counters = new Map<string, number>();

/**
 * A guard that refuses an operation after `max` runs without a pause of `timeout` ms. Guards of one key count together.
 */
export function EndlessLoopPrevention({
  key,
  max = 100,
  timeout = 1000,
}: {
  key: string;
  max?: number;
  timeout?: number;
}) {
  let reset: ReturnType<typeof setTimeout> | undefined;

  return <Result>(operation: () => Result): Result | Promise<never> => {
    clearTimeout(reset);
    reset = setTimeout(() => counters.delete(key), timeout);
    const calls = counters.get(key) ?? 0;
    if (calls >= max) {
      console.warn(`Looks like we were about to run into an endless loop. Key: ${key}. Calls: ${calls}`);
      return Promise.reject(new Error('EndlessLoopPrevention: Max calls exceeded.'));
    }
    counters.set(key, calls + 1);
    return operation();
  };
}
