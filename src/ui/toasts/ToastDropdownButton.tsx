import { Button } from '../buttons/Button';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '../menus/VoxnikUiActionSheet';
import type { ToastDropdown } from './Toast';

export function ToastDropdownButton({ title, iconClass, options }: ToastDropdown) {
  return (
    <VoxnikUiActionSheet
      title={title}
      windowClassNames={['voxnik-custom-toast-dropdown-window']}
      rows={() => options.map(({ text, onClick }) => <VoxnikUiListRow key={text} title={text} onClick={onClick} />)}
    >
      {toggle => (
        <Button
          kind="link"
          class="voxnik-ui-toast-button voxnik-ui-toast-dropdown"
          icon={iconClass}
          label={title}
          {...toggle}
        />
      )}
    </VoxnikUiActionSheet>
  );
}
