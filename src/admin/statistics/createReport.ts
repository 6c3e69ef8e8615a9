import { ObservableValue } from '@/shell/ObservableValue';
import { ToastService } from '@/shell/services';

/** One block of the statistics: a failure is told, and leaves the block's last answer as it was. */
export function createReport<Answer, Input = void>(load: (input: Input) => Promise<Answer>, failure: string) {
  const running$ = new ObservableValue(0);
  const answers$ = new ObservableValue<readonly Answer[]>([]);

  async function run(input: Input, keep: (answer: Answer) => readonly Answer[]) {
    running$.setValue(running$.getValue() + 1);
    try {
      answers$.setValue(keep(await load(input)));
    } catch (error) {
      console.error(error);
      ToastService().create({ type: 'error', message: failure, showOkayButton: true });
    } finally {
      running$.setValue(running$.getValue() - 1);
    }
  }

  return {
    answers$: answers$.readOnly(),
    isLoading: () => running$.getValue() > 0,
    /** In place of the last answer. */
    load: (input: Input) => run(input, answer => [answer]),
    /** Below the earlier answers. */
    add: (input: Input) => run(input, answer => [...answers$.getValue(), answer]),
  };
}
