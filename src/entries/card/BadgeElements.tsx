import { DateControlService } from '@/controls/dates/DateControlService';
import { dateLocaleHumanized } from '@/localization/dateLocale';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { instantOf } from '@/shared/dates/dayOf';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { Reminder } from '@/shared/records/schedule';
import { ReminderService, VoxnikUserTagsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';
import { mayInList } from '@/ui/permissions/mayInList';
import { CardSources } from './CardSources';
import { checklistProgress } from './checklistProgress';

const part = 'voxnik-badge-element';

function ReminderMark({ reminder }: { reminder: Reminder }) {
  const marks = DateControlService.getReminderClassNames({ reminder, now: CardSources().now$.getValue() });
  return (
    <Icon name="vx vx-reminder" class={classNames(...marks)} label={DateControlService.getReminderTooltip(reminder)} />
  );
}

function DateValue({ entry, element, reminder }: { entry: Entry; element: Element; reminder?: Reminder }) {
  const marks = DateControlService.getDateControlClassNames({ entry, element, now: CardSources().now$.getValue() });
  const [startDate, hasTime] = [valueOf(entry, element, 'date'), valueOf(entry, element, 'hasTime')];
  const [endDate, duration] = [valueOf(entry, element, 'endDate'), valueOf(entry, element, 'duration')];
  return (
    <span class={classNames(part, 'voxnik-badge-control-date', ...marks)} title={element.name}>
      {endDate || duration
        ? DateControlService.getDisplayString({ startDate, endDate, hasTime, duration })
        : dateLocaleHumanized(instantOf(startDate, hasTime), !!hasTime)}
      {reminder && <ReminderMark reminder={reminder} />}
    </span>
  );
}

const count = (icon: string, label: string, value: string | number, className?: string) => (
  <span class={classNames(part, className)} title={label}>
    <Icon name={icon} label={label} />
    {value}
  </span>
);

interface Props {
  list: List;
  entry: Entry;
  splitElements: Element[];
  showListName?: boolean;
}

/** The small things beside a card's title. People and the star come last, so that they line up down the column. */
export function BadgeElements({ list, entry, splitElements, showListName }: Props) {
  const ofType = (type: string) => splitElements.filter(element => elementCategoryOf(element)?.name === type);
  const reminders = ReminderService().getReminders({ listId: entry.listId, entryIds: [entryIdOf(entry)] });
  const userTags = VoxnikUserTagsService();
  const tags = userTags.isEnabled$.getValue() ? userTags.getTagsForListEntry(entry) : [];
  const { total, checked } = checklistProgress(entry);

  const marks = [
    showListName && (
      <span class={`${part}--background voxnik-one-line-ellipsis`}>
        {(WorkspacesAndListsLiveCache().peekList({ id: list.id }) ?? list).name}
      </span>
    ),
    entry.occurrence && <Icon name="vx vx-repeat" label={t('REPEATER')} />,
    ...ofType('Date').map(element => (
      <DateValue
        key={element.uuid}
        entry={entry}
        element={element}
        reminder={reminders.find(({ elementId }) => elementId === element.id)}
      />
    )),
    ...reminders.map(
      reminder => reminder.elementId == null && <ReminderMark key={reminder.uuid} reminder={reminder} />,
    ),
    ...ofType('Files').map(element =>
      count('vx vx-attachment', element.name, valueOf(entry, element, 'files')!.length, 'voxnik-badge-control-files'),
    ),
    entry.comment_count > 0 &&
      mayInList(list, 'getListActivities') &&
      count('vx vx-comments', t('ENTRY_BADGE.COMMENT_INFO'), entry.comment_count),
    total > 0 && count('vx vx-bulk', t('ENTRY_BADGE.CHECKLIST_INFO'), `${checked}/${total}`),
    ...ofType('Persons').map(element => (
      <span key={element.uuid} class={`${part} voxnik-badge-control-persons`}>
        {valueOf(entry, element, 'persons_sort')?.map(user => (
          <VoxnikUserProfile key={user.id} user={user} imageWidth={21} />
        ))}
      </span>
    )),
    ...tags.map(tag => (
      <Icon
        key={tag.uuid}
        name={userTags.getIconForAssignedTag()}
        class="voxnik-badge-user-tag"
        color={tag.isPrimary ? undefined : tag.colorHex}
        label={tag.name}
      />
    )),
  ].filter(Boolean);

  return marks.length > 0 ? <span class="voxnik-badge-elements-without-heading">{marks}</span> : null;
}
