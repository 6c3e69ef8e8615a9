import { useState } from 'preact/hooks';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { nextDialogNumber } from './nextDialogNumber';
import { OpenerRow } from './OpenerRow';

export const timedTestDialog = () => DebugTestDialog({ testValue: `Time: ${Date.now()}` });

function Example({ dialog, testValue }: { dialog: DialogHandle; testValue: string }) {
  const [timeout, setTimeoutText] = useState('0');
  dialog.onSubmit(() => new Promise<void>(resolve => setTimeout(resolve, Number(timeout) || 0)));

  return (
    <>
      <DialogHeader
        title={<h2 class="voxnik-one-line-ellipsis">Custom Details Title Long Long Long Long Long Long</h2>}
        submitButton={
          <Button kind="primary" onClick={() => dialog.submit()}>
            Irgendwas
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiTabs label="Filter" tabs={['All', 'Only some', 'None']} />
        <VoxnikUiList>
          <Section header="Test" footer="Some explanation">
            <Row title={testValue} subTitle="Description" />
            <OpenerRow label="Slide in another dialog" containerKey={dialog.containerKey} open={timedTestDialog} />
            <OpenerRow label="Open a modal" mode="modal" open={timedTestDialog} />
            <OpenerRow label="Open a dropdown" mode="dropdown" open={timedTestDialog} />
          </Section>
          <Section header="Fake Submit Duration (in ms)">
            <Row
              title={<VoxnikUiInput aria-label="Fake Submit Duration" value={timeout} onChange={setTimeoutText} />}
            />
          </Section>
          <Section header="Force Scrolling">
            <Row title={<div class="voxnik-gallery__tall" />} />
          </Section>
        </VoxnikUiList>
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList look="plain">
          <Row kind="action" icon="vx vx-add" title="Add something" />
          <Row kind="destructive-action" icon="vx vx-delete" title="Delete" />
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

export function DebugTestDialog({ testValue }: { testValue: string }): DialogOpener {
  return createDialog({
    title: `Test Dialog ${nextDialogNumber()}`,
    dialogClassNames: ['example-dialog-class'],
    windowClassNames: ['example-window-class'],
    body: ({ dialog }) => <Example dialog={dialog} testValue={testValue} />,
  });
}
