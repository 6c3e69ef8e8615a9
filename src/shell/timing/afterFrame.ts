import { nextFrame } from './nextFrame';

/** Runs the callback once the next frame has been drawn, for work that must not delay it. The result cancels it. */
export function afterFrame(callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancelFrame = nextFrame(() => (timer = setTimeout(callback)));
  return () => {
    cancelFrame();
    clearTimeout(timer);
  };
}
