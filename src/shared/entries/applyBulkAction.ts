import { elementCategoryOf } from '../constants/elementCategories';
import { calendarDay, dayOf } from '../dates/dayOf';
import type { Element } from '../records/element';
import { valueKey, valueOf, type Entry, type EntryValues } from '../records/entry';
import { compileIndexOf } from '../text/compileIndexOf';
import { limitOfField, textLimits, TextTooLong } from '../text/textLimits';
import { EntryRuleError } from './EntryRuleError';
import { getPrimaryColumn } from './getPrimaryColumn';
import { editOutlines } from './OutlineEdit';
import { writeValues } from './updateEntry';
import type { WriteContext } from './WriteContext';

export interface BulkChange {
  bulkAction: 'set' | 'add' | 'remove' | 'replace';
  /** For "replace" the value that is to be replaced. */
  value: unknown;
  replaceWith?: unknown;
}

const abilities = { set: 'canSet', add: 'canAdd', remove: 'canRemove', replace: 'canReplace' } as const;

/** What a change would write to which entries. Throws when it does not fit one of them. */
export function planBulkAction(context: WriteContext, uuids: Iterable<string>, element: Element, change: BulkChange) {
  const valuesFor = compileChange(element, change, context.writer?.timezone);
  return [...new Set(uuids)].flatMap(uuid => {
    const entry = context.entries.get(uuid);
    if (!entry) return [];
    const values = valuesFor(entry);
    const differs = (key: string) => JSON.stringify(values[key] ?? null) !== JSON.stringify(entry[key] ?? null);
    return Object.keys(values).some(differs) ? [{ entry, values }] : [];
  });
}

/** Changes one field of many entries, and returns those whose value it changed. */
export function applyBulkAction(context: WriteContext, uuids: Iterable<string>, element: Element, change: BulkChange) {
  // Decided beforehand, so that a state that spreads from one task to the next is not changed a second time.
  const planned = planBulkAction(context, uuids, element, change);
  const current = (entry: Entry) => context.entries.get(entry.uuid) ?? entry;
  editOutlines(context, outlines => {
    for (const { entry, values } of planned) writeValues(context, outlines, current(entry), values);
  });
  return planned.map(({ entry }) => current(entry));
}

const refusal = (message: string) => new EntryRuleError('BAD_REQUEST', message);

function compileChange(element: Element, change: BulkChange, timezone?: string): (entry: Entry) => EntryValues {
  const { bulkAction, value, replaceWith } = change;
  const category = elementCategoryOf(element);
  if (!category?.[abilities[bulkAction]]) throw refusal(`This field does not allow "${bulkAction}".`);
  const key =
    category.name === 'Subentries' ? valueKey(element, 'connected') : getPrimaryColumn({ listElement: element });

  /** The change for one kind of value; `empty` stands for an absent one. */
  function compile<T>(empty: T, isValid: (value: unknown) => boolean, rules: Rules<T>) {
    if (![value, replaceWith].every(given => given == null || isValid(given)))
      throw refusal('The value does not fit this field.');
    const [given, replacement] = [(value ?? empty) as T, (replaceWith ?? empty) as T];
    const rule = rules[bulkAction] ?? (bulkAction === 'set' && (() => given));
    return (entry: Entry) => (rule ? { [key]: rule((entry[key] ?? empty) as T, given, replacement) } : {});
  }

  switch (category.name) {
    case 'Textfield':
    case 'Link': {
      const limit = category.name === 'Link' ? textLimits.text : limitOfField(element);
      return compile('', given => typeof given === 'string', textRules(limit, typeof value === 'string' ? value : ''));
    }
    case 'Number':
      return compile<number | null>(null, Number.isFinite, numberRules);
    case 'Checkbox':
    case 'Subentries':
      return compile(false, given => typeof given === 'boolean', { replace: replaceEqual });
    case 'Date': {
      const setDate = compile<unknown>(null, given => typeof given === 'string' && dayOf(given, timezone) !== null, {
        replace: () => replaceWith ?? null,
      });
      const noSpan = { hasTime: false, endDate: null, duration: null };
      const rest = Object.fromEntries(Object.entries(noSpan).map(([name, none]) => [`${element.uuid}_${name}`, none]));
      const day = typeof value === 'string' ? dayOf(value, timezone) : null;
      const dayOfEntry = (entry: Entry) =>
        calendarDay(valueOf(entry, element, 'date') ?? null, valueOf(entry, element, 'hasTime') ?? false, timezone);
      return entry => (bulkAction === 'set' || dayOfEntry(entry) === day ? { ...setDate(entry), ...rest } : {});
    }
    default: {
      const isItem = category.name === 'References' ? (item: unknown) => typeof item === 'string' : Number.isInteger;
      return compile<unknown[]>([], given => Array.isArray(given) && given.every(isItem), listRules);
    }
  }
}

type Rules<T> = Partial<Record<BulkChange['bulkAction'], (held: T, given: T, replacement: T) => T>>;

const replaceEqual = <T>(held: T, given: T, replacement: T) => (held === given ? replacement : held);

/** `part` is what "remove" and "replace" look for. */
function textRules(limit: number, part: string): Rules<string> {
  const indexOf = compileIndexOf(part);
  function aroundPart(held: string): string[] {
    const pieces: string[] = [];
    let from = 0;
    for (let at = indexOf(held); at >= 0; at = indexOf(held, from)) {
      pieces.push(held.slice(from, at));
      from = at + part.length;
    }
    pieces.push(held.slice(from));
    return pieces;
  }
  /** Measured beforehand: replacing each letter by a long text could fill the memory. */
  function joined(parts: string[], between = '') {
    const length = parts.reduce((sum, part) => sum + part.length, (parts.length - 1) * between.length);
    if (length > limit) throw new TextTooLong(limit);
    return parts.join(between);
  }
  return {
    set: (_, given) => joined([given]),
    add: (held, given) => joined([held, given]),
    remove: held => (part === '' ? held : aroundPart(held).join('')),
    replace: (held, given, replacement) =>
      given === '' ? joined([replaceEqual(held, given, replacement)]) : joined(aroundPart(held), replacement),
  };
}

const numberRules: Rules<number | null> = {
  add: (held, given) => (given === null ? held : (held ?? 0) + given),
  remove: (held, given) => (given === null ? held : (held ?? 0) - given),
  replace: replaceEqual,
};

const listRules: Rules<unknown[]> = {
  add: (held, given) => [...new Set([...held, ...given])],
  remove: (held, given) => held.filter(item => !given.includes(item)),
  replace: (held, given, replacement) =>
    given.length === 0 && held.length === 0
      ? replacement
      : [...new Set(held.flatMap(item => (given.includes(item) ? replacement : [item])))],
};
