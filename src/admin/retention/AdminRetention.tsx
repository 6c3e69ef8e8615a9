/*
 * Draws the retention table and its filters. createRetention owns the rows and the filters and
 * loads anew when a filter changes; the component reads these values and hands choices back
 * through the setters. Switching between absolute and percentage needs no request, because both
 * are drawn from the same counts.
 */
import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { t } from '@/localization/t';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { createRetention, groupsOf, tests, type RetentionRow } from './createRetention';

/**
 * The keys are the values that mode$ takes, so they must match its type. The buttons appear in the
 * order of the entries.
 */
const modes = { absolute: 'Absolute', percentage: 'Percentage' } as const;

interface FilterProps<Option> {
  label: string;
  title: string;
  options: readonly Option[];
  displayKey: keyof Option;
  value: Option | null;
  onChange(option: Option | null): void;
}

/**
 * One dropdown serves the language, the test and the group. Whatever is not label, value or
 * onChange goes on to the select dialog as it is, and options are told apart by their key, so keys
 * must be unique within a list.
 */
function Filter<Option extends { key: string }>({ label, value, onChange, ...list }: FilterProps<Option>) {
  const open = () => VoxnikUiSelectDialog<Option>({ ...list, key: 'key', initialOption: value, nullable: true });
  // Choosing the current option again is not passed on, which spares a needless reload. The
  // optional chaining covers null as well: null against null compares undefined with undefined and
  // counts as unchanged.
  return (
    <DialogToggle mode="dropdown" open={open} onResult={option => option?.key === value?.key || onChange(option)}>
      {toggle => (
        <Button kind="quiet" {...toggle}>
          {label}
        </Button>
      )}
    </DialogToggle>
  );
}

/**
 * The first day is the base for the whole row. Counts of 40, 34 and 10 give 100%, 85% and 25%: the
 * first two are marked strong, and --share is 100%, 85% and 30%, since it never falls below 30.
 * The date is turned round for display, so 2026-03-02 reads 02.03.2026.
 */
function Row({ row: { dateInInternalFormat, days }, isPercentage }: { row: RetentionRow; isPercentage: boolean }) {
  const base = days[0]?.count;
  return (
    <tr>
      <th scope="row">{dateInInternalFormat.split('-').reverse().join('.')}</th>
      {days.map(({ count }, index) => {
        // The base is undefined for a row without days and 0 when the first count is 0. The check
        // avoids a division by zero, and every cell of such a row shows 0% in percentage mode.
        const percentage = base ? Math.round((count / base) * 100) : 0;
        return (
          <td key={index} data-strong={percentage >= 80} style={{ '--share': `${Math.max(percentage, 30)}%` }}>
            {isPercentage ? `${percentage}%` : count}
          </td>
        );
      })}
    </tr>
  );
}

export function AdminRetention() {
  // What is left in choices includes the setters. They work on the controller's closure and not on
  // this, so they can be handed to the filters as bare functions.
  const { rows$, isLoading$, filter$, mode$, ...choices } = useController(createRetention);
  const { language, test, group } = filter$.getValue();
  const mode = mode$.getValue();
  // Null before the first answer, which draws neither rows nor the placeholder. Only an empty
  // array, an answer without rows, brings "No users". The group filter needs a chosen test,
  // because its options come from that test.
  const rows = rows$.getValue();
  return (
    <VoxnikUiList look="grouped">
      <VoxnikUiListSection header={<>Retention {isLoading$.getValue() && <Spinner label="Loading" />}</>}>
        <div class="voxnik-admin__block voxnik-admin__retention">
          <div class="voxnik-admin__line">
            {(Object.keys(modes) as (keyof typeof modes)[]).map(each => (
              <Button key={each} kind="quiet" selected={each === mode} onClick={() => mode$.setValue(each)}>
                {modes[each]}
              </Button>
            ))}
            <Filter
              label={`Language: ${language?.name ?? 'Any'}`}
              title={t('PROFILE.SETTINGS.LANGUAGE.TITLE')}
              options={VoxnikLanguageService.availableLanguages}
              displayKey="name"
              value={language}
              onChange={choices.setLanguage}
            />
            <Filter
              label={`AB Test: ${test?.key ?? 'None'}`}
              title="A:B Test"
              options={tests}
              displayKey="key"
              value={test}
              onChange={choices.setTest}
            />
            {test && (
              <Filter
                label={`AB Test Group: ${group?.key ?? 'Original'}`}
                title="A:B Test"
                options={groupsOf(test)}
                displayKey="key"
                value={group}
                onChange={choices.setGroup}
              />
            )}
          </div>
          <VoxnikUiScrollpane axis="x">
            <table>
              <tbody>
                {rows?.map(row => (
                  <Row key={row.dateInInternalFormat} row={row} isPercentage={mode === 'percentage'} />
                ))}
              </tbody>
            </table>
          </VoxnikUiScrollpane>
          {rows?.length === 0 && <ContentPlaceholder title="No users" />}
        </div>
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}
