import { useState } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { BulkChange } from '@/shared/entries/applyBulkAction';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { facesOf, loadFacesOf } from '@/controls/fieldTypes';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { VoxnikConfirmService } from '@/shell/services';
import { useIsOnline } from '@/shell/device/useIsOnline';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiTabs } from '@/ui/controls/VoxnikUiTabs';
import { askWithCount } from '@/ui/dialogs/askWithCount';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

type Mode = BulkChange['bulkAction'];

export interface SetValueParams {
  list: List;
  listElements: Element[];
  /** The field that is chosen at first. By default the title. */
  selectedListElement?: Element;
  count: number;
  /** Asked after the last answer, since others may have added entries. */
  countAgain(): number | Promise<number>;
  /** Called when the dialog is about to open. It does not if this throws. */
  assertWanted?(): void;
  /** True if the entries are given by a filter. That needs a connection, since only the server knows them all. */
  isByFilter: boolean;
  /** Changes the entries. The dialog stays open with its values until this has succeeded. */
  apply(listElement: Element, change: BulkChange): Promise<Entry[]>;
}

const modes = {
  set: { ability: 'canSet', text: 'SET' },
  add: { ability: 'canAdd', text: 'ADD' },
  remove: { ability: 'canRemove', text: 'REMOVE' },
  replace: { ability: 'canReplace', text: 'REPLACE' },
} as const;

function allows(listElement: Element, mode: Mode): boolean {
  if (!facesOf(listElement).setValue) return false;
  const holdsOne = listElement.elementData.multiple === false;
  if (holdsOne && (mode === 'add' || mode === 'remove')) return false;
  return !!elementCategoryOf(listElement)?.[modes[mode].ability];
}

interface Choice {
  listElement: Element;
  mode: Mode;
  value: unknown;
  replaceWith: unknown;
}

/**
 * The choice after another field was picked. The mode is kept. The value is kept for a field of the same type, unless
 * it consists of labels, people or entries: these belong to one field only.
 */
function startOn(listElement: Element, before?: Choice): Choice {
  const { empty } = facesOf(listElement).setValue ?? {};
  const isAlike = before?.listElement.elementcategory === listElement.elementcategory;
  if (isAlike && !Array.isArray(empty)) return { ...before, listElement };
  return { listElement, mode: before?.mode ?? 'set', value: empty, replaceWith: empty };
}

/** Beside the rest of a text, a blank at the edge counts: "Add" is often given " (old)". */
function asMeant({ listElement, mode }: Choice, value: unknown) {
  const isPart = mode !== 'set' && elementCategoryOf(listElement)?.name === 'Textfield';
  return typeof value === 'string' && !isPart ? value.trim() : value;
}

function FieldRow({
  options,
  field,
  onChoice,
}: {
  options: Element[];
  field: Element;
  onChoice(field: Element): void;
}) {
  const title = t('BULK_OPERATIONS.ELEMENT_SELECTION_HEADING');
  const open = () =>
    VoxnikUiSelectDialog<Element>({
      title,
      key: 'uuid',
      displayKey: 'name',
      options,
      initialOption: field,
      getIconClassNamesForOption: getIconClassNamesForListElement,
    });
  return (
    <VoxnikUiListSection header={title}>
      <DialogToggle mode="dropdown" open={open} onResult={other => other && other.id !== field.id && onChoice(other)}>
        {toggle => (
          <VoxnikUiListRow {...toggle} icon={getIconClassNamesForListElement(field)} title={field.name} disclosure />
        )}
      </DialogToggle>
    </VoxnikUiListSection>
  );
}

