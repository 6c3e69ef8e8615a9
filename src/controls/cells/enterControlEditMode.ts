import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { EditRequest } from '../FieldType';
import { facesOf, loadFacesOf } from '../fieldTypes';
import { mayEdit } from './mayEdit';

/**
 * Opens the editor of a field's type over its cell, if the type has one and the person may edit. Settles when the
 * editor has closed, and never rejects. The caller gets the new value with the entry that the store publishes.
 */
export async function enterControlEditMode(request: EditRequest): Promise<void> {
  if (!mayEdit(request)) return;
  try {
    // Not awaited when the faces are loaded already, so that the editor has the focus before the next key arrives.
    if (!facesOf(request.listElement).Cell) await loadFacesOf([request.listElement]);
    await facesOf(request.listElement).edit?.(request);
  } catch (error) {
    reportDialogFailure(error);
  }
}
