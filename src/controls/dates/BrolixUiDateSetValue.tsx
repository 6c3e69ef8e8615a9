import { useState } from 'preact/hooks';
import { dayOf, startOfDay } from '@/shared/dates/dayOf';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { SetValueProps } from '../FieldType';

/** A day, as the instant at which it begins. The field keeps its own text, which is no day while it is being typed. */
export function BrolixUiDateSetValue({ label, value, onChange }: SetValueProps<string | null>) {
  const [text, setText] = useState(dayOf(value) ?? '');
  function change(day: string) {
    setText(day);
    const start = startOfDay(day);
    onChange(Number.isNaN(start) ? null : new Date(start).toISOString());
  }
  const field = <VoxnikUiInput type="date" max="9999-12-31" aria-label={label} value={text} onChange={change} />;
  return <VoxnikUiListRow tag="label" title={field} />;
}
