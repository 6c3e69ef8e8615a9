import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { DebugTestDialog } from './DebugTestDialog';
import { NameTestDialog } from './NameTestDialog';
import { nextDialogNumber } from './nextDialogNumber';
import { OpenerRow } from './OpenerRow';

export function DebugMasterDialog(): DialogOpener {
  return createDialog({
    title: `Master ${nextDialogNumber()}`,
    body: ({ dialog: { containerKey } }) => (
      <>
        <DialogHeader title={<h2 class="voxnik-one-line-ellipsis">Custom Master Title Long Long Long</h2>} />
        <DialogContent>
          <VoxnikUiList>
            <Section>
              <OpenerRow
                label="Example Dialog"
                containerKey={containerKey}
                initialDetailsDialog
                open={() => DebugTestDialog({ testValue: 'Value' })}
              />
              <OpenerRow
                label="Name Dialog"
                containerKey={containerKey}
                open={() => NameTestDialog({ firstName: 'Bert', lastName: 'Lang' })}
              />
              <OpenerRow label="Master (Again)" containerKey={containerKey} open={DebugMasterDialog} />
            </Section>
          </VoxnikUiList>
        </DialogContent>
      </>
    ),
  });
}
