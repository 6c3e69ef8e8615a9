import { t } from '@/localization/t';
import { useLatest } from '@/shell/components/useLatest';
import type { Scope } from '@/shell/Scope';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { createControlEdit } from '../createControlEdit';
import type { DetailProps } from '../FieldType';
import { useControl } from '../useControl';
import { EmptyValue } from '../values/EmptyValue';
import { LabelChip } from './LabelChip';
import { labelsOf, storedChoice, withNewLabel, type LabelChoice } from './labelChoice';
import { saveLabelChoice } from './saveLabelChoice';
import { VoxnikUiCategoriesEdit } from './VoxnikUiCategoriesEdit';

function createLabelEdit(scope: Scope, props: { readonly current: DetailProps }) {
  const field = () => ({ listEntry: props.current.listEntry$.getValue(), listElement: props.current.listElement });
  const edit = createControlEdit<LabelChoice>(
    scope,
    {
      read: () => storedChoice(field().listEntry, field().listElement),
      save: (choice, from) => saveLabelChoice(field(), choice, from),
    },
    reportDialogFailure,
  );
  return {
    ...edit,
    /** A typed name becomes a new label, even if the person has not pressed Enter. */
    accept() {
      const choice = edit.copy$.getValue();
      if (choice) edit.set(withNewLabel(choice, field().listElement));
      return edit.accept();
    },
  };
}

export function VoxnikUiCategories(props: DetailProps) {
  const { list, listEntry$, listElement, canEdit } = props;
  const edit = useController(createLabelEdit, useLatest(props));
  // Not needed, since the editor takes the focus when it appears.
  const control = useControl(edit, { canEdit, focusMe() {} });
  const choice = edit.copy$.getValue();
  const chips = labelsOf(listEntry$.getValue(), listElement).map(label => <LabelChip key={label.id} label={label} />);
  const empty = <EmptyValue canEdit={canEdit} invitation={t('CONTROLS.CATEGORIES.NO_CATEGORIES_SELECTED')} />;
  return (
    <div class="voxnik-control voxnik-control-value" {...control.root}>
      {choice ? (
        <VoxnikUiCategoriesEdit {...{ list, listElement, choice }} onChange={edit.set} />
      ) : (
        <VoxnikUiListRow {...control.opener} containsBadges title={chips.length > 0 ? chips : empty} />
      )}
    </div>
  );
}
