type Events = WindowEventMap & DocumentEventMap & HTMLElementEventMap;

/** Adds an event listener. The result removes it, so it fits `scope.add` and effects. */
export function listen<Type extends keyof Events>(
  target: EventTarget,
  types: Type | readonly Type[],
  listener: (event: Events[Type]) => void,
  options?: AddEventListenerOptions,
): () => void {
  const all = [types].flat();
  for (const type of all) target.addEventListener(type, listener as EventListener, options);
  return () => all.forEach(type => target.removeEventListener(type, listener as EventListener, options));
}
