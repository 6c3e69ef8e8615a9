import { listen } from '../dom/listen';

interface EndOptions {
  element: Element;
  /** Ends of children bubble up too; false leaves one out. */
  eventFilter?: (event: TransitionEvent) => boolean;
  callback: (event: TransitionEvent) => void;
}

function onTransitionEnd({ element, eventFilter, callback }: EndOptions): () => void {
  return listen(element, 'transitionend', event => eventFilter?.(event) !== false && callback(event));
}

/** Resolves at the first end that passes the filter, or after `maxTransitionTime` ms. */
export function awaitTransitionEnd({
  maxTransitionTime,
  ...options
}: Omit<EndOptions, 'callback'> & { maxTransitionTime?: number }): Promise<void> {
  return new Promise(resolve => {
    const timer = maxTransitionTime === undefined ? undefined : setTimeout(finish, maxTransitionTime);
    const stopListening = onTransitionEnd({ ...options, callback: finish });
    function finish() {
      clearTimeout(timer);
      stopListening();
      resolve();
    }
  });
}
