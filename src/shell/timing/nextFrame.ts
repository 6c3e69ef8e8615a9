/** Runs the callback before the next frame is drawn. The result cancels it, so it fits `scope.add` and effects. */
export function nextFrame(callback: () => void): () => void {
  if (typeof requestAnimationFrame === 'undefined') {
    const timer = setTimeout(callback, 16);
    return () => clearTimeout(timer);
  }
  const request = requestAnimationFrame(() => callback());
  return () => cancelAnimationFrame(request);
}
