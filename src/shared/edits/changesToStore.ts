/* What a request's changes come to for a record as it now stands. The queue shows this, and the server stores it. */
import { isEqual, omit, pick } from 'es-toolkit';
import { listAddons } from '../constants/addons';
import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import type { List } from '../records/list';
import type { UserSettings } from '../records/user';
import type { UserView } from '../records/view';
import type { ElementChanges, ListChanges, ViewChanges, WrittenElementData } from '../requests/listRequests';
import type { Edit } from './Edit';
import { mergeTexts } from '../text/mergeTexts';
import type { TypedText } from '../text/TypedText';
import { mergeLabels } from './mergeLabels';
import { mergeSettings } from './mergeSettings';

export function viewChangesToStore(
  view: Pick<UserView, 'settings'>,
  { mergeBase, ...changes }: Edit<ViewChanges, 'settings'>,
): ViewChanges {
  if (!mergeBase || !changes.settings) return changes;
  const settings = mergeSettings(view.settings, changes.settings, mergeBase.settings);
  const [held, written, before] = [view.settings, changes.settings, mergeBase.settings].map(homeTextIn);
  if (!held || !written || isEqual(written, before)) return { ...changes, settings };
  return { ...changes, settings: { ...settings, mainTextData: mergeTexts(held, written, before?.text ?? '') } };
}

/** The text of a wiki's home page. */
export function homeTextIn(settings: object | null | undefined): TypedText | undefined {
  const { mainTextData } = (settings ?? {}) as { mainTextData?: Partial<TypedText> | null };
  return typeof mainTextData?.text === 'string' ? (mainTextData as TypedText) : undefined;
}

/** Only the server writes a list's connection to a calendar. */
export function listChangesToStore(list: List, { mergeBase, ...changes }: Edit<ListChanges, 'settings'>): ListChanges {
  if (!changes.settings) return changes;
  const settings = mergeBase ? mergeSettings(list.settings, changes.settings, mergeBase.settings) : changes.settings;
  const guarded = [listAddons.CALENDAR_SYNC.key];
  return { ...changes, settings: { ...omit(settings, guarded), ...pick(list.settings, guarded) } };
}

/** A stored mind map changes only by its own request. Each other setting, a currency for one, is a single value. */
export function elementChangesToStore(
  element: Element,
  { mergeBase, ...changes }: Edit<ElementChanges, 'elementData'>,
): ElementChanges {
  if (!changes.elementData) return changes;
  const held = element.elementData;
  const written = mergeBase ? mergeElementData(held, changes.elementData, mergeBase.elementData) : changes.elementData;
  const mindmap = held.mindmapData != null && { mindmapData: held.mindmapData };
  return { ...changes, elementData: { ...elementCategoryOf(element)?.elementDataDefaults, ...written, ...mindmap } };
}

function mergeElementData(held: WrittenElementData, changes: WrittenElementData, base: WrittenElementData = {}) {
  const { predefinedCategories: edited, ...others } = changes;
  const merged = mergeSettings(held, others, base, { levels: 1 });
  if (!edited) return merged;
  const labels = mergeLabels(held.predefinedCategories ?? [], edited, base.predefinedCategories ?? []);
  const predefinedCategories = labels.map((label, sortOrder) =>
    label.deprecated_at ? label : { ...label, sortOrder },
  );
  return { ...merged, predefinedCategories };
}

/** The keys that change, each with its whole new value. Null is stored: it switches off what is on by default. */
export function userSettingsToStore(held: UserSettings, { mergeBase, ...changes }: Edit<UserSettings>): UserSettings {
  if (!mergeBase) return changes;
  return pick(mergeSettings(held, changes, mergeBase, { levels: Infinity, keepsNull: true }), Object.keys(changes));
}
