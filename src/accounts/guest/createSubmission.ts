import { describeError } from '@/localization/describeError';
import { ObservableValue } from '@/shell/ObservableValue';

/** In words, by the field that they concern; `form` for those that concern none. */
export type Problems<Field extends string> = Partial<Record<Field | 'form', string>>;

/** Sends a form, one attempt at a time. What an attempt returns or throws is shown until the person goes on typing. */
export function createSubmission<Field extends string>(
  attempt: (values: Record<Field, string>) => Promise<Problems<Field> | void>,
) {
  const showSpinner$ = new ObservableValue(false);
  const problems$ = new ObservableValue<Problems<Field>>({});
  const clearProblems = () => problems$.setValue({});

  async function submit(values: Record<Field, string>): Promise<void> {
    if (showSpinner$.getValue()) return;
    clearProblems();
    showSpinner$.setValue(true);
    const problems = await attempt(values).catch(error => ({ form: describeError(error) }) as Problems<Field>);
    problems$.setValue(problems ?? {});
    showSpinner$.setValue(false);
  }

  return { showSpinner$: showSpinner$.readOnly(), problems$: problems$.readOnly(), clearProblems, submit };
}

export type Submission<Field extends string> = ReturnType<typeof createSubmission<Field>>;
