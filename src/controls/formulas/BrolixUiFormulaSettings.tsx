import { useEffect, useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { getReadableFormulaString } from '@/platform/getReadableFormulaString';
import type { FormulaBuildingBlock } from '@/shared/requests/listRequests';
import type { TextKey } from '@/shared/texts/TextKey';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { SettingsProps } from '../FieldType';
import { InputRow } from '../settings/InputRow';
import { formulaSuggestions, refersTooOftenToItself, type Suggestion } from './formulaSuggestions';
import { insertSuggestion } from './insertSuggestion';
import './BrolixUiFormulaSettings.css';

const block = 'voxnik-settings-control-formula-editor';

const typeNames: Record<string, TextKey> = {
  Number: 'ELEMENTCATEGORIES.NUMBER',
  Formula: 'ELEMENTCATEGORIES.FORMULA',
  Reference: 'CONTROLS.FORMULA.BUILDING_BLOCKS.REFERENCE',
  Function: 'AGGREGATION_WIZARD.FUNCTION',
  Aggregation: 'ELEMENT_SETTINGS.AGGREGATION',
  Addition: 'CONTROLS.FORMULA.BUILDING_BLOCKS.ADDITION',
  Subtraction: 'CONTROLS.FORMULA.BUILDING_BLOCKS.SUBTRACTION',
  Division: 'CONTROLS.FORMULA.BUILDING_BLOCKS.DIVISION',
  Multiplication: 'CONTROLS.FORMULA.BUILDING_BLOCKS.MULTIPLICATION',
};

/**
 * In ms. A click on a row below takes the focus. The suggestions must stay until it is complete, or that row would move
 * away.
 */
const HIDING_DELAY = 200;

/** Loads the suggestions, and the formula with the present names of its fields. The editor works without them too. */
function useLoaded({ list, listElement, listElements }: SettingsProps) {
  const [blocks, setBlocks] = useState<FormulaBuildingBlock[]>([]);
  const [withPresentNames, setWithPresentNames] = useState<string>();
  useEffect(() => {
    const voxnik = VoxnikStore();
    const { formulaWithIds } = listElement.elementData;
    const loadElements = (listId: number) => voxnik.elements({ listId }).load();
    if (formulaWithIds)
      getReadableFormulaString({ formulaWithIds, listElements, loadElements }).then(setWithPresentNames, () => {});
    if (!AuthenticationService().isGuest())
      voxnik.list({ id: list.id }).loadFormulaBuildingBlocks().then(setBlocks, console.warn);
  }, []);
  return { blocks, withPresentNames };
}

/** The formula as a line of text, with suggestions below it for what may follow the caret. */
export function BrolixUiFormulaSettings(props: SettingsProps) {
  const { listElement, modus, onChange, onError } = props;
  const { blocks, withPresentNames } = useLoaded(props);
  const input = useRef<HTMLInputElement>(null);
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);
  const id = useId();
  const [typed, setTyped] = useState<string>();
  /** Null while text is selected. */
  const [caret, setCaret] = useState<number | null>(null);
  const [isOpen, setOpen] = useState(false);
  const [highlight, setHighlight] = useState(0);

  // Fields may have been renamed, so the formula shows their present names. That alone must not count as a change.
  const text = typed ?? withPresentNames ?? listElement.elementData.formula ?? '';
  const hasError = refersTooOftenToItself(text, listElement.name);
  useLayoutEffect(() => onError(hasError ? new Error('Too many self referencing aggregations') : null), [hasError]);

  const former = useRef<Suggestion[]>([]);
  const own = { name: listElement.name, isNew: modus === 'add' };
  former.current = caret === null ? [] : (formulaSuggestions(text.slice(0, caret), blocks, own) ?? former.current);
  const suggestions = isOpen && !hasError ? former.current : [];
  const highlighted = highlight < suggestions.length ? highlight : 0;

  // The input may be at the lower edge of the dialog, where its suggestions would be out of sight.
  useLayoutEffect(() => void (isOpen && input.current!.scrollIntoView({ block: 'center' })), [isOpen]);

  function followCaret() {
    const { selectionStart, selectionEnd } = input.current!;
    setCaret(selectionStart === selectionEnd ? selectionStart : null);
  }

  function show() {
    clearTimeout(hiding.current);
    setOpen(true);
    followCaret();
  }

  function write(formula: string) {
    setTyped(formula);
    onChange({ elementData: { formula } });
    setHighlight(0);
    show();
  }

  function insert(suggestion: Suggestion) {
    const field = input.current!;
    const edited = insertSuggestion({ text, caret: caret ?? text.length }, suggestion, blocks);
    field.focus();
    field.value = edited.text;
    field.setSelectionRange(edited.caret, edited.caret);
    field.dispatchEvent(new Event('input'));
  }

  function moveHighlight(step: number) {
    const index = (highlighted + step + suggestions.length) % suggestions.length;
    setHighlight(index);
    document.getElementById(`${id}-${index}`)?.scrollIntoView({ block: 'nearest' });
  }

  function onKeyDown(event: KeyboardEvent) {
    if (event.isComposing || event.ctrlKey || event.metaKey || event.shiftKey) return;
    const take = () => insert(suggestions[highlighted]!);
    const keys: Record<string, () => void> = suggestions.length
      ? { Enter: take, Tab: take, ArrowDown: () => moveHighlight(1), ArrowUp: () => moveHighlight(-1) }
      : { ArrowDown: show };
    if (!keys[event.key]) return;
    event.preventDefault();
    keys[event.key]!();
  }

  return (
    <>
      <VoxnikUiListSection header={t('ELEMENTCATEGORIES.FORMULA')} class={hasError ? 'has-error' : undefined}>
        <InputRow
          ref={input}
          class={block}
          placeholder={t('ELEMENTCATEGORIES.FORMULA')}
          autocomplete="off"
          autocapitalize="off"
          spellcheck={false}
          role="combobox"
          aria-expanded={suggestions.length > 0}
          aria-controls={id}
          aria-activedescendant={suggestions.length ? `${id}-${highlighted}` : undefined}
          value={text}
          error={hasError && t('CONTROLS.FORMULA.ONE_SELF_REFERENCE_PER_FORMULA')}
          onChange={write}
          onKeyDown={onKeyDown}
          onKeyUp={followCaret}
          onClick={show}
          onFocus={show}
          onBlur={() => (hiding.current = setTimeout(() => setOpen(false), HIDING_DELAY))}
          // Tab inserts a suggestion instead of moving on. Esc closes the suggestions, so that Tab works again.
          onEsc={suggestions.length ? () => setOpen(false) : undefined}
        />
      </VoxnikUiListSection>
      {suggestions.length > 0 && (
        <VoxnikUiListSection id={id} role="listbox" aria-label={t('ELEMENTCATEGORIES.FORMULA')}>
          {suggestions.map((suggestion, index) => (
            <VoxnikUiListRow
              key={index}
              id={`${id}-${index}`}
              role="option"
              aria-selected={index === highlighted}
              tabIndex={-1}
              class={classNames(index === highlighted && `${block}-selected-building-block`)}
              title={suggestion.name}
              subTitle={t(typeNames[suggestion.type]!)}
              onMouseDown={keepCurrentFocus}
              onPointerMove={() => setHighlight(index)}
              onClick={() => insert(suggestion)}
            />
          ))}
        </VoxnikUiListSection>
      )}
    </>
  );
}
