import { useEffect, useRef } from 'preact/hooks';
import { keptInput } from '@/controls/text/textDrafts';
import { t } from '@/localization/t';
import type { Checklist } from '@/shared/records/entry';
import { VoxnikConfirmService } from '@/shell/services';
import { nextFrame } from '@/shell/timing/nextFrame';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import type { Checklists } from './createChecklists';

interface Props {
  checklists: Checklists;
  checklist: Checklist;
  /** The name under which the device stores a text that was typed but not added yet. */
  draftName: string;
  emptyClass?: string;
  canEdit: boolean;
}

const pasted = 'DETAILS_VIEW.CHECKLIST.PASTED_MULTIPLE_LINES';

const wantsOneItemPerLine = (count: number) =>
  VoxnikConfirmService()
    .confirm({
      title: t(`${pasted}.TITLE`, { count }),
      text: t(`${pasted}.TEXT`),
      okButtonText: t(`${pasted}.CREATE_ENTRIES_BUTTON`, { count }),
      okButtonClass: 'voxnik-button-primary',
      cancelButtonText: t(`${pasted}.CONTINUE_EDITING_BUTTON`),
    })
    .catch(() => false);

/**
 * Somebody may be typing when the entry is archived or the checklist deleted. The row stays as long as it holds text,
 * which can still be added.
 */
export function NewChecklistItemRow({ checklists, checklist, draftName, emptyClass, canEdit }: Props) {
  const text$ = useController(keptInput, draftName);
  const input = useRef<HTMLInputElement>(null);

  /** Empties the input at once for the next item. If the save fails, the text returns to it. */
  async function add(texts = [text$.getValue()]) {
    if (!texts[0]) return;
    text$.setValue('');
    try {
      await checklists.add(checklist, texts);
      nextFrame(() => input.current?.scrollIntoView({ block: 'nearest' }));
    } catch (error) {
      text$.setValue(texts.join(' ') + text$.getValue());
      reportDialogFailure(error);
    }
  }

  async function offerToSplit(event: ClipboardEvent) {
    const lines = (event.clipboardData?.getData('text/plain') ?? '').split(/\r?\n/).filter(Boolean);
    if (text$.getValue() || lines.length < 2) return;
    event.preventDefault();
    text$.setValue(lines.join(' '));
    if (await wantsOneItemPerLine(lines.length)) await add(lines);
  }

  const isEmpty = text$.getValue() === '';
  useEffect(() => (isEmpty ? undefined : checklists.hold(checklist)), [isEmpty]);
  if (isEmpty && !canEdit) return null;
  return (
    <VoxnikUiListRow
      tag="label"
      class={classNames('voxnik-entry-details-checklist-add', isEmpty && emptyClass)}
      icon="vx vx-add"
      title={
        <VoxnikUiInput
          ref={input}
          class="voxnik-entry-details-checklist-new-item"
          placeholder={t('DETAILS_VIEW.CHECKLIST.ADD_ITEM_PLACEHOLDER')}
          enterkeyhint="enter"
          model={text$}
          onEnter={() => void add()}
          onPaste={offerToSplit}
        />
      }
      right={
        !isEmpty && (
          <Button
            kind="link"
            size="small"
            onMouseDown={event => event.preventDefault()}
            onClick={() => {
              input.current?.focus();
              void add();
            }}
          >
            {t('BUTTONS.ADD')}
          </Button>
        )
      }
    />
  );
}
