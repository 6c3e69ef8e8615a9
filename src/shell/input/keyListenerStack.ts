// Decides who may act on a key event: the topmost entry of the stack that accepts it. The stack delivers nothing; each
// participant listens itself and asks. A key press keeps the owner that it had when it began, so it is acted on once,
// whatever its handlers open, close or focus.
export type AcceptsKey = (event: KeyboardEvent) => boolean;

/**
 * 0 for the screen, more for each dialog over it. What appears in the screen behind an open dialog stays below it on the
 * stack.
 */
export type KeyLayer = () => number;

let nearestLayer: KeyLayer | undefined;

/** The participants that `create` makes lie in this layer. Others lie over everything that is open at their request. */
export function inKeyLayer<T>(layer: KeyLayer, create: () => T): T {
  const before = nearestLayer;
  nearestLayer = layer;
  try {
    return create();
  } finally {
    nearestLayer = before;
  }
}

export const nearestKeyLayer = () => nearestLayer;

interface KeyListenerEntry {
  identifier: string;
  accepts: AcceptsKey;
  layer: KeyLayer;
}

let stack: readonly KeyListenerEntry[] = [];
const settledOwners = new WeakMap<KeyboardEvent, KeyListenerEntry | undefined>();

const settleOwner = (event: KeyboardEvent) => settledOwners.set(event, getHandlerForEvent(event));

function without(identifier: string) {
  if (!identifier) throw new Error('identifier is required');
  return stack.filter(entry => entry.identifier !== identifier);
}

const inOrder = () => stack.toSorted((one, other) => one.layer() - other.layer());

export const topKeyLayer = (): number => inOrder().at(-1)?.layer() ?? 0;

/** Puts the identifier on top of its layer, also when it is on the stack already. The result releases it. */
export function requestExclusiveKeyListenerAccess(
  identifier: string,
  accepts: AcceptsKey = () => true,
  layer: KeyLayer = inOrder().at(-1)?.layer ?? (() => 0),
): () => void {
  stack = [...without(identifier), { identifier, accepts, layer }];
  globalThis.addEventListener?.('keydown', settleOwner, true);
  return () => releaseExclusiveKeyListenerAccess(identifier);
}

export function releaseExclusiveKeyListenerAccess(identifier: string): void {
  stack = without(identifier);
}

const getHandlerForEvent = (event: KeyboardEvent): KeyListenerEntry | undefined =>
  settledOwners.has(event) ? settledOwners.get(event) : inOrder().findLast(entry => entry.accepts(event));

/** The last entry, or one with only such entries above it that leave typed letters alone, like those of shortcuts. */
function isOpenToTyping(identifier: string): boolean {
  const letter = new KeyboardEvent('keydown', { key: 'a' });
  return (
    inOrder().findLast(entry => entry.identifier === identifier || entry.accepts(letter))?.identifier === identifier
  );
}

/** Whether the event is the participant's; without an event, whether nobody above it has taken the keyboard. */
export function hasKeyListenerAccess(identifier: string, event?: KeyboardEvent): boolean {
  if (!identifier) throw new Error('identifier is required');
  return event ? getHandlerForEvent(event)?.identifier === identifier : isOpenToTyping(identifier);
}

export const isExclusiveKeyListenerAccessRequested = () => stack.length > 0;
