import { t } from '@/localization/t';
import type { Activity } from '@/shared/records/activity';
import { isComment } from './activityFilters';

export const replyTexts = (activity: Activity) =>
  isComment(activity)
    ? { title: t('ACTIVITIES.REPLY_TO_COMMENT'), placeholder: t('ACTIVITIES.REPLY_TO_COMMENT_PLACEHOLDER') }
    : { title: t('ACTIVITIES.COMMENT_ON_ACTIVITY'), placeholder: t('ACTIVITIES.COMMENT_ON_ACTIVITY_PLACEHOLDER') };
