/**
 * To be called by a button before it removes the block in which it stands. The focus moves to the next block, and is
 * not lost.
 */
export function focusAfterRemoval({ currentTarget }: Event, block: string): void {
  const next = (currentTarget as Element).closest(block)?.nextElementSibling;
  const button = next?.matches('.voxnik-ui-tabs') ? next.nextElementSibling : next;
  button?.querySelector('button')?.focus({ preventScroll: true });
}
