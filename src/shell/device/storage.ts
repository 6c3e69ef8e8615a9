/** A key-value store that never throws. What the browser refuses to keep lasts as long as the page. */
export function guardedStorage(open: () => Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>) {
  const unsaved = new Map<string, string | null>();

  function getItem(key: string): string | null {
    const value = unsaved.get(key);
    if (value !== undefined) return value;
    try {
      return open().getItem(key);
    } catch {
      return null;
    }
  }

  function write(key: string, value: string | null): boolean {
    try {
      if (value === null) open().removeItem(key);
      else open().setItem(key, value);
      unsaved.delete(key);
      return true;
    } catch {
      unsaved.set(key, value);
      return false;
    }
  }

  function keysFrom(prefix: string): string[] {
    const keys = new Set(unsaved.keys());
    try {
      Object.keys(open()).forEach(key => keys.add(key));
    } catch {
      // A store that cannot be opened holds nothing.
    }
    return [...keys].filter(key => key.startsWith(prefix));
  }

  return {
    getItem,
    /** False when the value will not outlive the page. */
    setItem: (key: string, value: string) => write(key, value),
    removeItem: (key: string) => void write(key, null),
    /** Whether there is a value whose key begins so. */
    has: (prefix: string) => keysFrom(prefix).some(key => getItem(key) !== null),
    removeAll: (prefix = '') => keysFrom(prefix).forEach(key => write(key, null)),
    /** Removes all values whose keys begin so, and gives them. */
    takeAll(prefix: string): string[] {
      const keys = keysFrom(prefix);
      const values = keys.flatMap(key => getItem(key) ?? []);
      keys.forEach(key => write(key, null));
      return values;
    },
    /** Null for a missing or broken text. Anybody may have written it: check its shape. */
    getJson(key: string): unknown {
      try {
        return JSON.parse(getItem(key) ?? 'null');
      } catch {
        return null;
      }
    },
    setJson: (key: string, value: unknown) => write(key, JSON.stringify(value) ?? null),
  };
}

export const localStore = guardedStorage(() => localStorage);
export const sessionStore = guardedStorage(() => sessionStorage);
