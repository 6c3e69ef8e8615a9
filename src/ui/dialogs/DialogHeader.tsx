import type { ComponentChildren } from 'preact';
import { useContext } from 'preact/hooks';
import { Portal, type PortalName } from '@/shell/components/Portal';
import { NearestDialogPage } from './useDialog';

/** A slot that is left out keeps its default, null leaves it empty. None adds a button where the header has no place for it. */
export interface DialogHeaderProps {
  title?: ComponentChildren;
  cancelButton?: ComponentChildren;
  backButton?: ComponentChildren;
  submitButton?: ComponentChildren;
}

/** Fills the container's header while the page that it stands in is on show. */
export function DialogHeader({ title, cancelButton, backButton, submitButton }: DialogHeaderProps) {
  const page = useContext(NearestDialogPage);
  if (!page) return null;
  const { master, current } = page.container.stack$.getValue();
  if (page !== master && page !== current) return null;

  const slot = (name: PortalName, content: ComponentChildren) =>
    content !== undefined && <Portal name={name}>{content}</Portal>;
  return (
    <>
      {slot(page === master ? 'voxnik-ui-dialog:title--master' : 'voxnik-ui-dialog:title--details', title)}
      {slot('voxnik-ui-dialog:cancel-button', cancelButton)}
      {slot('voxnik-ui-dialog:back-button', backButton)}
      {slot('voxnik-ui-dialog:submit-button', submitButton)}
    </>
  );
}
