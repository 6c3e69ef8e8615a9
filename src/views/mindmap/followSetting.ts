import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { ViewSettings } from '@/collection/viewModel/viewSettings';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

/**
 * Follows one of a view's settings. Changes of other settings cause no work, which matters in a map of a thousand
 * nodes.
 */
export function followSetting<Settings extends ViewSettings, Value>(
  scope: Scope,
  view: ViewModel<Settings>,
  read: (settings: Readonly<Settings>) => Value,
): ReadOnlyObservableValue<Value> {
  const value$ = new ObservableValue(read(view.settings$.getValue()));
  scope.add(
    view.settings$.onChange(settings => {
      const value = read(settings);
      if (value !== value$.getValue()) value$.setValue(value);
    }),
  );
  return value$.readOnly();
}
