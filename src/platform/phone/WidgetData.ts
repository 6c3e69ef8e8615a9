/** What the task widget on the home screen shows. */
export interface WidgetData {
  /** In the order of the widget. */
  lists: WidgetList[];
}

export interface WidgetList {
  /** "list_" and the id of a list, or "view_" and the type of a smart list. */
  key: string;
  name: string;
  tasks: WidgetTask[];
}

export interface WidgetTask {
  uuid: string;
  listId: number;
  listName: string;
  displayString: string;
  dueDateDisplayString: string | null;
  overdue: boolean;
  starred: boolean;
}
