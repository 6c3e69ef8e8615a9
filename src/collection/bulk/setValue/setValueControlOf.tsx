/*
 * Supplies the editor for a value that is to be set on many entries at once. `setValueControlOf`
 * looks up the category of a field and returns a pair: the editor component and the empty value
 * that fits it. The chosen value comes in as `value` and goes back through `onChange`, so whoever
 * renders the editor has to keep it. Only the typed date text and the loaded persons are local
 * state.
 */
import type { ComponentChildren, ComponentType } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { dayOf, startOfDay } from '@/shared/dates/dayOf';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { PublicUser } from '@/shared/records/user';
import { VoxnikStore } from '@/shell/services';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Spinner } from '@/ui/icons/Spinner';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUserProfile } from '@/ui/people/VoxnikUserProfile';

export interface SetValueProps<Value> {
  listElement: Element;
  label: string;
  value: Value;
  onChange(value: Value): void;
}

function TextValue({ label, value, onChange }: SetValueProps<string>) {
  const placeholder = t('CONTROLS.TEXTFIELD.ENTER_A_TEXT');
  return (
    <VoxnikUiListRow
      multiline
      title={<VoxnikUiDynamicInput aria-label={label} {...{ placeholder, value, onChange }} />}
    />
  );
}

/** A day, as the instant at which it begins. The field keeps its own text, which is no day while it is being typed. */
function DayValue({ label, value, onChange }: SetValueProps<string | null>) {
  // Taken from `value` on mounting only, so a later change of `value` from outside does not alter
  // the shown text.
  const [text, setText] = useState(dayOf(value) ?? '');
  function change(day: string) {
    setText(day);
    // A text that is no day gives NaN and is reported as null. The check has to come first,
    // because `toISOString` throws on an invalid date.
    const start = startOfDay(day);
    onChange(Number.isNaN(start) ? null : new Date(start).toISOString());
  }
  const field = <VoxnikUiInput type="date" max="9999-12-31" aria-label={label} value={text} onChange={change} />;
  return <VoxnikUiListRow tag="label" title={field} />;
}

type Option = { id: number; name: string; left: ComponentChildren };

function IdChoice({ options, listElement, value, onChange }: SetValueProps<number[]> & { options: Option[] }) {
  function toggle(id: number) {
    // With [3, 5] chosen, a click on 3 reports [5] and a click on 7 reports [3, 5, 7], or just [7]
    // if `multiple` is false. A field that leaves `multiple` unset takes several. The old array is
    // never changed in place.
    if (value.includes(id)) onChange(value.filter(other => other !== id));
    else onChange(listElement.elementData.multiple === false ? [id] : [...value, id]);
  }
  return options.map(({ id, name, left }) => (
    <VoxnikUiListRow key={id} left={left} title={name} checked={value.includes(id)} onClick={() => toggle(id)} />
  ));
}

function LabelsValue(props: SetValueProps<number[]>) {
  const labels = props.listElement.elementData.predefinedCategories ?? [];
  if (labels.length === 0)
    return <VoxnikUiListRow kind="information" title={t('CONTROLS.CATEGORIES.NO_CATEGORIES_AVAILABLE')} />;
  return <IdChoice {...props} options={labels.map(({ id, name }) => ({ id, name, left: null }))} />;
}

function PersonsValue(props: SetValueProps<number[]>) {
  // Undefined while the first answer is awaited, then either `users` or `error`. A retry does not
  // reset it, so the failure stays visible until the next answer.
  const [found, setFound] = useState<{ users?: PublicUser[]; error?: unknown }>();
  const load = () =>
    VoxnikStore()
      .listUsers({ listId: props.listElement.listId })
      .load()
      .then(
        users => setFound({ users }),
        (error: unknown) => setFound({ error }),
      );
  // Loads once per mount. `void` discards the promise, since an effect may return nothing but a
  // cleanup function.
  useLayoutEffect(() => void load(), []);

  if (!found) return <Spinner block />;
  if (!found.users) return <LoadFailure error={found.error} onRetry={load} />;
  const options = found.users.map(user => ({
    id: user.id,
    name: user.fullname,
    left: <VoxnikUserProfile user={user} imageWidth={24} hideTitle />,
  }));
  return <IdChoice {...props} options={options} />;
}

interface SetValueControl<Value = unknown> {
  Editor: ComponentType<SetValueProps<Value>>;
  empty: Value;
}

/**
 * Checks that the editor and its empty value share one type, then erases that type so that all
 * pairs fit into one record. From there on the compiler no longer links them: an editor must get
 * values of the kind of its own `empty`.
 */
const control = <Value,>(Editor: ComponentType<SetValueProps<Value>>, empty: Value) =>
  ({ Editor, empty }) as SetValueControl;

const controls: Partial<Record<ElementCategoryName, SetValueControl>> = {
  Textfield: control(TextValue, ''),
  Date: control(DayValue, null),
  Categories: control(LabelsValue, []),
  Persons: control(PersonsValue, []),
};

/** The editor of a value that many entries are to get. Fields without one cannot be changed in bulk. */
export function setValueControlOf(listElement: Element): SetValueControl | undefined {
  const category = elementCategoryOf(listElement);
  return category && controls[category.name];
}
