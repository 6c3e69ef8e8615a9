/*
 * Turns a drag or an arrow key into a new width and reports it through `onWidthChanged`. The width
 * itself belongs to the parent, which passes it back in; only the start of a press is kept here.
 */
import { useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';

export interface DraggableEdgeProps {
  position: 'left' | 'right';
  width: number;
  minWidth: number;
  /** Wins over the minimum. */
  maxWidth: number;
  onWidthChanged(width: number): void;
  onResizing(isResizing: boolean): void;
}

/**
 * The direction in which the edge moves, not whether the box grows.
 */
const arrowSteps: Record<string, number> = { ArrowLeft: -16, ArrowRight: 16 };

/** The side of a box by which its width is changed, with the pointer or the arrow keys. */
export function DraggableEdge({ position, width, minWidth, maxWidth, onWidthChanged, onResizing }: DraggableEdgeProps) {
  const [press, setPress] = useState<{ x: number; width: number } | null>(null);
  // A left edge at 400 that moves by −50 gives 450. The maximum is applied last, so it wins.
  const resize = (from: number, movedBy: number) =>
    onWidthChanged(
      Math.min(maxWidth, Math.max(minWidth, Math.round(from + (position === 'right' ? 1 : -1) * movedBy))),
    );

  useLayoutEffect(() => {
    if (!press) return;
    onResizing(true);
    document.body.classList.add('unselectable--forced');
    // Also runs when the edge is unmounted during a drag, so the page doesn't stay unselectable.
    return () => {
      onResizing(false);
      document.body.classList.remove('unselectable--forced');
    };
  }, [press]);

  return (
    <div
      class={`voxnik-draggable-edge voxnik-draggable-edge--${position}`}
      role="separator"
      tabIndex={0}
      aria-label={t('PANEL_WIDTH')}
      aria-orientation="vertical"
      aria-valuenow={width}
      aria-valuemin={Math.min(minWidth, maxWidth)}
      aria-valuemax={maxWidth}
      onPointerDown={event => {
        if (event.button !== 0 || event.ctrlKey || press) return;
        // Moves outside the narrow edge still arrive here, and losing the capture ends the press.
        event.currentTarget.setPointerCapture(event.pointerId);
        setPress({ x: event.clientX, width });
      }}
      onPointerMove={event => press && resize(press.width, event.clientX - press.x)}
      onLostPointerCapture={() => setPress(null)}
      onKeyDown={event => {
        const step = arrowSteps[event.key];
        if (!step) return;
        event.stopPropagation();
        resize(width, step);
      }}
    />
  );
}
