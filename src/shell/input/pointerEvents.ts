type MouseOrTouchEvent = MouseEvent | TouchEvent;

export const isMultiTouchGesture = (event: MouseOrTouchEvent) => 'touches' in event && event.touches.length > 1;

export const isRightClick = (event: MouseEvent) => event.button === 2;

export const didUserIntentToOpenContentInANewTab = (event: MouseEvent) =>
  (event.ctrlKey || event.shiftKey || event.metaKey || event.button === 1) && event.type !== 'contextmenu';

/** For `onMouseDown` of a toolbar's button: the focus stays in the text. */
export const keepCurrentFocus = (event: MouseEvent) => event.preventDefault();
