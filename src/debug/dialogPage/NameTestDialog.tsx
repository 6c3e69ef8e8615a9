import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

export interface Name {
  firstName: string;
  lastName: string;
}

function NameSections({ first, last }: Record<'first' | 'last', ComponentChildren>) {
  return (
    <DialogContent>
      <VoxnikUiList>
        <Section header="First Name">{first}</Section>
        <Section header="Last Name">{last}</Section>
      </VoxnikUiList>
    </DialogContent>
  );
}

const LastNameTestDialog = ({ firstName, lastName: given }: Name) =>
  createDialog<Name>({
    title: 'Last Name',
    body({ dialog }) {
      const [lastName, setLastName] = useState(given);
      dialog.onSubmit(() => ({ firstName, lastName }));
      return (
        <NameSections
          first={<Row disabled title={firstName} />}
          last={
            <Row title={<VoxnikUiInput aria-label="Last Name" autofocus value={lastName} onChange={setLastName} />} />
          }
        />
      );
    },
  });

export const NameTestDialog = (given: Name) =>
  createDialog<Name>({
    title: 'First Name',
    isForm: true,
    body({ dialog }) {
      const [firstName, setFirstName] = useState(given.firstName);
      const [lastName, setLastName] = useState(given.lastName);
      dialog.onSubmit(() => ({ firstName, lastName }));
      const editLastName = useDialogToggle({
        containerKey: dialog.containerKey,
        open: () => LastNameTestDialog({ firstName, lastName }),
        onResult: name => setLastName(name.lastName),
      });
      const edit = (
        <Button kind="primary" size="small" onClick={() => editLastName.open()}>
          Edit
        </Button>
      );
      return (
        <NameSections
          first={
            <Row
              title={<VoxnikUiInput aria-label="First Name" autofocus value={firstName} onChange={setFirstName} />}
            />
          }
          last={<Row title={lastName} right={edit} {...editLastName.props} />}
        />
      );
    },
  });
