import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { DragGroup } from './DragGroup';
import type { DragOptions } from './dragTypes';
import './drag.css';

/** A group that lives as long as the component and always follows the options of its newest render. */
export function useDragGroup<Item, Id = undefined>(options: DragOptions<Item, Id>): DragGroup<Item, Id> {
  const latest = useLatest(options);
  return useController(scope => new DragGroup(scope, latest));
}
