import { useState } from 'preact/hooks';
import { VoxnikConfirmService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

export function QuestionSections() {
  const questions = VoxnikConfirmService();
  const [isConfirmed, setConfirmed] = useState(false);
  const [promptResult, setPromptResult] = useState('No result, yet');
  const [unsavedResult, setUnsavedResult] = useState('');

  const openConfirmDialog = () =>
    questions
      .confirm({
        title: 'Perform Action',
        text: 'This action has some consequences that you should know about. Now that you know, do you want to continue and actually do that thing we are all talking about?',
        okButtonText: 'Do it',
        cancelButtonText: 'Obviously not',
      })
      .then(setConfirmed, () => setConfirmed(false));
  const openAlertDialog = () =>
    questions.alert({
      title: 'The end is near',
      text: 'Be prepared! Zombies are coming to get you.',
      okButtonText: 'Ready',
    });
  const openPromptDialog = () =>
    questions
      .prompt({
        title: 'Please tell me',
        text: 'What is the answer to life the universe and everything?',
        inputPlaceholder: 'Enter your answer',
        okButtonText: 'Send',
      })
      .then(setPromptResult);
  const wait = () =>
    questions.cancelableSpinner({ title: 'Please wait', promise: new Promise(resolve => setTimeout(resolve, 3000)) });
  const asking = (title: string, ask: () => Promise<unknown>, right?: string) => (
    <Row kind="action" title={title} right={right} onClick={() => ask().catch(reportDialogFailure)} />
  );

  return (
    <>
      <Section header="Confirmations">
        <Row title={isConfirmed ? 'Confirmed' : 'Not confirmed'} />
        {asking('Confirm', openConfirmDialog)}
        {asking('Confirm a deletion', () => questions.confirmDeleteList({ name: 'Groceries' }))}
        {asking('Unsaved changes', () => questions.confirmUnsavedChanges().then(setUnsavedResult), unsavedResult)}
      </Section>
      <Section header="Alerts">
        {asking('Alert', openAlertDialog)}
        {asking('Cancelable spinner', wait)}
      </Section>
      <Section header="Prompts">
        <Row title={promptResult} />
        {asking('Prompt', openPromptDialog)}
      </Section>
    </>
  );
}
