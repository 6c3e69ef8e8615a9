/**
 * Animates an element that people click. Chromium sometimes gives such an element the style back that it had during an
 * earlier animation, and with it the `inert` of a dialog that was open at the time: it looks as always, but takes
 * neither clicks nor the focus. A new value in its own style, set at the end, has that computed anew.
 */
export function animateLive(element: HTMLElement, ...way: Parameters<Element['animate']>): Animation {
  const animation = element.animate(...way);
  animation.finished.then(
    () => element.style.setProperty('--settled-at', String(document.timeline.currentTime)),
    () => {},
  );
  return animation;
}
