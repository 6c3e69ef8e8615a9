import type { ComponentChildren } from 'preact';
import { useObservable } from '@/shell/useController';
import { createDialog } from './createDialog';
import type { DialogProps } from './DialogHandle';
import { useDialogToggle, type DialogToggleOptions, type Toggle, type ToggleProps } from './useDialogToggle';

type Source<Result> =
  | { open: DialogToggleOptions<Result>['open']; body?: undefined }
  | {
      open?: undefined;
      /**
       * The dialog's content, written in place. It is rendered again with its owner, but inside `DialogHost`, where the
       * owner's contexts are missing.
       */
      body(props: DialogProps<Result>): ComponentChildren;
    };

export type DialogToggleProps<Result> = Omit<DialogToggleOptions<Result>, 'open'> &
  Source<Result> & { children(props: ToggleProps, toggle: Toggle): ComponentChildren };

/** `<DialogToggle mode="dropdown" open={() => RenameDialog({ list })}>{toggle => <Button {...toggle} />}</DialogToggle>` */
export function DialogToggle<Result = void>({ open, body, children, ...options }: DialogToggleProps<Result>) {
  const body$ = useObservable(body);
  const toggle = useDialogToggle({
    ...options,
    open: open ?? (() => createDialog<Result>({ body: props => <>{body$.getValue()?.(props)}</> })),
  });
  return <>{children(toggle.props, toggle)}</>;
}
