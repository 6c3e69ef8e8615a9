import type { KanbanViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { createBoard, type Board } from './createBoard';
import { createBoardSettings } from './createBoardSettings';

export type KanbanView = ReturnType<typeof createKanbanView>;

/** The entries of a list as a board. It is built anew when another field forms its columns or swimlanes. */
export function createKanbanView(scope: Scope, inputs: ViewInputs<KanbanViewSettings>) {
  const { view, listElements$ } = inputs;
  const settings = createBoardSettings(inputs);
  settings.repair().catch(reportDialogFailure);
  const board$ = new ObservableValue<{ board: Board; key: string; isFirst: boolean } | null>(null);
  let own: Scope | undefined;

  scope.add(
    ObservableValue.stream([view.settings$, listElements$], () => {
      const [fieldX, fieldY] = [settings.fieldX(), settings.fieldY()];
      const key = [fieldX.uuid, fieldY?.uuid].join(' ');
      if (key === board$.getValue()?.key) return;
      own?.destroy();
      own = scope.child();
      const isFirst = !board$.getValue();
      board$.setValue({ board: createBoard(own, { ...inputs, fieldX, fieldY }), key, isFirst });
    }),
  );

  return { list$: inputs.list$, filter$: inputs.filter$, settings, board$: board$.readOnly() };
}
