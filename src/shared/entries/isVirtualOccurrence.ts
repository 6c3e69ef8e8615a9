import type { Entry, Occurrence } from '../records/entry';

/** An occurrence of a repeating entry that is only shown, not stored. */
export const isVirtualOccurrence = ({ occurrence }: Pick<Entry, 'occurrence'>) =>
  occurrence != null && occurrence.id == null;

export const getUniqueKeyForVirtualOccurrence = ({ occurrence }: { occurrence: Occurrence }) =>
  `${occurrence.ruleId}-${occurrence.sequence}`;
