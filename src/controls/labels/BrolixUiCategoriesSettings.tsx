import type { RefObject } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { categoryColors } from '@/shared/constants/categoryColors';
import { taskStateOfLabel } from '@/shared/fields/fieldRules';
import type { Category } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import { newUuid } from '@/shared/uuid';
import { useLatest } from '@/shell/components/useLatest';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { VoxnikConfirmService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiColorPicker } from '@/ui/colors/VoxnikUiColorPicker';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import type { SettingsProps } from '../FieldType';
import { SwitchRow } from '../settings/SwitchRow';
import './BrolixUiCategoriesSettings.css';

const block = 'voxnik-categories-settings';

const taskStates = {
  todo: { mark: 'To-Do', hint: 'CONTROLS.CATEGORIES.TODO_CATEGORY_REMOVE_BUTTON_TITLE' },
  done: { mark: 'Done', hint: 'CONTROLS.CATEGORIES.DONE_CATEGORY_REMOVE_BUTTON_TITLE' },
} as const;

/** A new label has no id before the field is saved, so its uuid stands for it. */
const isDefault = (label: Category, { listElement }: SettingsProps) =>
  [listElement.businessData.categories].flat().some(named => named === (label.id ?? label.uuid));

function TaskMark({ list, mark }: { list: List; mark: string }) {
  if (!hasMenuRow('listTaskSettings', { list })) return <span>{mark}</span>;
  return (
    <DialogToggle open={() => chooseMenuRow('listTaskSettings', { list })}>
      {toggle => (
        <Button {...toggle} kind="link" size="small">
          {mark}
        </Button>
      )}
    </DialogToggle>
  );
}

function NewLabelRow({ input, onAdd }: { input: RefObject<HTMLInputElement | null>; onAdd(names: string[]): void }) {
  const [name, setName] = useState('');

  function add(names: string[]) {
    if (names[0]) onAdd(names);
    setName('');
    input.current?.focus();
  }

  function offerOnePerLine(event: ClipboardEvent) {
    const lines = (event.clipboardData?.getData('text/plain') ?? '').split(/\r?\n/).filter(Boolean);
    if (lines.length < 2) return;
    const count = lines.length;
    const ask = () =>
      VoxnikConfirmService()
        .confirm({
          title: t('DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES.TITLE', { count }),
          text: t('PASTE_MULTIPLE_CATEGORIES_CONFIRMATION.TEXT'),
          okButtonText: t('PASTE_MULTIPLE_CATEGORIES_CONFIRMATION.ADD_CATEGORIES_BUTTON', { count }),
          okButtonClass: 'voxnik-button-primary',
          cancelButtonText: t('DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES.CONTINUE_EDITING_BUTTON'),
        })
        .then(() => add(lines), reportDialogFailure);
    // Asks only after the browser has inserted the text, since the dialog takes the focus from the input.
    setTimeout(ask);
  }

  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-add"
      title={
        <VoxnikUiInput
          ref={input}
          class="voxnik-element-settings-add-category-input"
          placeholder={t('CONTROLS.CATEGORIES.NEW_CATEGORY_PLACEHOLDER')}
          maxLength={textLimits.name}
          value={name}
          onChange={setName}
          onEnter={typed => add([typed])}
          onPaste={offerOnePerLine}
        />
      }
      right={
        name && (
          <Button kind="link" size="small" onClick={() => add([name])}>
            {t('BUTTONS.ADD')}
          </Button>
        )
      }
    />
  );
}

