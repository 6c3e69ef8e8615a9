import { useLayoutEffect } from 'preact/hooks';
import { shownDialogContainers$ } from './openDialogContainers';
import { DialogWindow } from './view/DialogWindow';

/** Stands once in the page's tree and draws every dialog, each into an element of its own that can move without loss. */
export function DialogHost() {
  useLayoutEffect(() => () => shownDialogContainers$.getValue().forEach(container => container.destroy()), []);
  return (
    <>
      {shownDialogContainers$.getValue().map(container => (
        <DialogWindow key={container.id} container={container} />
      ))}
    </>
  );
}
