// Decides who may act on a key event: the topmost entry of the stack that accepts it. The stack delivers nothing; each
// participant listens itself and asks. A key press keeps the owner that it had when it began, so it is acted on once,
// whatever its handlers open, close or focus.
export type AcceptsKey = (event: KeyboardEvent) => boolean;

interface KeyListenerEntry {
  identifier: string;
  accepts: AcceptsKey;
}

let stack: readonly KeyListenerEntry[] = [];
const settledOwners = new WeakMap<KeyboardEvent, KeyListenerEntry | undefined>();

const settleOwner = (event: KeyboardEvent) => settledOwners.set(event, getHandlerForEvent(event));

function without(identifier: string) {
  if (!identifier) throw new Error('identifier is required');
  return stack.filter(entry => entry.identifier !== identifier);
}

/** Puts the identifier on top, also when it is on the stack already. The result releases it. */
export function requestExclusiveKeyListenerAccess(identifier: string, accepts: AcceptsKey = () => true): () => void {
  stack = [...without(identifier), { identifier, accepts }];
  globalThis.addEventListener?.('keydown', settleOwner, true);
  return () => releaseExclusiveKeyListenerAccess(identifier);
}

export function releaseExclusiveKeyListenerAccess(identifier: string): void {
  stack = without(identifier);
}

const getHandlerForEvent = (event: KeyboardEvent): KeyListenerEntry | undefined =>
  settledOwners.has(event) ? settledOwners.get(event) : stack.findLast(entry => entry.accepts(event));

/** The last entry, or one with only such entries above it that leave typed letters alone, like those of shortcuts. */
function isOpenToTyping(identifier: string): boolean {
  const letter = new KeyboardEvent('keydown', { key: 'a' });
  return stack.findLast(entry => entry.identifier === identifier || entry.accepts(letter))?.identifier === identifier;
}

/** Whether the event is the participant's; without an event, whether nobody above it has taken the keyboard. */
export function hasKeyListenerAccess(identifier: string, event?: KeyboardEvent): boolean {
  if (!identifier) throw new Error('identifier is required');
  return event ? getHandlerForEvent(event)?.identifier === identifier : isOpenToTyping(identifier);
}

export const isExclusiveKeyListenerAccessRequested = () => stack.length > 0;
