import type { IsoTime } from '@/shared/records/base';
import type { Watermark } from '@/shared/requests/entryAnswers';

/** How far the device's copy of a list has come. A list's records are stored as long as it has one. */
export interface ListSynchronization {
  listId: number;
  created_at: IsoTime;
  /** A server time: what was trashed before it is not fetched. */
  excludeDeprecatedBefore?: IsoTime;
  last_completed_at: IsoTime | null;
  /** From then on the list is available offline. */
  wasSynchronizedAtLeastOnce: boolean;
  nextWatermark?: Watermark;
  nextDeletionWatermark?: Watermark;
  nextCommentWatermark?: Watermark;
  nextElementWatermark?: IsoTime;
  nextCategorySortOrderWatermark?: IsoTime;
  nextViewWatermark?: IsoTime;
  nextFilterWatermark?: IsoTime;
  nextRecurrenceRuleWatermark?: IsoTime;
  nextListAccessesWatermark?: IsoTime;
}
