import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { TextKey } from '@/shared/texts/TextKey';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import { DialogContent } from '../dialogs/DialogContent';
import { DialogFooter } from '../dialogs/DialogFooter';
import type { DialogHandle } from '../dialogs/DialogHandle';
import { reportDialogFailure } from '../dialogs/reportDialogFailure';
import { VoxnikUiSearch } from '../fields/VoxnikUiSearch';
import { useArrowNavigation } from '../lists/useArrowNavigation';
import { VoxnikUiList } from '../lists/VoxnikUiList';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '../lists/VoxnikUiListSection';
import { keyOf, selectChoices, titleOf, type OptionReaders } from './selectChoices';
import './VoxnikUiSelectDialog.css';

export type SelectDialogParams<Option> = OptionReaders<Option> & {
  options: readonly Option[] | ReadOnlyObservableValue<readonly Option[]>;
  title?: string;
  titleTranslateId?: TextKey;
  /** Offers a row for no selection. */
  nullable?: boolean;
  initialOption?: NoInfer<Option> | null;
  getTitleForGroup?(groupKey: string): string | undefined;
  getIconClassNamesForOption?(option: Option): string | undefined;
  getSubTitleForOption?(option: Option): string | undefined;
  isOptionDisabled?(option: Option): boolean;
  /** Offers a row that makes a new option, which then is the result. */
  createOption?(): Promise<Option>;
  createButtonText?: string;
  createOptionButtonTranslateId?: TextKey;
};

const MOST_OPTIONS_WITHOUT_SEARCH = 7;

interface ChoicesProps<Option> {
  dialog: DialogHandle<Option | null>;
  params: SelectDialogParams<Option>;
  title: string;
}

function Choices<Option>({ dialog, params, title }: ChoicesProps<Option>) {
  const [selected$] = useState(() => new ObservableValue<Option | null>(params.initialOption ?? null));
  const [query, setQuery] = useState('');
  const isCreating = useRef(false);
  const root = useRef<HTMLDivElement>(null);
  dialog.onSubmit(() => selected$.getValue());

  const options = ObservableValue.from<readonly Option[]>(params.options).getValue();
  const groups = selectChoices(params, options, query);
  const hasSearch = options.length > MOST_OPTIONS_WITHOUT_SEARCH || query !== '';
  const selected = selected$.getValue();
  const isDisabled = (option: Option | null) => option !== null && !!params.isOptionDisabled?.(option);
  const isSelected = (option: Option | null) =>
    option === null || selected === null ? option === selected : keyOf(params, option) === keyOf(params, selected);

  function choose(option: Option | null, submits = dialog.mode === 'dropdown') {
    if (isDisabled(option)) return;
    selected$.setValue(option);
    if (submits) void dialog.submit();
  }

  function create() {
    if (!params.createOption || isCreating.current) return;
    isCreating.current = true;
    void params
      .createOption()
      .then(dialog.submitWith, reportDialogFailure)
      .finally(() => (isCreating.current = false));
  }

  const choices = [...groups.flatMap(group => group.members), ...(params.nullable ? [null] : [])];
  useArrowNavigation(root, {
    arrowNavigation: true,
    onSelect: index => (index < choices.length ? choose(choices[index] as Option | null, true) : create()),
  });

  useLayoutEffect(() => {
    const chosen = root.current!.querySelector<HTMLElement>('[aria-selected=true]');
    chosen?.scrollIntoView({ block: 'nearest' });
    if (hasSearch || voxnikIsOnMobile || dialog.mode === 'inline') return;
    (chosen ?? root.current!.querySelector<HTMLElement>('[role=option]'))?.focus({ preventScroll: true });
  }, []);

  const choiceProps = (option: Option | null) => ({
    role: 'option' as const,
    'aria-selected': isSelected(option),
    checked: isSelected(option),
    disabled: isDisabled(option),
    onClick: () => choose(option),
  });
  const { createOptionButtonTranslateId: createKey, createButtonText = t('BUTTONS.CREATE') } = params;

  return (
    <div ref={root} class="voxnik-ui-select-dialog">
      {hasSearch && <VoxnikUiSearch value={query} onChange={setQuery} />}
      <DialogContent>
        <VoxnikUiList role="listbox" aria-label={title || undefined}>
          {groups.map(({ groupKey, members }) => {
            const header = params.getTitleForGroup?.(groupKey);
            return (
              <VoxnikUiListSection key={groupKey} role="group" aria-label={header} header={header}>
                {members.map(option => (
                  <VoxnikUiListRow
                    key={keyOf(params, option)}
                    icon={params.getIconClassNamesForOption?.(option)}
                    title={titleOf(params, option)}
                    subTitle={params.getSubTitleForOption?.(option)}
                    {...choiceProps(option)}
                  />
                ))}
              </VoxnikUiListSection>
            );
          })}
          {params.nullable && (
            <VoxnikUiListSection role="group">
              <VoxnikUiListRow title={t('NO_SELECTION')} {...choiceProps(null)} />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
      {params.createOption && (
        <DialogFooter>
          <VoxnikUiList>
            <VoxnikUiListRow
              kind="action"
              icon="vx vx-add"
              title={createKey ? t(createKey) : createButtonText}
              onClick={create}
            />
          </VoxnikUiList>
        </DialogFooter>
      )}
    </div>
  );
}

/**
 * One choice among options. In a dropdown a click chooses and closes; in any other mode the choice waits for the
 * submit. Enter always takes the highlighted option and closes. Without a choice, a submit gives the initial option.
 */
export function VoxnikUiSelectDialog<Option>(params: SelectDialogParams<Option>): DialogOpener<Option | null> {
  const title = params.titleTranslateId ? t(params.titleTranslateId) : (params.title ?? '');
  return createDialog<Option | null>({
    title,
    showHeader: voxnikIsOnMobilePhone,
    body: ({ dialog }) => <Choices dialog={dialog} params={params} title={title} />,
  });
}
