/** Milliseconds. A view waits this long after the last change of its filter before it loads again. */
export const debounceValueForReloadingViewsAfterFilterChanged = 500;
