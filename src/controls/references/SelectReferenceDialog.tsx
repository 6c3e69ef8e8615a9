import { entryNameOf } from '@/localization/entryNameOf';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { FormattedText } from '@/platform/FormattedText';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { createEntrySearch, type EntrySearchInput } from './createEntrySearch';

interface Params extends Omit<EntrySearchInput, 'listId'> {
  /** The list, or the part of its record that the referring field contains. */
  childList: Partial<List>;
  dialogTitle?: string;
  /** By default, people who may add entries to that list can create one here. */
  allowCreation?: boolean;
}

interface Props {
  list: List;
  dialog: DialogHandle<Entry>;
  c: ReturnType<typeof createEntrySearch>;
}

function Found({ list, dialog, c }: Props) {
  const found = c.found$.getValue();
  if (!found) return <Spinner block />;
  if (!found.entries) return <LoadFailure error={found.error} onRetry={c.search} />;
  if (found.entries.length === 0)
    return <ContentPlaceholder icon="vx vx-reference" title={t('GLOBAL_SEARCH.NO_RESULTS')} />;
  const words = found.query.split(/\s+/).filter(Boolean);
  const titleOf = (entry: Entry) => getDisplayStringContainer(entry.displayString, entry.id, { list }).displayString;
  return (
    <VoxnikUiList arrowNavigation foundFor={found.query}>
      <VoxnikUiListSection>
        {found.entries.map(entry => (
          <VoxnikUiListRow
            key={entry.uuid}
            title={<FormattedText text={titleOf(entry)} searchWords={words} />}
            onClick={() => void dialog.submitWith(entry)}
          />
        ))}
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

/**
 * The row that creates an entry. Enter activates it when nothing was found for the text, or for the beginning of it.
 */
function CreateRow({ list, dialog, c }: Props) {
  const names = { entryName: entryNameOf({ list }), text: c.query$.getValue().trim() };
  const found = c.found$.getValue();
  const create = () => c.create().then(entry => entry && dialog.submitWith(entry), reportDialogFailure);
  return (
    <VoxnikUiList arrowNavigation={found?.entries?.length === 0 && names.text.startsWith(found.query)}>
      <VoxnikUiListSection>
        <VoxnikUiListRow
          kind="action"
          icon={c.isCreating$.getValue() ? 'vx vx-spinner fa-spin' : 'vx vx-add'}
          title={t(`CONTROLS.REFERENCES.CREATE_NEW_ENTRY${names.text ? '_WITH_TEXT' : ''}`, names)}
          multiline
          onClick={() => void create()}
        />
      </VoxnikUiListSection>
    </VoxnikUiList>
  );
}

function SelectReference({ dialog, childList, allowCreation, ...input }: Params & Pick<Props, 'dialog'>) {
  const list = childList as List;
  const c = useController(createEntrySearch, { ...input, listId: list.id });
  dialog.setCloseHandler(({ reject }) => reject());
  return (
    <>
      <VoxnikUiSearch model={c.query$} placeholder={t('CONTROLS.REFERENCES.SEARCH')} />
      <DialogContent>
        <Found {...{ list, dialog, c }} />
      </DialogContent>
      {allowCreation !== false && mayInList(list, 'createListEntries') && (
        <DialogFooter>
          <CreateRow {...{ list, dialog, c }} />
        </DialogFooter>
      )}
    </>
  );
}

/** Finds or creates an entry of a list. Rejects when it is closed without a choice. */
export const SelectReferenceDialog = (params: Params) =>
  createDialog<Entry>({
    title: params.dialogTitle ?? t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list: params.childList }) }),
    isForm: false,
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <SelectReference dialog={dialog} {...params} />,
  });
