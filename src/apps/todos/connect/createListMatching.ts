import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import { doneColorHex, todoColorHex } from '@/shared/constants/categoryColors';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { todoFieldDefinitions } from '@/shared/constants/listTemplates';
import { resourceTypes } from '@/shared/constants/resources';
import type { WrittenResourceTag } from '@/shared/records/base';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Category, Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';

export type Definition = (typeof todoFieldDefinitions)[number];
export type LabelRole = 'todo' | 'done';
export type ListMatching = ReturnType<typeof createListMatching>;

const { type: appType, resourceTags } = apps.todos;

export const fieldTypeIdOf = (definition: Definition) => elementCategoryByName(definition.categoryName).id;

/** A list that was disconnected keeps the tags of its fields and labels. */
function tagsHeldBy({ id: elementId, listId, ...field }: Element): WrittenResourceTag[] {
  const tagsOf = (held: Pick<Element, 'resourceTags'>, place: Omit<WrittenResourceTag, 'tag'>) =>
    held.resourceTags.filter(each => each.appType === appType).map(({ tag }) => ({ ...place, tag }));
  return [
    ...tagsOf(field, { resourceType: resourceTypes.LIST_ELEMENT, listId, elementId }),
    ...(field.elementData.predefinedCategories ?? []).flatMap(label =>
      tagsOf(label, { resourceType: resourceTypes.CATEGORY, listId, elementId, categoryId: label.id }),
    ),
  ];
}

/** Which of a foreign list's fields and labels take the roles that a to-do list needs. */
export function createListMatching(scope: Scope, { list }: { list: List }) {
  const voxnik = VoxnikStore();
  const listId = list.id;
  const listElements$ = new ObservableValue<Element[] | undefined>(undefined);
  const loadError$ = new ObservableValue<unknown>(null);
  // By uuid, so that a renamed field shows its new name and a deleted one leaves its role empty.
  const choices$ = new ObservableValue<Partial<Record<Definition['tag'] | LabelRole, string>>>({});
  const creating$ = new ObservableValue<Definition | undefined>(undefined);

  const fields = () => listElements$.getValue()?.filter(field => !field.deprecated_at) ?? [];
  const elementFor = (tag: Definition['tag']) => fields().find(({ uuid }) => uuid === choices$.getValue()[tag]);
  const labelFor = (role: LabelRole) =>
    liveLabels(elementFor('stage')).find(({ uuid }) => uuid === choices$.getValue()[role]);

  function getSelectableElementsForDefinition(definition: Definition) {
    const taken = todoFieldDefinitions.filter(other => other !== definition).map(({ tag }) => elementFor(tag));
    return fields().filter(field => field.elementcategory === fieldTypeIdOf(definition) && !taken.includes(field));
  }

  function selectElementForDefinition({ tag }: Definition, field: Element | null | undefined) {
    const choices = choices$.getValue();
    if (field?.uuid === choices[tag]) return;
    const labels = liveLabels(field);
    const [todo, done] = labels.length >= 2 ? [labels[0], labels.at(-1)] : [];
    choices$.setValue({
      ...choices,
      [tag]: field?.uuid,
      ...(tag === 'stage' && { todo: todo?.uuid, done: done?.uuid }),
    });
  }

  const beginLoading = scope.newestOnly();
  async function load() {
    const isNewest = beginLoading();
    loadError$.setValue(null);
    try {
      const loaded = await voxnik.elements({ listId }).load();
      if (!isNewest()) return;
      listElements$.setValue(loaded);
      for (const each of todoFieldDefinitions)
        selectElementForDefinition(each, getSelectableElementsForDefinition(each)[0]);
    } catch (error) {
      if (isNewest()) loadError$.setValue(error);
    }
  }
  void load();
  scope.add(
    voxnik
      .elements({ listId })
      .subscribe(({ elements }) => listElements$.getValue() && listElements$.setValue(elements)),
  );

  async function createListElementForDefinition(definition: Definition) {
    if (creating$.getValue()) return;
    requireConnection();
    const predefinedCategories =
      'labels' in definition &&
      definition.labels.map(({ tag, nameTranslateId }) => ({
        name: t(nameTranslateId),
        colorHex: tag === 'done' ? doneColorHex : todoColorHex,
      }));
    const creation = voxnik.elements({ listId }).create({
      uuid: newUuid(),
      name: t(definition.nameTranslateId),
      elementcategory: fieldTypeIdOf(definition),
      ...(predefinedCategories && { elementData: { predefinedCategories } }),
    });
    creating$.setValue(definition);
    const field = await dispatchAndExplain(creation).finally(() => creating$.setValue(undefined));
    if (!fields().some(({ uuid }) => uuid === field.uuid)) listElements$.setValue([...fields(), field]);
    selectElementForDefinition(definition, field);
  }

  /** Why tasks could not be ticked with these choices. */
  function getProblem(): TextKey | undefined {
    if (!elementFor('stage')) return 'UNIVERSE.STAGE_FIELD_MISSING';
    if (!labelFor('todo') || !labelFor('done')) return 'UNIVERSE.LABELS_MISSING';
    if (labelFor('todo') === labelFor('done')) return 'UNIVERSE.LABELS_ARE_EQUAL';
  }

  /** Only for choices without a problem. */
  async function connect() {
    requireConnection();
    const tags: WrittenResourceTag[] = [
      { resourceType: resourceTypes.WORKSPACE, tag: resourceTags.workspaces.folder, workspaceId: list.workspaceId },
      { resourceType: resourceTypes.LIST, tag: resourceTags.lists.list, listId },
      ...(['todo', 'done'] as const).map(tag => {
        const place = { listId, elementId: elementFor('stage')!.id, categoryId: labelFor(tag)!.id };
        return { resourceType: resourceTypes.CATEGORY, tag, ...place };
      }),
      ...todoFieldDefinitions.flatMap(({ tag }) => {
        const field = elementFor(tag);
        return field ? [{ resourceType: resourceTypes.LIST_ELEMENT, tag, listId, elementId: field.id }] : [];
      }),
    ];
    // Screens take the first holder of a tag, which must be the one that was chosen now.
    const former = fields().flatMap(tagsHeldBy);
    if (former.length > 0) await voxnik.removeResourceTags(former);
    await voxnik.addResourceTags(tags);
  }

  return {
    /** Undefined until the fields have come. */
    listElements$: listElements$.readOnly(),
    loadError$: loadError$.readOnly(),
    creating$: creating$.readOnly(),
    load,
    elementFor,
    labelFor,
    getSelectableElementsForDefinition,
    selectElementForDefinition,
    selectLabel: (role: LabelRole, label: Category | null) =>
      choices$.setValue({ ...choices$.getValue(), [role]: label?.uuid }),
    createListElementForDefinition,
    getProblem,
    connect,
  };
}
