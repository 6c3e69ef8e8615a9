import type { ComponentChildren } from 'preact';
import { ReminderMark } from '@/activity/reminders/ReminderMark';
import { fieldTypeOf } from '@/controls/fieldTypes';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { ReminderService, VoxnikUserTagsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { Icon } from '@/ui/icons/Icon';
import { countNewNotifications } from '@/ui/notifications/countNewNotifications';
import { mayInList } from '@/ui/permissions/mayInList';
import type { EntryInList } from '../EntryInterfaces';
import { checklistProgress } from './checklistProgress';

const part = 'voxnik-badge-element';

const count = (icon: string, label: string, value: string | number) => (
  <span class={part} title={label}>
    <Icon name={icon} label={label} />
    {value}
  </span>
);

function nameOf(list: List): string {
  const { titleOf, peekList } = WorkspacesAndListsLiveCache();
  return titleOf(peekList({ id: list.id }) ?? list);
}

interface Props extends EntryInList {
  listElements: readonly Element[];
  splitElements: Element[];
  showListName?: boolean;
  showOnlyTime?: boolean;
  showCommentCount?: boolean;
  oneLine?: boolean;
  /** The title. */
  children: ComponentChildren;
}

function tintOf(field: Element, listElements: readonly Element[]) {
  const { tint } = fieldTypeOf(field);
  const place = listElements
    .filter(other => !other.isPrimary && other.elementcategory === field.elementcategory)
    .indexOf(field);
  return tint === 'always' || (tint && place > 0) ? ` ${part}--background ${part}--background--${place}` : '';
}

/**
 * A card's title with the values and marks beside it. People and the star come last, so that they are aligned in a column
 * of cards.
 */
export function BadgeElements(props: Props) {
  const { splitElements, showListName, showCommentCount = true, oneLine, children, ...shown } = props;
  const { list, listEntry: entry } = shown;
  const reminders = ReminderService().getReminders({ listId: entry.listId, entryIds: [entryIdOf(entry)] });
  const userTags = VoxnikUserTagsService();
  const tags = userTags.isEnabled$.getValue() ? userTags.getTagsForListEntry(entry) : [];
  const { total, checked } = checklistProgress(entry);
  const news = entry.id ? countNewNotifications({ listEntryId: entry.id, listId: entry.listId }) : 0;

  const values = (atEnd: boolean) =>
    splitElements.map(listElement => {
      const { CardValue, endsCard = false } = fieldTypeOf(listElement);
      if (!CardValue || endsCard !== atEnd) return null;
      const look = `${part} voxnik-badge-control-${elementCategoryOf(listElement)!.name.toLowerCase()}`;
      return (
        <CardValue
          key={listElement.uuid}
          {...shown}
          listElement={listElement}
          class={look + tintOf(listElement, shown.listElements)}
        />
      );
    });

  const marks = [
    showListName && <span class={`${part}--background voxnik-one-line-ellipsis`}>{nameOf(list)}</span>,
    entry.occurrence && <Icon name="vx vx-repeat" label={t('REPEATER')} />,
    ...values(false),
    ...reminders.map(
      reminder => reminder.elementId == null && <ReminderMark key={reminder.uuid} reminder={reminder} />,
    ),
    showCommentCount &&
      entry.comment_count > 0 &&
      mayInList(list, 'getListActivities') &&
      count('vx vx-comments', t('ENTRY_BADGE.COMMENT_INFO'), entry.comment_count),
    total > 0 && count('vx vx-bulk', t('ENTRY_BADGE.CHECKLIST_INFO'), `${checked}/${total}`),
    news > 0 && count('vx vx-notifications-o', t('ENTRY_BADGE.NOTIFICATION_INFO'), news),
  ].filter(Boolean);
  const lastMarks = [
    ...values(true),
    ...tags.map(tag => (
      <Icon
        key={tag.uuid}
        name={userTags.getIconForAssignedTag()}
        class="voxnik-badge-user-tag"
        color={userTags.colorOf(tag)}
        label={tag.name}
      />
    )),
  ].filter(Boolean);

  const group = 'voxnik-badge-elements-without-heading';
  if (!oneLine)
    return (
      <>
        {children}
        {marks.length + lastMarks.length > 0 && (
          <span class={group}>
            {marks}
            {lastMarks}
          </span>
        )}
      </>
    );
  return (
    <>
      <span class="voxnik-badge-line">
        {children}
        {marks.length > 0 && <span class={`${group} voxnik-badge-marks`}>{marks}</span>}
      </span>
      {lastMarks.length > 0 && <span class={group}>{lastMarks}</span>}
    </>
  );
}
