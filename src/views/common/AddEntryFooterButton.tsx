import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { Portal } from '@/shell/components/Portal';
import { Button } from '@/ui/buttons/Button';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';

interface Props {
  /** The list whose name for an item is used in the button's text. */
  list: List | undefined;
  open(): DialogOpener<Entry>;
  onResult?(entry: Entry): void;
}

/** On a phone or tablet, for views without an "Add Task..." of their own. */
export const AddEntryFooterButton = ({ list, ...dialog }: Props) => (
  <Portal name="voxnik-mobile-footer:right">
    <DialogToggle mode="modal" {...dialog}>
      {toggle => (
        <Button
          {...toggle}
          kind="link"
          icon="vx vx-add"
          label={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list }) })}
        />
      )}
    </DialogToggle>
  </Portal>
);