function LabelsSection(props: SettingsProps) {
  const { list, listElement, listElements, onChange } = props;
  // The marks for open and done are changed and saved in a dialog of their own, so they are read from the stored field
  // and not from the copy that is edited here.
  const stored = listElements.find(({ uuid }) => uuid === listElement.uuid) ?? listElement;
  const all = useLatest(listElement.elementData.predefinedCategories ?? []);
  const newLabelInput = useRef<HTMLInputElement>(null);
  const write = (predefinedCategories: Category[]) => onChange({ elementData: { predefinedCategories } });
  const change = ({ uuid }: Category, changes: Partial<Category>) =>
    write(all.current.map(label => (label.uuid === uuid ? { ...label, ...changes } : label)));

  function add(names: string[]) {
    const added = names.map((name, index) => {
      const { colorHex } = categoryColors[(all.current.length + index) % categoryColors.length]!;
      return { uuid: newUuid(), name, colorHex, deprecated_at: null } as Category;
    });
    write([...all.current, ...added]);
  }

  function remove(label: Category) {
    change(label, { deprecated_at: new Date().toISOString() });
    if (isDefault(label, props)) onChange({ businessData: { categories: [] } });
    if (!voxnikIsOnMobile) newLabelInput.current?.focus({ preventScroll: true });
  }

  const group = useDragGroup<Category>({
    name: 'voxnik-categories-settings-dnd',
    keyOf: label => label.uuid,
    axis: 'y',
    hasHandles: true,
    onDrop: move => write([...move.getOrder(), ...all.current.filter(label => label.deprecated_at)]),
  });
  const zone = useDragContainer(group, { id: undefined, items: all.current.filter(label => !label.deprecated_at) });

  function controlsOf(label: Category) {
    const stateName = taskStateOfLabel(list, stored, label);
    const state = stateName && taskStates[stateName];
    return (
      <>
        {state && <TaskMark list={list} mark={state.mark} />}
        <Button
          class={`${block}__handle`}
          size="small"
          icon="vx vx-drag"
          label={t('CONTROLS.CATEGORIES.DRAG_AND_DROP_HINT')}
          {...group.handle}
        />
        <Button
          class={`${block}__remove`}
          size="small"
          icon="vx vx-close"
          label={t(state?.hint ?? 'CONTROLS.CATEGORIES.REMOVE_BUTTON_TITLE')}
          aria-disabled={state ? true : undefined}
          onClick={state ? undefined : () => remove(label)}
        />
      </>
    );
  }

  return (
    <VoxnikUiListSection>
      {all.current.length === 0 && (
        <VoxnikUiListRow kind="information" title={t('CONTROLS.CATEGORIES.NO_CATEGORIES_AVAILABLE')} />
      )}
      <div ref={zone.ref}>
        {zone.map(label => (
          <VoxnikUiListRow
            key={label.uuid}
            {...zone.item(label)}
            left={
              <VoxnikUiColorPicker
                initialColor={label.colorHex}
                onChange={({ colorHex }) => change(label, { colorHex })}
              />
            }
            title={
              <VoxnikUiInput
                aria-label={t('CONTROLS.CATEGORIES.LABEL_NAME')}
                maxLength={textLimits.name}
                value={label.name}
                onChange={name => change(label, { name })}
                onEnter={() => newLabelInput.current?.focus()}
              />
            }
            right={controlsOf(label)}
          />
        ))}
      </div>
      <NewLabelRow input={newLabelInput} onAdd={add} />
    </VoxnikUiListSection>
  );
}

/** When a field is converted, its labels are made from the entries' values. Only the switches are shown then. */
export function BrolixUiCategoriesSettings(props: SettingsProps) {
  const { listElement, modus, needsMigration, onChange } = props;
  const { predefinedCategories = [], multiple, allowInlineCreation } = listElement.elementData;
  // A new field lets people create labels in an entry. Otherwise a field without labels would be useless.
  useLayoutEffect(() => void (modus === 'add' && onChange({ elementData: { allowInlineCreation: true } })), []);
  const labels = predefinedCategories.filter(label => !label.deprecated_at);
  const defaultLabel = labels.find(label => isDefault(label, props));
  return (
    <>
      {!needsMigration && <LabelsSection {...props} />}
      <VoxnikUiListSection>
        <SwitchRow
          title={t('CONTROLS.CATEGORIES.ALLOW_MULTIPLE_CATEGORIES')}
          value={multiple}
          onChange={isOn => onChange({ elementData: { multiple: isOn } })}
        />
        <SwitchRow
          title={t('CONTROLS.CATEGORIES.ALLOW_INLINE_CREATION_OF_CATEGORIES')}
          value={allowInlineCreation}
          onChange={isOn => onChange({ elementData: { allowInlineCreation: isOn } })}
        />
        {!needsMigration && (
          <ChoiceRow<number | string>
            title={t('CONTROLS.CATEGORIES.DEFAULT_CATEGORY')}
            options={labels.map(({ id, uuid, name }) => ({ value: id ?? uuid, displayString: name }))}
            value={defaultLabel?.id ?? defaultLabel?.uuid}
            onChange={label => onChange({ businessData: { categories: [label] } })}
            onClear={() => onChange({ businessData: { categories: [] } })}
          />
        )}
      </VoxnikUiListSection>
    </>
  );
}
