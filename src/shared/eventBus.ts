/**
 * The events of the root bus: name to arguments. A folder adds its own beside the code that emits them:
 * `declare module '@/shared/eventBus' { interface RootEvents { 'voxnik-resize': [event: Event | null] } }`
 */
export interface RootEvents {}

export type RootEventName = keyof RootEvents;

type Listener = (...args: unknown[]) => void;

// Lists are replaced, never changed: an emission reaches exactly those who listened when it began.
const listeners = new Map<string, readonly Listener[]>();

/** Listeners run inside `emit`, in the order of subscription; one that fails is logged and stops no other. */
export const eventBus = {
  on<Name extends RootEventName>(name: Name, listener: (...args: RootEvents[Name]) => void): () => void {
    const own: Listener = (...args) => listener(...(args as RootEvents[Name]));
    listeners.set(name, [...(listeners.get(name) ?? []), own]);
    return () => {
      listeners.set(name, listeners.get(name)?.filter(other => other !== own) ?? []);
    };
  },

  emit<Name extends RootEventName>(name: Name, ...args: RootEvents[Name]): void {
    for (const listener of listeners.get(name) ?? []) {
      try {
        listener(...args);
      } catch (error) {
        console.error(error);
      }
    }
  },
};
