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
import { useDialog } from '../dialogs/useDialog';
import { VoxnikUiSearch } from '../fields/VoxnikUiSearch';
import { useArrowNavigation } from '../lists/useArrowNavigation';
import { VoxnikUiList } from '../lists/VoxnikUiList';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '../lists/VoxnikUiListSection';
import { keyOf, selectChoices, titleOf, type OptionReaders } from './selectChoices';
import './VoxnikUiSelectDialog.css';

export type OptionListParams<Option> = OptionReaders<Option> & {
  options: readonly Option[] | ReadOnlyObservableValue<readonly Option[]>;
  title?: string;
  titleTranslateId?: TextKey;
  getTitleForGroup?(groupKey: string): string | undefined;
  getIconClassNamesForOption?(option: Option): string | undefined;
  getSubTitleForOption?(option: Option): string | undefined;
  isOptionDisabled?(option: Option): boolean;
};

export type SelectDialogParams<Option> = OptionListParams<Option> & {
  /** Offers a row for no selection. */
  nullable?: boolean;
  initialOption?: NoInfer<Option> | null;
  /** Offers a row that makes a new option, which then is the result. */
  createOption?(): Promise<Option>;
  createButtonText?: string;
  createOptionButtonTranslateId?: TextKey;
};

const MOST_OPTIONS_WITHOUT_SEARCH = 7;
/** Each row costs a millisecond. Further ones are drawn when somebody has scrolled to their end. */
const ROWS_AT_ONCE = 500;

interface ChoicesProps<Option> {
  params: SelectDialogParams<Option>;
  title: string;
  isMultiple?: boolean;
  isSelected(option: Option | null): boolean;
  /** Null is the row for no selection. */
  onClick(option: Option | null): void;
  /** Takes the highlighted option; undefined when there is none that can be chosen. */
  onEnter(option: Option | null | undefined): void;
}

function EndOfRows({ onReached }: { onReached(): void }) {
  const end = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const observer = new IntersectionObserver(([entry]) => entry!.isIntersecting && onReached());
    observer.observe(end.current!);
    return () => observer.disconnect();
  }, []);
  return <div ref={end} style="height:1px" />;
}

/** The search and the rows of a select dialog, whatever its rule of selection. */
export function Choices<Option>({ params, title, isMultiple, isSelected, onClick, onEnter }: ChoicesProps<Option>) {
  const dialog = useDialog()!;
  const [query, setQuery] = useState('');
  const isCreating = useRef(false);
  const root = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState('auto');

  const options = ObservableValue.from<readonly Option[]>(params.options).getValue();
  const [mostRows, setMostRows] = useState(ROWS_AT_ONCE);
  let rowsLeft = mostRows;
  const groups = selectChoices(params, options, query).flatMap(({ groupKey, members }) => {
    const drawn = members.slice(0, rowsLeft);
    rowsLeft -= drawn.length;
    return drawn.length > 0 ? [{ groupKey, members: drawn }] : [];
  });
  const hasSearch = options.length > MOST_OPTIONS_WITHOUT_SEARCH || query !== '';
  const isDisabled = (option: Option | null) => option !== null && !!params.isOptionDisabled?.(option);

  /**
   * Keeps the dialog's height during a search. In a dropdown that opens upwards, the search field would otherwise move
   * down as the rows get fewer.
   */
  function search(query: string) {
    setHeight(`${root.current!.offsetHeight}px`);
    setQuery(query);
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
    onSelect(index) {
      const option = choices[index];
      if (option === undefined && params.createOption) create();
      else onEnter(option === undefined || isDisabled(option) ? undefined : option);
    },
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
    onClick: () => isDisabled(option) || onClick(option),
  });
  const { createOptionButtonTranslateId: createKey, createButtonText = t('BUTTONS.CREATE') } = params;

  return (
    <div ref={root} class="voxnik-ui-select-dialog" style={{ flexBasis: height }}>
      {hasSearch && <VoxnikUiSearch value={query} onChange={search} />}
      <DialogContent>
        <VoxnikUiList role="listbox" aria-label={title || undefined} aria-multiselectable={isMultiple}>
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
          {rowsLeft === 0 && <EndOfRows key={mostRows} onReached={() => setMostRows(mostRows + ROWS_AT_ONCE)} />}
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

function OneChoice<Option>({
  dialog,
  ...list
}: Pick<ChoicesProps<Option>, 'params' | 'title'> & { dialog: DialogHandle<Option | null> }) {
  const { params } = list;
  const [selected$] = useState(() => new ObservableValue<Option | null>(params.initialOption ?? null));
  const selected = selected$.getValue();
  dialog.onSubmit(() => selected$.getValue());

  function choose(option: Option | null, submits: boolean) {
    selected$.setValue(option);
    if (submits) void dialog.submit();
  }
  return (
    <Choices
      {...list}
      isSelected={option =>
        option === null || selected === null ? option === selected : keyOf(params, option) === keyOf(params, selected)
      }
      onClick={option => choose(option, dialog.mode === 'dropdown')}
      onEnter={option => option === undefined || choose(option, true)}
    />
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
    body: ({ dialog }) => <OneChoice dialog={dialog} params={params} title={title} />,
  });
}
