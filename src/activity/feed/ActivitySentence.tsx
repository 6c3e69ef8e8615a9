import { describeDuration } from '@/localization/durationWords';
import { entryNameOf } from '@/localization/entryNameOf';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { withinSentence } from '@/localization/withinSentence';
import { getTranslationParamsForActivity } from '@/shared/activities/getTranslationParamsForActivity';
import { activityTypes } from '@/shared/constants/activityTypes';
import { appConfig } from '@/shell/appConfig';
import { EntryLink, ListLink, listOf } from './activityLinks';
import type { ShownActivity } from './FeedTarget';

const heads = {
  LIST_ENTRY: 'ACTIVITIES.ENTRY_ACTIVITIES.',
  LIST: 'ACTIVITIES.LIST_ACTIVITIES.',
  WORKSPACE: 'ACTIVITIES.WORKSPACE_ACTIVITIES.',
  USER: 'ACTIVITIES.USER_ACTIVITIES.',
} as const;

/**
 * A recorded change in the reader's language and formats. It does not name the list or the entry where that is clear
 * from the feed.
 */
export function ActivitySentence(props: ShownActivity & { showFullActivity?: boolean }) {
  const { activity, modus, list, showFullActivity } = props;
  const { translateId, translateValues: plain } = getTranslationParamsForActivity({
    activity: { ...activity, elementName: appConfig.getInContext('fieldName', { name: activity.elementName ?? '' }) },
    userSettings: formatSettings(),
    describeDuration,
    translateIdHead: heads[modus],
    shortenStrings: !showFullActivity,
    defaultValues: { entry: t('LIST_ENTRIES.UNTITLED_ENTRY') },
  });
  const quoted = (text: unknown) => text && `"${String(text)}"`;
  const otherList = (name: 'listFrom' | 'listTo') =>
    plain[name] && <ListLink list={activity.changedData?.[name] ?? {}}>{plain[name]}</ListLink>;

  const values = {
    ...plain,
    user: <b class="voxnik-activity-header">{plain.user}</b>,
    added: quoted(plain.added),
    removed: quoted(plain.removed),
    from: quoted(plain.from),
    to: quoted(plain.to),
    element: activity.created_in === activityTypes.CREATED_IN.LIST_ELEMENT ? quoted(plain.element) : plain.element,
    entry: <EntryLink activity={activity}>{plain.entry}</EntryLink>,
    list: <ListLink list={listOf(activity)}>{plain.list}</ListLink>,
    listFrom: otherList('listFrom'),
    listTo: otherList('listTo'),
    entryName: withinSentence(entryNameOf({ list })),
    entryNamePlural: withinSentence(entryNameOf({ list, plural: plain.count !== 1 })),
  };
  return (
    <p>
      <Text id={translateId} values={values} />
    </p>
  );
}
