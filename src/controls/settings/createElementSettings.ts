/*
 * Keeps the edited copy of a field, its chosen type and two signs of invalid input in observables,
 * which are handed out read-only and changed through `selectType`, `change`, `changeSettings` and
 * `setEditorError`. The saved field is never altered, and comparing the copy with it tells what
 * has changed. `submit` checks the input and then takes one of three ways: create a new field,
 * update a saved one with the differences, or convert it after a confirmation.
 */
import { isEqual, omitBy, pick, pickBy } from 'es-toolkit';
import { labelOfCategory } from '@/lists/elements/labelOfCategory';
import { ListElementGenerator } from '@/lists/elements/ListElementGenerator';
import { t } from '@/localization/t';
import { elementCategories, elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element, ElementCategory, ElementCategoryName } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { askWithCount } from '@/ui/dialogs/askWithCount';
import { stayOpen } from '@/ui/dialogs/DialogHandle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { SettingsProps } from '../FieldType';
import { type ElementType, typeOfCategory, typesForConversion, typesForNewField } from './elementTypes';
import { followFields } from '@/lists/elements/followFields';

export interface ElementSettingsParams {
  list: List;
  modus: 'add' | 'change';
  element?: Element;
  /** By default the fields of the list. */
  elements?: readonly Element[];
  /** By default all. */
  selectableElementcategories?: readonly ElementCategory[];
  initialElementcategoryName?: ElementCategoryName;
  initialListEntry?: Entry;
}

/**
 * Only these keys are compared and sent. The uuid and the category are left out and added by hand
 * where a request needs them.
 */
const editedKeys = ['name', 'description', 'businessData', 'elementData', 'visibleInPublicList'] as const;

/**
 * For a saved field this is its own category, if it is selectable. For a new one it is the named
 * category or else 'Textfield'. The first selectable one steps in only if no name was asked for:
 * with Date and Number selectable, no name gives Date, but the name of any other category gives
 * undefined, and the dialog then does not open.
 */
export function initialCategoryOf(params: ElementSettingsParams): ElementCategory | undefined {
  const { modus, element, selectableElementcategories: all = elementCategories, initialElementcategoryName } = params;
  if (modus === 'change') return all.find(({ id }) => id === element?.elementcategory);
  const named = all.find(({ name }) => name === (initialElementcategoryName ?? 'Textfield'));
  return named ?? (initialElementcategoryName ? undefined : all[0]);
}

/**
 * A change set to undefined removes its key: `{ a: 1, b: 2 }` with `{ b: undefined }` becomes `{
 * a: 1 }`. Null is kept. The merge is shallow, so a nested object is replaced as a whole.
 */
const withChanges = <Held extends object>(held: Held, changes?: object) =>
  omitBy({ ...held, ...changes } as Record<string, unknown>, value => value === undefined) as Held;

