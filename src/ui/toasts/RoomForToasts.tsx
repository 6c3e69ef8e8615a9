import { useLayoutEffect, useRef } from 'preact/hooks';
import { useController } from '@/shell/useController';
import { createRoomForToasts } from './createRoomForToasts';

/** The last child of a scroll pane. One can scroll until what stands above it is clear of toasts that stay. */
export function RoomForToasts() {
  const { room$, attach } = useController(createRoomForToasts);
  const element = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { parentElement: pane, style } = element.current!;
    // A scroll bar that came with the toasts would make the rows narrower, and their texts wrap.
    pane!.style.scrollbarGutter = 'stable';
    attach(pane!);
    // The margin keeps a pane that is as high as its content from growing.
    return room$.stream(room => Object.assign(style, { height: `${room}px`, marginBottom: `${-room}px` }));
  }, []);
  return <div ref={element} style="flex:none" />;
}
