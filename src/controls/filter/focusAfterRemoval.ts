/** For a button that removes the block around itself: the focus goes on to the next one instead of being lost. */
export function focusAfterRemoval({ currentTarget }: Event, block: string): void {
  const next = (currentTarget as Element).closest(block)?.nextElementSibling;
  const button = next?.matches('.voxnik-ui-tabs') ? next.nextElementSibling : next;
  button?.querySelector('button')?.focus({ preventScroll: true });
}
