import { ToastService } from '@/shell/services';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import type { ToastOptions } from '@/ui/toasts/Toasts';

const examples: Record<string, ToastOptions> = {
  'Plain toast': { message: 'Goes after three seconds', timeout: 3000 },
  'Success toast': { type: 'success', message: 'Task archived', showCustomButton: true, customButtonText: 'Undo' },
  'Warning toast': { type: 'warning', message: 'Shows only once', uniqueKey: 'gallery', showOkayButton: true },
  'Error toast': {
    type: 'error',
    title: 'That did not work',
    message: 'A longer explanation, which takes more than one line on any screen that there is.',
    showOkayButton: true,
  },
  'Spinner toast': { message: 'Working...', showSpinner: true, timeout: 3000 },
  'Toast with a menu': {
    title: 'Water the plants',
    customDropdown: {
      title: 'Snooze',
      iconClass: 'vx vx-reminder',
      options: ['5 minutes', '1 hour'].map(text => ({
        text,
        onClick: () => ToastService().create({ message: `Snoozed for ${text}`, timeout: 2000 }),
      })),
    },
  },
};

export function ToastSection() {
  return (
    <Section header="Toasts">
      {Object.entries(examples).map(([title, toast]) => (
        <Row key={title} kind="action" title={title} onClick={() => ToastService().create(toast)} />
      ))}
    </Section>
  );
}
