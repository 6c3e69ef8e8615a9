/**
 * A lock between all threads of one origin. Pages served over plain http have none, and where the person has blocked
 * site data, the browser refuses it. `withoutLock` then does the work.
 */
export async function underWebLock<Result>(
  name: string,
  mode: LockMode,
  work: () => Promise<Result>,
  withoutLock = work,
): Promise<Result> {
  const locks = globalThis.navigator?.locks;
  if (!locks) return withoutLock();
  let hasBegun = false;
  const begin = () => {
    hasBegun = true;
    return work();
  };
  try {
    return await locks.request(name, { mode }, begin);
  } catch (error) {
    if (hasBegun) throw error;
    return withoutLock();
  }
}
