import { useState } from 'preact/hooks';
import { ObservableValue } from '@/shell/ObservableValue';
import { RouterService } from '@/shell/services';

const places = new Map<string, ObservableValue<unknown>>();

/**
 * How far the screen of this key is scrolled. Somebody who comes back to it finds it as they left it; otherwise it is
 * at its start.
 */
export function useKeptPlace<Place>(key: string | undefined, start: Place): ObservableValue<Place> {
  const [place$] = useState(() => {
    if (key === undefined) return new ObservableValue(start);
    if (!places.has(key) || !RouterService().isReturn()) places.set(key, new ObservableValue<unknown>(start));
    return places.get(key) as ObservableValue<Place>;
  });
  return place$;
}
