import type { ComponentProps, ComponentType } from 'preact';
import type { AddItemControlProps } from '@/collection/addItem/VoxnikAddItemControl';
import type { VoxnikBadgeProps } from '@/entries/card/VoxnikBadgeProps';
import type { openEntry } from '@/entries/openEntry';
import type { VoxnikTaskProgressBar } from '@/entries/tasks/VoxnikTaskProgressBar';
import { service } from '@/shell/service';

/** An entry shows controls, and the controls of relations show entries: this is their way against the order. */
export const RelationParts = service<{
  Badge: ComponentType<VoxnikBadgeProps>;
  TaskProgressBar: ComponentType<ComponentProps<typeof VoxnikTaskProgressBar>>;
  AddItemControl: ComponentType<AddItemControlProps>;
  openEntry: typeof openEntry;
}>('RelationParts');
