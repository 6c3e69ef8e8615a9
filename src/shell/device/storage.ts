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

  return {
    getItem,
    /** False when the value will not outlive the page. */
    setItem: (key: string, value: string) => write(key, value),
    removeItem: (key: string) => void write(key, null),
    removeAll(prefix = ''): void {
      const keys = [...unsaved.keys()];
      try {
        keys.push(...Object.keys(open()));
      } catch {
        // A store that cannot be opened holds nothing.
      }
      for (const key of keys) if (key.startsWith(prefix)) write(key, null);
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
