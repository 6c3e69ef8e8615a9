/** Runs the callback when the browser has nothing else to do, after `timeout` ms at the latest. The result cancels it. */
export function whenIdle(callback: () => void, timeout = 1000): () => void {
  if (typeof requestIdleCallback === 'undefined') {
    const timer = setTimeout(callback, Math.min(timeout, 50));
    return () => clearTimeout(timer);
  }
  const request = requestIdleCallback(() => callback(), { timeout });
  return () => cancelIdleCallback(request);
}
