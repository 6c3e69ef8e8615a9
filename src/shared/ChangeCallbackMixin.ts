export interface ChangeCallbacks<T = void> {
  /** Subscribes; the returned function unsubscribes, and does nothing a second time. */
  onChange: (callback: (input: T) => void) => () => void;
  /** Calls whoever is subscribed as the call begins, in the order of subscription. */
  triggerChange: (input: T) => T;
  getSubscriptionCount: () => number;
}

interface Hooks {
  onFirstSubscription?: () => void;
  onLastSubscriptionRemoved?: () => void;
}

/** The observer behind every change signal. A listener that throws is logged and does not stop the others. */
export function ChangeCallbackMixin<T = void>(hooks: Hooks = {}): ChangeCallbacks<T> {
  // Boxed, so that one function can be subscribed twice.
  const subscriptions = new Set<{ callback: (input: T) => void }>();

  return {
    onChange(callback) {
      if (typeof callback !== 'function') {
        console.warn('VoxnikChangeCallbackMixin: passed callback was not a function', callback);
        return () => {};
      }
      const subscription = { callback };
      subscriptions.add(subscription);
      if (subscriptions.size === 1) hooks.onFirstSubscription?.();
      return () => {
        if (subscriptions.delete(subscription) && subscriptions.size === 0) hooks.onLastSubscriptionRemoved?.();
      };
    },

    triggerChange(input) {
      for (const { callback } of Array.from(subscriptions)) {
        try {
          callback(input);
        } catch (error) {
          console.error(error);
        }
      }
      return input;
    },

    getSubscriptionCount: () => subscriptions.size,
  };
}
