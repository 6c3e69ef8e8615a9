import type { ComponentChildren } from 'preact';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiAlert } from '@/ui/fields/VoxnikUiAlert';
import type { Submission } from './createSubmission';

interface GuestFormProps<Field extends string> {
  submission: Submission<Field>;
  button: string;
  children?: ComponentChildren;
}

/** A real form that is really submitted, and read only then: that is what password managers and phone keyboards rely on. */
export function GuestForm<Field extends string>({ submission, button, children }: GuestFormProps<Field>) {
  const { showSpinner$, problems$, clearProblems, submit } = submission;
  return (
    <form
      method="post"
      noValidate
      onInput={clearProblems}
      onFocusIn={event => event.target instanceof HTMLInputElement && clearProblems()}
      onSubmit={event => {
        event.preventDefault();
        void submit(Object.fromEntries(new FormData(event.currentTarget)) as Record<Field, string>);
      }}
    >
      {children}
      <VoxnikUiAlert message={problems$.getValue().form} closable={false} />
      <Button type="submit" kind="primary" size="large" busy={showSpinner$.getValue()}>
        {button}
      </Button>
    </form>
  );
}
