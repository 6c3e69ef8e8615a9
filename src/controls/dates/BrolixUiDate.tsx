import type { ReminderParams } from '@/activity/reminders/createReminderEdit';
import { deleteReminder } from '@/activity/reminders/reminderChanges';
import { ReminderModal } from '@/activity/reminders/ReminderModal';
import { ReminderTemplateModal } from '@/activity/reminders/ReminderTemplateModal';
import { dateLocale } from '@/localization/dateLocale';
import {
  getReminderClassNames,
  getReminderDisplayString,
  getReminderTemplateString,
  getReminderTooltip,
} from '@/localization/reminderWords';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { useLatest } from '@/shell/components/useLatest';
import { ReminderTemplateService } from '@/shell/services';
import { now$ } from '@/shell/timing/clock';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { RemoveValueButton } from '@/ui/lists/RemoveValueButton';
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

function ReminderRow(params: Required<ReminderParams>) {
  const { reminder } = params;
  const toggle = useDialogToggle({ mode: 'modal', open: () => ReminderModal(params) });
  const marks = getReminderClassNames({ reminder, now: now$.getValue() });
  const remove = () => deleteReminder(reminder);
  return (
    <VoxnikUiListRow
      {...toggle.props}
      icon={REMINDER_ICON}
      title={<span class={classNames(...marks)}>{getReminderDisplayString(reminder)}</span>}
      subTitle={dateLocale(reminder.alarmDate)}
      tooltip={getReminderTooltip(reminder)}
      right={<RemoveValueButton label={t('CONTROLS.DATE.DELETE_REMINDER')} remove={remove} takesRowAlong />}
      rightOnHover
    />
  );
}

/**
 * The dialog's toggle belongs to this component and not to the row, because the row disappears when the default
 * reminder is deleted, while the dialog still asks something.
 */
function DefaultReminderRow({ listElement }: { listElement: Element }) {
  const reminderTemplate = ReminderTemplateService().getReminderTemplate({ elementId: listElement.id });
  const toggle = useDialogToggle({
    mode: 'modal',
    open: () => ReminderTemplateModal({ listElement, reminderTemplate }),
  });
  if (!reminderTemplate) return null;
  const title = getReminderTemplateString(reminderTemplate);
  return <VoxnikUiListRow {...toggle.props} icon={REMINDER_ICON} title={title} multiline />;
}

/** A date of an entry, changed through the date dialog, and below it the user's reminder on that date and their default one. */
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
  const placeholder = t(canEdit ? 'CONTROLS.DATE.DATE_PLACEHOLDER' : 'DATE_FILTER_OPERATORS.EMPTY');

  return (
    <>
      <VoxnikUiListRow
        {...(canEdit && toggle.props)}
        class={classNames('voxnik-control', block, props.class)}
        icon={showElementIcon ? 'vx vx-calendar' : undefined}
        superTitle={showElementName && text && element.name}
        title={<span class={classNames(...marks)}>{text || (showElementName ? element.name : placeholder)}</span>}
        multiline
        right={
          canEdit &&
          showClearButton &&
          text && <RemoveValueButton label={t('CONTROLS.DATE.CLEAR_DATE')} remove={control.clear} />
        }
        rightOnHover
      />
      {control.updatingReminder$.getValue() ? (
        <VoxnikUiListRow icon={REMINDER_ICON} title={<Spinner />} />
      ) : (
        reminder && <ReminderRow listEntry={entry} listElement={element} reminder={reminder} />
      )}
      <DefaultReminderRow listElement={element} />
    </>
  );
}
