import type { ComponentChildren } from 'preact';
import { useLatest } from '@/shell/components/useLatest';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { createControlEdit } from '../createControlEdit';
import type { DetailProps } from '../FieldType';
import { useControl } from '../useControl';
import { saveValues } from './saveValues';
import type { TypedValue } from './TypedValue';
import { TypedValueRow } from './TypedValueRow';
import './values.css';

interface Props extends DetailProps {
  kind: TypedValue;
  /** Draws the value while it is not being edited. */
  children(opener: ReturnType<typeof useControl>['opener']): ComponentChildren;
}

function createTypedEdit(scope: Scope, props: { readonly current: Props }) {
  const { kind, listEntry$ } = props.current;
  const read = () => kind.textOf(listEntry$.getValue(), props.current.listElement);
  async function save(text: string) {
    const { listElement } = props.current;
    const values = kind.valuesOf(text, listElement);
    if (values) await saveValues({ listEntry: listEntry$.getValue(), listElement }, values);
  }
  return createControlEdit(scope, { read, save }, reportDialogFailure);
}

/**
 * If the text is not a valid value, it is never saved. Enter leaves it there to be corrected, and leaving the control
 * drops it.
 */
export function TypedControl(props: Props) {
  const { kind, listElement, canEdit } = props;
  const edit = useController(createTypedEdit, useLatest(props));
  const control = useControl(edit, {
    canEdit,
    handlesEnter: () => !kind.valuesOf(edit.copy$.getValue() ?? '', listElement),
    setToReadWhenKeyboardWillHideOnIOS: true,
  });
  const text = edit.copy$.getValue();
  return (
    <div class="voxnik-control voxnik-control-value" {...control.root}>
      {text === null ? (
        props.children(control.opener)
      ) : (
        <TypedValueRow {...{ kind, listElement }} value={text} onChange={edit.set} />
      )}
    </div>
  );
}
