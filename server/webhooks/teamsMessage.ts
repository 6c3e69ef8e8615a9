/*
 * Builds one Adaptive Card from entries and activities, giving each a title, a line that links to
 * its list and, for an activity, its details. Only the first `MOST_RECORDS` are shown, and the
 * rest become a number. The wording comes from `t`, which is given no language here, so the caller
 * has to set one around the call, as `bodyOf` does with `inLanguage`. Names and other inserted
 * values are shortened and escaped on their way into the text.
 */
import { getTranslationParamsForActivity } from '@/shared/activities/getTranslationParamsForActivity';
import { activityTypes } from '@/shared/constants/activityTypes';
import type { Activity } from '@/shared/records/activity';
import type { Entry } from '@/shared/records/entry';
import { getUserSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { shorten } from '@/shared/text/shorten';
import { users } from '../accounts/users';
import type { Context } from '../core/Context';
import { t } from '../core/speech';
import { originOfList } from '../lists/originOfList';
import { lists } from '../lists/tables';

/** Teams refuses a message of more than 28 KB. */
const MOST_RECORDS = 10;
/**
 * Values are cut before they are escaped: a cut made afterwards could part a backslash from its
 * sign.
 */
const LONGEST_TITLE = 100;
const LONGEST_TEXT = 500;

const { TYPE, CREATED_IN } = activityTypes;

const itemTitles: Partial<Record<number, 'CREATE' | 'UPDATE' | 'DEPRECATE' | 'RESTORE' | 'DELETE' | 'COMMENT'>> = {
  [TYPE.CREATED_AT]: 'CREATE',
  [TYPE.UPDATED_AT]: 'UPDATE',
  [TYPE.DEPRECATED_AT]: 'DEPRECATE',
  [TYPE.RESTORED_AT]: 'RESTORE',
  [TYPE.DELETED_AT]: 'DELETE',
  [TYPE.COMMENT]: 'COMMENT',
};

/** A card reads its texts as Markdown, and a name may look like a link. */
const asPlainText = (text: string) => text.replaceAll(/[\\[\]*_`~]/g, '\\$&');

/**
 * The mere presence of the key decides, even if its value is null, so an entry must not carry a
 * `created_in`.
 */
const isActivity = (record: Entry | Activity): record is Activity => 'created_in' in record;

function titleOf(record: Entry | Activity, list: string): string {
  const untitled = t('LIST_ENTRIES.UNTITLED_ENTRY');
  const title = (name: NonNullable<(typeof itemTitles)[number]> | 'LIST_COMMENT' | 'GENERIC', item?: string | null) =>
    t(`INTEGRATIONS.MSTEAMS.CARDS.ACTIVITY_TITLE.${name}`, { item: item || untitled, list }, value =>
      asPlainText(shorten(value, LONGEST_TITLE)),
    );
  if (!isActivity(record)) return title('CREATE', record.displayString);
  // False for an activity that is not about an entry, and undefined for a type without a title of
  // its own; both go on to the last line. A comment on an entry thus gets `COMMENT`, and one on a
  // list `LIST_COMMENT`.
  const ofItem = record.created_in === CREATED_IN.LIST_ENTRY && itemTitles[record.type];
  if (ofItem) return title(ofItem, record.listEntryDisplayString);
  return title(record.type === TYPE.COMMENT ? 'LIST_COMMENT' : 'GENERIC');
}

function detailsOf(c: Context, activity: Activity, userId: number): string {
  const { translateId, translateValues } = getTranslationParamsForActivity({
    activity,
    translateIdHead: 'ACTIVITIES.LIST_ACTIVITIES.',
    userSettings: getUserSettingsWithDefaults(),
    timezone: users(c).find(userId)?.timezone,
    defaultValues: { entry: t('LIST_ENTRIES.UNTITLED_ENTRY') },
  });
  // Spread last, the activity's own values replace these two defaults.
  const values = { entryName: 'item', entryNamePlural: 'items', ...translateValues };
  return t(translateId, values, value => asPlainText(shorten(value, LONGEST_TEXT)));
}

/** What a channel in Microsoft Teams takes in place of records: a message with a card that tells of them. */
export function teamsMessage(c: Context, records: (Entry | Activity)[], userId: number) {
  function blocksOf(record: Entry | Activity, index: number) {
    const list = record.listId ? lists(c).find(record.listId) : undefined;
    // If the list is not found, the name that the activity itself carries is used, then its
    // workspace's. Such a record gets no link, since there is no address to build.
    const name = list?.name ?? (isActivity(record) ? (record.listName ?? record.workspaceName) : null) ?? '';
    const listUrl = list && `${originOfList(c, list)}/c/${list.shortId}`;
    const place =
      listUrl &&
      t('INTEGRATIONS.MSTEAMS.CARDS.CREATED_IN_COLLECTION', {
        listName: asPlainText(shorten(name, LONGEST_TITLE)),
        listUrl,
      });
    const details = isActivity(record) && {
      title: t('INTEGRATIONS.MSTEAMS.CARDS.DETAILS_TITLE'),
      value: detailsOf(c, record, userId),
    };
    return [
      { type: 'TextBlock', text: titleOf(record, name), weight: 'bolder', wrap: true, separator: index > 0 },
      ...(place ? [{ type: 'TextBlock', text: place, isSubtle: true, spacing: 'none', wrap: true }] : []),
      ...(details ? [{ type: 'FactSet', facts: [details] }] : []),
    ];
  }

  // 13 records give "+ 3" below the ten shown; with ten or fewer the number is not positive and
  // the line is left out.
  const further = records.length - MOST_RECORDS;
  const content = {
    $schema: 'http://adaptivecards.io/schemas/adaptive-card.json',
    type: 'AdaptiveCard',
    version: '1.4',
    body: [
      ...records.slice(0, MOST_RECORDS).flatMap(blocksOf),
      ...(further > 0 ? [{ type: 'TextBlock', text: `+ ${further}`, separator: true }] : []),
    ],
  };
  return { type: 'message', attachments: [{ contentType: 'application/vnd.microsoft.card.adaptive', content }] };
}
