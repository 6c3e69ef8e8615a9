import { listen } from '../dom/listen';

interface EndOptions<EndEvent> {
  element: Element;
  /** Ends of children bubble up too; false leaves one out. */
  eventFilter?: (event: EndEvent) => boolean;
  callback: (event: EndEvent) => void;
}

export function onTransitionEnd({ element, eventFilter, callback }: EndOptions<TransitionEvent>): () => void {
  return listen(element, 'transitionend', event => eventFilter?.(event) !== false && callback(event));
}

export function onAnimationEnd({ element, eventFilter, callback }: EndOptions<AnimationEvent>): () => void {
  return listen(element, 'animationend', event => eventFilter?.(event) !== false && callback(event));
}

/** Resolves at the first end that passes the filter, or after `maxTransitionTime` ms. */
export function awaitTransitionEnd({
  maxTransitionTime,
  ...options
}: Omit<EndOptions<TransitionEvent>, 'callback'> & { maxTransitionTime?: number }): Promise<void> {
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
