import { useLayoutEffect, useRef } from 'preact/hooks';
import { ReminderOffsetControl } from '@/activity/reminders/ReminderOffsetControl';
import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { TextKey } from '@/shared/texts/TextKey';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { BrolixUiDateTimePicker } from '@/ui/dates/BrolixUiDateTimePicker';
import { DurationRow } from '@/ui/dates/DurationRow';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { insertTyped } from '../cells/insertTyped';
import { clearedDate, createDateEdit, type DateEdit, type DateField } from './createDateEdit';
import type { DateEditParams, DateEditResult } from './DateEditResult';
import './dateControls.css';

const placeholders = {
  startDate: 'CONTROLS.DATE.START_DATE_PLACEHOLDER',
  startTime: 'CONTROLS.DATE.START_TIME_PLACEHOLDER',
  endDate: 'CONTROLS.DATE.END_DATE_PLACEHOLDER',
  endTime: 'CONTROLS.DATE.END_TIME_PLACEHOLDER',
} as const;

function useFocusWhenAsked(edit: DateEdit, field: DateField | 'duration') {
  const input = useRef<HTMLInputElement>(null);
  const request = edit.focus$.getValue();
  useLayoutEffect(() => {
    if (request.field !== field || (voxnikIsOnMobile && field !== 'duration')) return;
    input.current?.focus({ preventScroll: true });
    input.current?.select();
  }, [request]);
  return input;
}

/** On touch devices the field only selects which picker is shown. A keyboard would cover the picker. */
function Field({ edit, field, onEnter }: { edit: DateEdit; field: DateField; onEnter(): void }) {
  const draft = edit.draft$.getValue();
  const isInvalid = edit.invalidFields()[field];
  const color = isInvalid ? 'voxnik-color-dangerzone' : draft.active === field && 'voxnik-color-primary';
  return (
    <VoxnikUiInput
      ref={useFocusWhenAsked(edit, field)}
      class={classNames('voxnik-field', color)}
      placeholder={t(placeholders[field])}
      aria-invalid={isInvalid}
      autocomplete="off"
      readOnly={voxnikIsOnMobile}
      value={draft[field]}
      onChange={text => edit.type(field, text)}
      onFocus={() => edit.activate(field)}
      // Enter also completes the time, because submitting takes the focus from the field first.
      onBlur={(_, event) => event && field.endsWith('Time') && edit.completeTime(field)}
      onEnter={onEnter}
    />
  );
}

const switchRow = (title: TextKey, isOn: boolean, toggle: () => void, disabled = false) => (
  <VoxnikUiListRow
    tag="label"
    title={t(title)}
    disabled={disabled}
    right={<VoxnikUiSwitch value={isOn} onChange={toggle} disabled={disabled} />}
  />
);

function DateEditor({ dialog, params }: { dialog: DialogHandle<DateEditResult>; params: DateEditParams }) {
  const { showHasTime = true, showEndDate = true, showDuration = true, showReminder = true } = params;
  const edit = useController(createDateEdit, params);
  const { active, hasTime, hasEnd, hasDuration, duration, hasReminder, offset } = edit.draft$.getValue();
  const durationInput = useFocusWhenAsked(edit, 'duration');
  dialog.setCloseHandler(edit.onClose);
  useLayoutEffect(() => {
    if (params.initialInput) insertTyped(params.initialInput);
  }, []);

  const field = (name: DateField) => (
    <Field edit={edit} field={name} onEnter={() => void dialog.submit('submitShortcut')} />
  );
  const fieldsOf = (side: 'start' | 'end') => (
    <VoxnikUiListRow columns={hasTime ? [field(`${side}Date`), field(`${side}Time`)] : [field(`${side}Date`)]} />
  );

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!edit.result()} onClick={() => void dialog.submit('submitButtonClicked')}>
            {t('BUTTONS.SAVE')}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList class="voxnik-date-edit">
          <VoxnikUiListSection class="voxnik-date-edit__value">
            {fieldsOf('start')}
            {hasEnd && fieldsOf('end')}
            {hasDuration && (
              <DurationRow
                label={t('CONTROLS.DATE.DURATION')}
                value={duration}
                onChange={edit.setDuration}
                inputRef={durationInput}
              />
            )}
            <BrolixUiDateTimePicker key={active} {...edit.picker()} />
          </VoxnikUiListSection>
          {(showHasTime || showEndDate || showDuration || showReminder) && (
            <VoxnikUiListSection>
              {showHasTime && switchRow('CONTROLS.DATE.INCLUDE_TIME', hasTime, edit.toggleTime)}
              {showEndDate && switchRow('CONTROLS.DATE.END_DATE', hasEnd, edit.toggleEnd, hasDuration && !hasEnd)}
              {showDuration &&
                switchRow('CONTROLS.DATE.DURATION', hasDuration, edit.toggleDuration, hasEnd && !hasDuration)}
              {showReminder && switchRow('REMINDERS.REMINDER', hasReminder, edit.toggleReminder)}
            </VoxnikUiListSection>
          )}
          {hasReminder && (
            <ReminderOffsetControl
              offset={offset}
              onChange={edit.setOffset}
              problem={edit.isReminderInThePast() ? describeError(VoxnikErrorCodes.REMINDER_IN_THE_PAST) : undefined}
              // A reminder that existed before must not take the focus from the date.
              autofocus={!params.reminder}
            />
          )}
          <VoxnikUiListSection>
            <VoxnikUiListRow
              kind="destructive-action"
              title={t('CONTROLS.DATE.CLEAR_DATE')}
              onClick={() => void dialog.submitWith(clearedDate)}
            />
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/**
 * The dialog in which all dates are edited. A click outside accepts a change, Esc drops it. The dialog returns the
 * result, and its caller stores it.
 */
export const DateEditDialog = (params: DateEditParams) =>
  createDialog<DateEditResult>({
    title: params.title,
    isForm: true,
    dialogClassNames: ['voxnik-ui-dialog--small'],
    maxHeightInDropdownMode: null,
    body: ({ dialog }) => <DateEditor dialog={dialog} params={params} />,
  });
