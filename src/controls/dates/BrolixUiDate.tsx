import { dateLocale } from '@/localization/dateLocale';
import { getReminderClassNames, getReminderDisplayString, getReminderTooltip } from '@/localization/reminderWords';
import { t } from '@/localization/t';
import type { Reminder } from '@/shared/records/schedule';
import { useLatest } from '@/shell/components/useLatest';
import { now$ } from '@/shell/timing/clock';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { DetailProps } from '../FieldType';
import { createDateControl, type DateOfEntry } from './createDateControl';
import { DateEditDialog } from './DateEditDialog';
import { getDateControlClassNames } from './getDateControlClassNames';
import { getDisplayString } from './getDisplayString';
import { storedDateOf } from './storedDateOf';
import './dateControls.css';

const block = 'voxnik-control-date';
const REMINDER_ICON = 'vx vx-due-date';

/** The button goes with what it removes, so it hands the focus to the date's row first. */
function RemoveButton({ label, remove }: { label: string; remove(): Promise<unknown> }) {
  function onClick({ currentTarget }: MouseEvent) {
    const row = (currentTarget as Element).closest(`.${block}`);
    const dateRow = row?.matches(`.${block}--reminder`) ? row.previousElementSibling : row;
    dateRow?.querySelector('button')?.focus({ preventScroll: true });
    remove().catch(reportDialogFailure);
  }
  return <Button size="small" icon="vx vx-close" label={label} onClick={onClick} />;
}

function ReminderRow({ reminder, remove }: { reminder: Reminder; remove(): Promise<unknown> }) {
  const marks = getReminderClassNames({ reminder, now: now$.getValue() });
  return (
    <VoxnikUiListRow
      class={`${block} ${block}--reminder`}
      icon={REMINDER_ICON}
      title={<span class={classNames(...marks)}>{getReminderDisplayString(reminder)}</span>}
      subTitle={dateLocale(reminder.alarmDate)}
      tooltip={getReminderTooltip(reminder)}
      right={<RemoveButton label={t('CONTROLS.DATE.DELETE_REMINDER')} remove={remove} />}
      rightOnHover
    />
  );
}

/** A date of an entry, changed through the date dialog, and below it the user's reminder on that date. */
export function BrolixUiDate(props: DetailProps & DateOfEntry & { showClearButton?: boolean; class?: string }) {
  const { listEntry$, listElement: element, canEdit, showElementIcon, showElementName, showClearButton } = props;
  const control = useController(createDateControl, useLatest(props));
  const toggle = useDialogToggle({
    mode: 'dropdown',
    containerKey: props.containerKey,
    open: () => DateEditDialog(control.paramsOfDialog()),
    onResult: control.save,
  });

  const entry = listEntry$.getValue();
  const { date, ...rest } = storedDateOf(entry, element);
  const text = getDisplayString({ startDate: date, ...rest });
  const marks = text
    ? getDateControlClassNames({ entry, element, now: now$.getValue() })
    : ['voxnik-control-empty-message'];
  const reminder = control.reminder();

  return (
    <>
      <VoxnikUiListRow
        {...(canEdit && toggle.props)}
        class={classNames('voxnik-control', block, props.class)}
        icon={showElementIcon ? 'vx vx-calendar' : undefined}
        superTitle={showElementName && text && element.name}
        title={
          <span class={classNames(...marks)}>
            {text || (showElementName ? element.name : t('CONTROLS.DATE.DATE_PLACEHOLDER'))}
          </span>
        }
        multiline
        right={
          canEdit &&
          showClearButton &&
          text && <RemoveButton label={t('CONTROLS.DATE.CLEAR_DATE')} remove={control.clear} />
        }
        rightOnHover
      />
      {control.updatingReminder$.getValue() ? (
        <VoxnikUiListRow icon={REMINDER_ICON} title={<Spinner />} />
      ) : (
        reminder && <ReminderRow reminder={reminder} remove={control.deleteReminder} />
      )}
    </>
  );
}
