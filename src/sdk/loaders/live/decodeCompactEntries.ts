import { mapKeys } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';

type PartialEntry = Partial<Entry> & { uuid: string };

/** Reads `{"k": ["uuid", "name"], "e": [{"0": "…", "1": "Milk"}]}`: each record's keys are places in `k`. */
export function decodeCompactEntries(text: string): PartialEntry[] {
  const { k: names, e: records } = JSON.parse(text) as { k: string[]; e: Record<string, unknown>[] };
  return records.map(record => mapKeys(record, (_, place) => names[Number(place)]!) as PartialEntry);
}
