import type { ComponentChildren } from 'preact';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';

interface Props {
  dockableAs: string;
  /** Draws an `EntriesPanel`. It is called again whenever the owner of the button is drawn. */
  panel(dialog: DialogHandle): ComponentChildren;
}

/** The button in the view's bar that opens a panel with the entries that are not part of the outline or map. */
export function UnconnectedButton({ dockableAs, panel }: Props) {
  const title = t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.UNCONNECTED');
  return (
    <DialogToggle
      mode="dropdown"
      title={title}
      dockableAs={dockableAs}
      preferredDockMode="innerLeft"
      dialogClassNames={['voxnik-ui-dialog--full-height']}
      body={({ dialog }) => panel(dialog)}
    >
      {toggle => (
        <Button
          {...toggle}
          class="voxnik-textbutton"
          icon="vx vx-unconnected-items4"
          title={t('MINDMAP_VIEW.UNCONNECTED_ENTRIES.UNCONNECTED_ENTRIES')}
        >
          <span class="voxnik-button__label">{title}</span>
        </Button>
      )}
    </DialogToggle>
  );
}
