import type { DialogOptions } from '@/ui/dialogs/DialogOptions';

export const detailsDialogOptions: DialogOptions = {
  showHeader: false,
  dialogClassNames: ['voxnik-entry-details-dialog'],
  shouldCloseOnClickOutsideInInlineMode: ({ event }) =>
    !event.defaultPrevented && !(event.target as HTMLElement).closest('[keep-entry-details-open-on-click]'),
};
