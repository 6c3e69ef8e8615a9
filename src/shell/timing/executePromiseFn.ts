/** Runs `fn` until it succeeds, at most `retries` more times, and fails with the last error. */
export async function executePromiseFn<T>({ fn, retries = 0 }: { fn: () => Promise<T>; retries?: number }): Promise<T> {
  try {
    return await fn();
  } catch (error) {
    if (retries <= 0) throw error;
    return executePromiseFn({ fn, retries: retries - 1 });
  }
}
