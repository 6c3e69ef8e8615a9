import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService } from '@/shell/services';

const fruits = [
  { emoji: '🍎', name: 'Apple' },
  { emoji: '🍐', name: 'Pear' },
  { emoji: '🍌', name: 'Banana' },
  { emoji: '🍆', name: 'Aubergine' },
  { emoji: '🍋', name: 'Lemon' },
  { emoji: '🍑', name: 'Peach' },
  { emoji: '🍇', name: 'Grape' },
  { emoji: '🍍', name: 'Pineapple' },
  { emoji: '🍓', name: 'Strawberry' },
];

/** What the form, the search and the slider of the list page share. */
export function DebugVoxnikUiListController(scope: Scope) {
  const formIsSubmitted$ = new ObservableValue(false);
  const query$ = new ObservableValue('');
  /** As it is typed, so that it can be empty. */
  const amount$ = new ObservableValue('20');
  const fruits$ = scope.ComputedObservableValue([query$], query =>
    fruits.filter(({ name }) => name.toLowerCase().includes(query.toLowerCase())),
  );

  return {
    formIsSubmitted$,
    formIsValid$: new ObservableValue(false),
    query$,
    amount$,
    fruits$,
    range: { lower$: new ObservableValue(10), upper$: new ObservableValue(90) },

    resetForm() {
      formIsSubmitted$.setValue(false);
      query$.setValue('');
      amount$.setValue('');
    },

    onFruitSelected(selectedIndex: number) {
      const fruit = fruits$.getValue()[selectedIndex];
      ToastService().create(
        fruit
          ? { title: `${fruit.emoji} ${fruit.name}`, timeout: 2000 }
          : { type: 'error', title: `Could not select fruit at ${selectedIndex}`, showOkayButton: true },
      );
    },
  };
}