function SetValue({ dialog, list, isByFilter, ...params }: SetValueParams & { dialog: DialogHandle<Entry[]> }) {
  const [count, setCount] = useState(params.count);
  const options = params.listElements.filter(field => facesOf(field).setValue);
  const [choice, setChoice] = useState(() =>
    startOn(params.selectedListElement ?? options.find(({ isPrimary }) => isPrimary) ?? options[0]!),
  );
  const { listElement, mode, value, replaceWith } = choice;
  const { Editor, isValid, warning } = (allows(listElement, mode) ? facesOf(listElement).setValue : undefined) ?? {};
  const isEntered = !isValid || (isValid(value) && (mode !== 'replace' || isValid(replaceWith)));
  // Only the server can change texts and dates relative to what each entry holds.
  const needsServer = isByFilter || (mode !== 'set' && !Array.isArray(value));
  // The dialog opens with an empty title. Submitting that would delete all titles, and could not be undone.
  const wipesTitles = listElement.isPrimary && mode === 'set' && !String(value).trim();
  const canSubmit = (useIsOnline() || !needsServer) && !!Editor && count > 0 && isEntered && !wipesTitles;
  const amountOf = (amount: number) => ({ count: amount, entryName: entryNameOf({ list, amount }) });
  const titleFor = (amount: number) => t('BULK_OPERATIONS.CHANGE_VALUE_OF_ENTRIES_BUTTON', amountOf(amount));

  function ask(amount: number) {
    setCount(amount);
    const text = t('BULK_OPERATIONS.CONFIRM', amountOf(amount));
    return VoxnikConfirmService().confirm({ title: titleFor(amount), text, okButtonText: t('BUTTONS.CHANGE') });
  }

  dialog.onSubmit(async () => {
    if (!canSubmit) return stayOpen;
    await askWithCount(count, ask, params.countAgain);
    const [given, replacement] = [value, replaceWith].map(each => asMeant(choice, each));
    return params.apply(listElement, { bulkAction: mode, value: given, replaceWith: replacement });
  });

  const editor = (name: 'value' | 'replaceWith', label: string) =>
    Editor && (
      <VoxnikUiListSection
        key={`${listElement.elementcategory} ${name}`}
        header={label}
        role="group"
        aria-label={label}
      >
        <Editor
          {...{ listElement, label }}
          autofocus={name === 'value'}
          value={choice[name]}
          onChange={next => setChoice(now => ({ ...now, [name]: next }))}
        />
      </VoxnikUiListSection>
    );

  return (
    <>
      <DialogHeader
        title={<h2 class="voxnik-one-line-ellipsis">{titleFor(count)}</h2>}
        submitButton={
          <Button kind="primary" disabled={!canSubmit} onClick={() => void dialog.submit()}>
            {t('BUTTONS.CHANGE')}
          </Button>
        }
      />
      <VoxnikUiTabs<Mode>
        label={t('BULK_OPERATIONS.ACTION')}
        tabs={Object.keys(modes) as Mode[]}
        getTitle={tab => t(`BULK_OPERATIONS.TABS.${modes[tab].text}`)}
        isDisabled={tab => !allows(listElement, tab)}
        value={mode}
        onChange={tab => setChoice({ ...choice, mode: tab })}
      />
      <DialogContent>
        <VoxnikUiList>
          {needsServer && <OfflineNotice />}
          <FieldRow options={options} field={listElement} onChoice={field => setChoice(startOn(field, choice))} />
          {editor('value', t(`BULK_OPERATIONS.VALUE_TO_${modes[mode].text}`))}
          {mode === 'replace' && editor('replaceWith', t('BULK_OPERATIONS.REPLACE_WITH'))}
          {!Editor && (
            <VoxnikUiListSection>
              <VoxnikUiListRow kind="information" multiline title={t('BULK_OPERATIONS.ELEMENT_NOT_SUPPORTED')} />
            </VoxnikUiListSection>
          )}
          {warning && (
            <VoxnikUiListSection>
              <VoxnikUiListRow kind="warning" multiline title={t(warning)} />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Changes one field of many entries, after asking, and resolves with those that have changed. */
export const SetValueDialog = (params: SetValueParams) =>
  createDialog<Entry[]>({
    title: t('BULK_OPERATIONS.MODAL_HEADING'),
    mode: 'modal',
    onlyAcceptSubmitMultilineShortcut: true,
    async load() {
      await loadFacesOf(params.listElements);
      params.assertWanted?.();
    },
    body: ({ dialog }) => <SetValue dialog={dialog} {...params} />,
  });
