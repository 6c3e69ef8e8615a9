import type { Ref, RefObject } from 'preact';
import { useImperativeHandle, useRef } from 'preact/hooks';

/** A component's own ref to its element, which the `ref` of its owner gets too. */
export function useMergedRef<T>(outer: Ref<T> | undefined): RefObject<T | null> {
  const own = useRef<T>(null);
  useImperativeHandle(outer ?? null, () => own.current!, []);
  return own;
}
