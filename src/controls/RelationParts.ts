import type { ComponentProps, ComponentType } from 'preact';
import type { AddItemControlProps } from '@/collection/addItem/VoxnikAddItemControl';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import type { openEntry } from '@/entries/openEntry';
import type { GlobalSearchDialog } from '@/entries/search/searchDialog';
import type { VoxnikTaskProgressBar } from '@/entries/tasks/VoxnikTaskProgressBar';
import type { Entry } from '@/shared/records/entry';
import { service } from '@/shell/service';

/**
 * Entries show controls, but some controls show entries in turn. Controls may not import from the folder of entries, so
 * they get these parts through a service.
 */
export const RelationParts = service<{
  Badge: ComponentType<VoxnikBadgeProps>;
  TaskProgressBar: ComponentType<ComponentProps<typeof VoxnikTaskProgressBar>>;
  AddItemControl: ComponentType<AddItemControlProps>;
  openEntry: typeof openEntry;
  archiveEntry(entry: Entry): Promise<void>;
  GlobalSearchDialog: typeof GlobalSearchDialog;
}>('RelationParts');
