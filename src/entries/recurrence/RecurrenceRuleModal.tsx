import { getDisplayString } from '@/controls/dates/getDisplayString';
import { t } from '@/localization/t';
import { recurrence } from '@/shared/constants/recurrence';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { RecurrenceRule } from '@/shared/records/schedule';
import { VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { newestOfSeries, nextOccurrenceOf } from './nextOccurrenceOf';
import { deleteRecurrenceRule } from './recurrenceChanges';
import { stringifyRecurreceRule } from './stringifyRecurreceRule';

interface Params {
  list: List;
  entry: Entry;
  rule: RecurrenceRule;
}

const fact = (name: 'START' | 'REPEAT' | 'NEXT_OCCURRENCE' | 'DATE_ELEMENT', text: string | undefined) => (
  <VoxnikUiListRow superTitle={t(`RECURRENCE.REPEAT_ENTRY.${name}`)} title={text} multiline />
);

function Rule({ dialog, element, list, entry, rule }: Params & { dialog: DialogHandle; element: Element }) {
  const work = useDialogWork(dialog);
  const isTaskRule = rule.type === recurrence.types.task;
  const newest = newestOfSeries(rule, entry);
  const next = nextOccurrenceOf(rule, newest, element, Date.now());
  const hasTime = valueOf(newest, element, 'hasTime');
  const textOf = (startDate: string) => getDisplayString({ startDate, hasTime });

  async function remove() {
    await VoxnikConfirmService().confirmDelete({
      title: t('RECURRENCE.DELETE.TITLE'),
      text: t('RECURRENCE.DELETE.TEXT'),
    });
    await deleteRecurrenceRule(rule);
  }

  return (
    <DialogContent>
      <VoxnikUiList>
        {isTaskRule && (
          <VoxnikUiListSection>
            <VoxnikUiListRow
              icon="vx vx-box-main-checked"
              title={t('RECURRENCE.TASK_RULE')}
              subTitle={t('RECURRENCE.TASK_RULE_EXPLANATION')}
              multiline
            />
          </VoxnikUiListSection>
        )}
        <VoxnikUiListSection footer={t('RECURRENCE.REPEAT_ENTRY.CHANGING_NOT_SUPPORTED')}>
          {!isTaskRule && fact('START', textOf(rule.dateTimeStart))}
          {fact('REPEAT', stringifyRecurreceRule(rule))}
          {fact('NEXT_OCCURRENCE', next ? textOf(next.toISOString()) : t('RECURRENCE.NO_MORE_OCCURRENCES'))}
          {fact('DATE_ELEMENT', element.name)}
        </VoxnikUiListSection>
        {mayInList(list, 'updateListEntries') && (
          <VoxnikUiListSection>
            <VoxnikUiListRow title={t('BUTTONS.DELETE')} {...work.deleteRow(remove)} />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

async function loadFieldOf({ listId, elementId }: RecurrenceRule): Promise<Element> {
  const element = (await VoxnikStore().elements({ listId }).load()).find(({ id }) => id === elementId);
  if (!element) throw new Error('Could not find element for rule');
  return element;
}

/** Shows a rule. It cannot be changed, only deleted. */
export const RecurrenceRuleModal = (params: Params) =>
  createDialog<void, Element>({
    title: t('REPEATER'),
    isForm: false,
    dialogClassNames: ['voxnik-ui-dialog--small'],
    load: () => loadFieldOf(params.rule),
    body: ({ dialog, data }) => <Rule dialog={dialog} element={data} {...params} />,
  });
