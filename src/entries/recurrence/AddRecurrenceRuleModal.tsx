import { range, xor } from 'es-toolkit';
import { DayRow } from '@/controls/dates/DayRow';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { RecurrencePattern } from '@/shared/records/schedule';
import { ToastService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { WordChoice } from '@/ui/dates/WordChoice';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from './ChoiceRow';
import { createRuleDraft, type RuleEdit } from './createRuleDraft';
import { createRecurrenceRule } from './recurrenceChanges';
import { shortestWeekdayName, weekdayName, weekdaysInOrder } from './weekdays';
import './recurrence.css';

interface Params {
  list: List;
  entry: Entry;
  ruleType: RecurrencePattern['type'];
  /** By default, the dialog offers the list's date fields. If there are none, it creates one. */
  dateElement?: Element;
}

const units = [
  ['daily', 'DAY'],
  ['weekly', 'WEEK'],
  ['monthly', 'MONTH'],
  ['yearly', 'YEAR'],
] as const;

const numberField = { class: 'voxnik-field', inputMode: 'numeric', autocomplete: 'off' } as const;

function IntervalSection({ edit }: { edit: RuleEdit }) {
  const { interval, frequency } = edit.draft$.getValue();
  const header = t('RECURRENCE.REPEAT_ENTRY.REPEAT_EVERY');
  const plural = edit.interval() > 1 ? 'S' : '';
  return (
    <VoxnikUiListSection header={header}>
      <VoxnikUiListRow
        class="voxnik-ui-duration-row"
        columns={[
          <VoxnikUiInput
            {...numberField}
            aria-label={header}
            aria-invalid={!edit.interval()}
            value={interval}
            onChange={interval => edit.change({ interval })}
          />,
          <WordChoice
            title={t('REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER')}
            options={units.map(([id, unit]) => ({
              id,
              word: t(`DATE_AND_TIME.DURATION_UNITS.${unit}${plural}`, { count: edit.interval() }),
            }))}
            value={frequency}
            onChange={frequency => edit.change({ frequency })}
          />,
        ]}
      />
    </VoxnikUiListSection>
  );
}

function WeekSection({ edit }: { edit: RuleEdit }) {
  const { weekdays } = edit.draft$.getValue();
  const header = t('RECURRENCE.REPEAT_ENTRY.REPEAT_ON');
  return (
    <VoxnikUiListSection header={header}>
      <div class="voxnik-recurrence-weekdays" role="group" aria-label={header}>
        {weekdaysInOrder().map(day => (
          <Button
            key={day}
            kind="quiet"
            label={weekdayName(day)}
            selected={weekdays.includes(day)}
            onClick={() => edit.change({ weekdays: xor(weekdays, [day]) })}
          >
            {shortestWeekdayName(day)}
          </Button>
        ))}
      </div>
    </VoxnikUiListSection>
  );
}

function MonthSection({ edit }: { edit: RuleEdit }) {
  const { monthMode, dayOfMonth, monthWeekday } = edit.draft$.getValue();
  const header = t('RECURRENCE.REPEAT_ENTRY.REPEAT_ON');
  return (
    <VoxnikUiListSection header={header}>
      <ChoiceRow
        title={header}
        options={[
          { id: 'sameDay', word: t('RECURRENCE.REPEAT_ENTRY.SAME_DATE_EVERY_MONTH') },
          { id: 'first', word: t('RECURRENCE.REPEAT_ENTRY.FIRST_WEEKDAY_MONTH') },
          { id: 'last', word: t('RECURRENCE.REPEAT_ENTRY.LAST_WEEKDAY_MONTH') },
        ]}
        value={monthMode}
        onChange={monthMode => edit.change({ monthMode })}
      />
      {monthMode === 'sameDay' ? (
        <ChoiceRow
          title={t('RECURRENCE.REPEAT_ENTRY.DAY_OF_MONTH')}
          options={range(1, 32).map(id => ({ id, word: String(id) }))}
          value={dayOfMonth}
          onChange={dayOfMonth => edit.change({ dayOfMonth })}
        />
      ) : (
        <ChoiceRow
          title={t('RECURRENCE.REPEAT_ENTRY.WEEKDAY')}
          options={weekdaysInOrder().map(id => ({ id, word: weekdayName(id) }))}
          value={monthWeekday}
          onChange={monthWeekday => edit.change({ monthWeekday })}
        />
      )}
    </VoxnikUiListSection>
  );
}

function EndSection({ edit }: { edit: RuleEdit }) {
  const { endMode, endDate, occurrences } = edit.draft$.getValue();
  const endDateTitle = t('RECURRENCE.REPEAT_ENTRY.REPEAT_END.END_DATE');

  function setEndDate(endDate: string | null) {
    if (endDate && endDate >= edit.earliestEndDate()) return edit.change({ endDate });
    const message = t('RECURRENCE.REPEAT_ENTRY.REPEAT_END.INVALID_DATE');
    ToastService().create({ type: 'error', message, showOkayButton: true, uniqueKey: message });
  }

  return (
    <VoxnikUiListSection>
      <ChoiceRow
        title={t('RECURRENCE.REPEAT_ENTRY.REPEAT_END.ENDS')}
        options={[
          { id: 'never', word: t('RECURRENCE.REPEAT_ENTRY.REPEAT_END.NEVER') },
          { id: 'on', word: t('RECURRENCE.REPEAT_ENTRY.REPEAT_END.ON') },
          { id: 'after', word: t('RECURRENCE.REPEAT_ENTRY.REPEAT_END.AFTER') },
        ]}
        value={endMode}
        onChange={endMode => edit.change({ endMode })}
      />
      {endMode === 'on' && (
        <DayRow
          title={endDateTitle}
          label={endDateTitle}
          value={endDate}
          minDate={edit.earliestEndDate()}
          onChange={setEndDate}
        />
      )}
      {endMode === 'after' && (
        <VoxnikUiListRow
          tag="label"
          class="voxnik-recurrence-count"
          title={t('RECURRENCE.REPEAT_ENTRY.OCCURRENCES')}
          right={
            <VoxnikUiInput
              {...numberField}
              aria-invalid={!edit.count()}
              value={occurrences}
              onChange={occurrences => edit.change({ occurrences })}
            />
          }
        />
      )}
    </VoxnikUiListSection>
  );
}

function RuleEditor({ dialog, fields, ...params }: Params & { dialog: DialogHandle; fields: Element[] }) {
  const { list, entry, ruleType, dateElement } = params;
  const edit = useController(createRuleDraft, { entry, ruleType, element: fields[0]! });
  const { element, frequency } = edit.draft$.getValue();
  const place = { listId: list.id, elementId: element.id, entryId: entryIdOf(entry) };
  const work = useDialogWork(dialog, {
    label: t('BUTTONS.CREATE'),
    canSubmit: () => !!edit.rule(),
    submit: () => createRecurrenceRule({ ...place, rule: edit.rule()! }),
  });

  return (
    <>
      {work.header}
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            <VoxnikUiListRow kind="information" icon="vx vx-info" title={t('RECURRENCE.EXPLAIN_REPEATERS')} multiline />
          </VoxnikUiListSection>
          <IntervalSection edit={edit} />
          {frequency === 'weekly' && <WeekSection edit={edit} />}
          {frequency === 'monthly' && <MonthSection edit={edit} />}
          <EndSection edit={edit} />
          {!dateElement && (
            <VoxnikUiListSection footer={t('RECURRENCE.REPEAT_ENTRY.DATE_ELEMENT_INFO')}>
              <ChoiceRow
                title={t('RECURRENCE.REPEAT_ENTRY.DATE_ELEMENT')}
                options={fields.map(({ uuid, name }) => ({ id: uuid, word: name }))}
                value={element.uuid}
                onChange={uuid => edit.change({ element: fields.find(field => field.uuid === uuid)! })}
              />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

async function loadDateFields(list: List): Promise<Element[]> {
  await ListElementGenerator.getOrCreateDateElementForList({ list });
  const elements = await VoxnikStore().elements({ listId: list.id }).load();
  return elements.filter(element => elementCategoryOf(element)?.name === 'Date');
}

/** Makes an entry the first of a series. */
export const AddRecurrenceRuleModal = (params: Params) =>
  createDialog<void, Element[]>({
    title: t('REPEATER'),
    dialogClassNames: ['voxnik-ui-dialog--small'],
    load: () => (params.dateElement ? [params.dateElement] : loadDateFields(params.list)),
    body: ({ dialog, data }) => <RuleEditor dialog={dialog} fields={data} {...params} />,
  });
