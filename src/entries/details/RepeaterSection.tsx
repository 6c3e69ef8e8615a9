import { t } from '@/localization/t';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { EntryRecurrence } from '../recurrence/createEntryRecurrence';
import { stringifyRecurreceRule } from '../recurrence/stringifyRecurreceRule';
import { SectionName } from './SectionName';

/** For an entry that repeats. */
export function RepeaterSection({ series }: { series: EntryRecurrence }) {
  const toggle = useDialogToggle({ mode: 'modal', open: () => series.getRecurrenceDialog() });
  const [rule, error] = [series.rule$.getValue(), series.errorMessage$.getValue()];
  return (
    <VoxnikUiListSection>
      <div class="voxnik-entry-details__field" role="group" aria-label={t('REPEATER')}>
        <SectionName icon="vx vx-repeat" name={t('REPEATER')} tabIndex={-1} onClick={() => toggle.open()} />
        <div class="voxnik-entry-details__value">
          {rule ? (
            <VoxnikUiListRow {...toggle.props} title={stringifyRecurreceRule(rule)} multiline />
          ) : (
            <VoxnikUiListRow kind="information" title={error ?? <Spinner />} />
          )}
        </div>
      </div>
    </VoxnikUiListSection>
  );
}
