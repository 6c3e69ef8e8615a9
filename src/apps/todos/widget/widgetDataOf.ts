import { getDisplayString } from '@/controls/dates/getDisplayString';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import type * as sdk from '@/sdk/core/protocol/todosAnswers';
import type { WidgetData, WidgetTask } from '@/platform/phone/WidgetData';
import { getSmartList } from '../smartLists/smartLists';

function nameOf({ isInbox, viewType, name = '' }: sdk.WidgetList): string {
  const smartList = getSmartList(viewType);
  return isInbox ? t('INBOX') : smartList ? t(smartList.translateId) : name;
}

const taskOf = (task: sdk.WidgetTask): WidgetTask => ({
  uuid: task.uuid,
  listId: task.listId,
  listName: task.listName,
  displayString: getDisplayStringContainer(task.displayString, task.id).displayString,
  dueDateDisplayString: (task.dueDate.startDate && getDisplayString(task.dueDate)) || null,
  overdue: task.isOverdue,
  starred: task.isStarred,
});

/** The open tasks in the words of the widget, which knows neither languages nor date formats. */
export const widgetDataOf = ({ lists = [] }: { lists?: sdk.WidgetList[] }): WidgetData => ({
  lists: lists.map(list => ({ key: list.key, name: nameOf(list), tasks: list.tasks.map(taskOf) })),
});
