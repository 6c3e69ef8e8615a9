const LONGEST_WAIT = 500;

/** Calls back when the element has come to rest, even in a hidden tab. The result cancels it. */
export function afterAnimations(element: Element, callback: () => void): () => void {
  let isWaiting = true;
  const timer = setTimeout(finish, LONGEST_WAIT);
  void Promise.allSettled(element.getAnimations().map(animation => animation.finished)).then(finish);

  function cancel() {
    isWaiting = false;
    clearTimeout(timer);
  }
  function finish() {
    if (isWaiting) callback();
    cancel();
  }
  return cancel;
}