/** The settings of a new or a saved field while they are edited. Nothing is saved before `submit`. */
export function createElementSettings(scope: Scope, params: ElementSettingsParams & { elements: readonly Element[] }) {
  const { list, selectableElementcategories: categories = elementCategories } = params;
  const saved = params.modus === 'change' ? params.element : undefined;
  const voxnik = VoxnikStore();
  const fields$ = followFields(scope, { listId: list.id, loaded: params.elements });
  const initialType = typeOfCategory(initialCategoryOf(params)!);

  // `before` is the copy held so far. Passing on its uuid lets the new field keep its identity
  // through changes of type, and its name lets the generator keep a typed name.
  const newField = ({ elementcategory }: ElementType, before?: Element) =>
    ListElementGenerator.createListElementFor({
      elementcategory,
      listElements: fields$.getValue(),
      listId: list.id,
      listElementUuid: before?.uuid,
      name: before?.name,
    }) as Element;

  const type$ = new ObservableValue(initialType);
  const copy$ = new ObservableValue(saved ?? newField(initialType));
  const editorError$ = new ObservableValue<Error | null>(null);
  const lacksName$ = new ObservableValue(false);

  const needsMigration = () => !!saved && copy$.getValue().elementcategory !== saved.elementcategory;
  const hasName = () => copy$.getValue().name.trim() !== '';
  const edited = () => pick(copy$.getValue(), editedKeys);
  // Compares deeply but returns whole values: one changed entry in `elementData` yields all of
  // `elementData`.
  const changes = () => pickBy(edited(), (value, key) => !isEqual(value, saved?.[key]));

  // Going back to the saved category restores the saved field and drops all edits. Another
  // category for a saved field keeps the copy and fills in that category's defaults. A new field
  // is generated again, but only if the category differs: between two types that share one, the
  // copy stays and just the type changes.
  function selectType(type: ElementType) {
    const copy = copy$.getValue();
    const { id } = type.elementcategory;
    if (type.key === type$.getValue().key) return;
    // The error came from the previous type's editor. Left in place, it would go on blocking
    // `submit`.
    editorError$.setValue(null);
    if (id === saved?.elementcategory) copy$.setValue(saved);
    else if (saved)
      copy$.setValue(
        ListElementGenerator.setDefaultValuesOfListElementForEC({ ...copy, elementcategory: id }, type.elementcategory),
      );
    else if (id !== copy.elementcategory) copy$.setValue(newField(type, copy));
    type$.setValue(type);
  }

  // Counts the values that would be lost, asks for confirmation and only then migrates.
  async function convert(field: Element): Promise<Element> {
    requireConnection();
    const copy = copy$.getValue();
    const body = { newElementcategory: copy.elementcategory, migrationParameters: edited() };
    const params = { listAllId: list.id, elementAllId: field.uuid };
    // Handed to `askWithCount` as a function as well, so that it can count again.
    const countLost = async () =>
      (await ApiRestClient()('POST lists/:listAllId/elements/:elementAllId/countLostValues', { params, body })).count;
    const [from, to] = [field, copy].map(each => labelOfCategory(elementCategoryOf(each)!));

    function ask(count: number) {
      const loss = count > 0 ? `\n\n${t('ELEMENT_MIGRATION_CONFIRMATION.LOST_VALUES', { count })}` : '';
      return VoxnikConfirmService().confirm({
        title: t('ELEMENT_MIGRATION_CONFIRMATION.HEADING'),
        text: t('ELEMENT_MIGRATION_CONFIRMATION.CONFIRMATION', { from, to }) + loss,
        okButtonText: t('BUTTONS.YES'),
        okButtonClass: count > 0 ? 'voxnik-button-danger' : undefined,
        cancelButtonText: t('BUTTONS.NO'),
      });
    }
    // Outside the `try`: if counting fails, the chosen type and the edits remain and the person
    // can submit again.
    const lost = await countLost();
    try {
      await askWithCount(lost, ask, countLost);
      await dispatchAndExplain(voxnik.element(field).migrate(body));
      return copy;
    } catch (error) {
      // Puts the saved field back, edits included, since the initial type has the saved category.
      // The error is thrown on, so `submit` does not resolve with a field that was not converted.
      selectType(initialType);
      throw error;
    }
  }

  async function save(): Promise<Element> {
    const { uuid, elementcategory } = copy$.getValue();
    // Must come before the update, because `changes()` does not contain the category and a plain
    // update would leave it as it was.
    if (saved && needsMigration()) return convert(saved);
    // An update sends only the differences, together with the version they are based on, so values
    // a colleague changed meanwhile are not overwritten. A new field is sent with the uuid it got
    // when it was generated.
    const stored = saved
      ? await dispatchAndExplain(voxnik.element(saved).update(changes(), { from: saved }))
      : await dispatchAndExplain(voxnik.elements({ listId: list.id }).create({ ...edited(), uuid, elementcategory }));
    // Falls back to the edited copy if the store gives back no field.
    return stored ?? copy$.getValue();
  }

  return {
    fields$,
    type$: type$.readOnly(),
    copy$: copy$.readOnly(),
    lacksName$: lacksName$.readOnly(),
    types: saved ? typesForConversion(categories, saved) : typesForNewField(categories, params.elements),
    initialType,
    /** The newest stored version of the field. For example, it may become the primary one while it is edited. */
    stored: () => saved && (fields$.getValue().find(({ uuid }) => uuid === saved.uuid) ?? saved),
    needsMigration,
    isChanged: () => !saved || needsMigration() || Object.keys(changes()).length > 0,
    // Governs the submit button only. `submit` tests the same again, because the dialog can also
    // be submitted without that button.
    canSubmit: () => hasName() && !editorError$.getValue(),
    selectType,
    setEditorError: (error: Error | null) => editorError$.setValue(error),

    // The message about a missing name disappears as soon as there is one, but comes back only on
    // the next `submit`, not while the person is still typing.
    change(values: Partial<Pick<Element, 'name' | 'description' | 'visibleInPublicList'>>) {
      copy$.setValue({ ...copy$.getValue(), ...values });
      if (hasName()) lacksName$.setValue(false);
    },

    changeSettings({ businessData, elementData }: Parameters<SettingsProps['onChange']>[0]) {
      const copy = copy$.getValue();
      copy$.setValue({
        ...copy,
        businessData: withChanges(copy.businessData, businessData),
        elementData: withChanges(copy.elementData, elementData),
      });
    },

    // Gives `stayOpen` instead of throwing if the input is not valid, after marking a blank name
    // so that its row can show the message.
    async submit(): Promise<Element | typeof stayOpen> {
      lacksName$.setValue(!hasName());
      return hasName() && !editorError$.getValue() ? save() : stayOpen;
    },
  };
}

export type ElementSettings = ReturnType<typeof createElementSettings>;
