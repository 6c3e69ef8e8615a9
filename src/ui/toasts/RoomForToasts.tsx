import { useLayoutEffect, useRef } from 'preact/hooks';
import { useController } from '@/shell/useController';
import { createRoomForToasts, FITS } from './createRoomForToasts';

/** The last child of a scroll pane. One can scroll until what stands above it is clear of toasts that stay. */
export function RoomForToasts() {
  const { room$, attach } = useController(createRoomForToasts);
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { parentElement: pane, style } = element.current!;
    attach(pane!);
    // Tells when the end of the content comes into view or leaves it.
    const observer = new IntersectionObserver(
      () => pane!.toggleAttribute(FITS, pane!.scrollHeight - room$.getValue() <= pane!.clientHeight),
      { root: pane },
    );
    observer.observe(element.current!);
    // The margin keeps a pane that is as high as its content from growing.
    const end = room$.stream(room => Object.assign(style, { height: `${room}px`, marginBottom: `${-room}px` }));
    return () => (observer.disconnect(), end());
  }, []);
  return <div ref={element} style="flex:none" />;
}
