/*
 * Lets a person pick a target list and, where needed, say which field of the source list goes into
 * which field of the target. Body makes one controller with createMoveEntries and hands it to the
 * rows, which read its observable values while they are drawn and write each choice back through
 * it. The list comes first: the section for the fields stays away while the mapping is 'noTarget'
 * or perfect. Submitting runs the controller's submit, whose result either closes the dialog or
 * keeps it open.
 */
import { partition } from 'es-toolkit';
import { entryNameOf } from '@/localization/entryNameOf';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import { withCount } from '@/localization/withCount';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { isInbox } from '@/shared/todoTags';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { createMoveEntries, type EntriesToMove, type MoveEntries } from './createMoveEntries';
import type { Mapping } from './loadMapping';
import { lostLabels } from './lostLabels';
import './MoveEntriesDialog.css';

/**
 * With shouldMoveAll set, the number of uuids does not decide the amount, so the plural is used
 * even for an empty array. Copying two entries gives LIST_ENTRIES.COPY_ENTRIES for the button and
 * LIST_ENTRIES.COPY_ENTRIES_TO_LIST for the title.
 */
function wordsFor({ list, copyEntries, shouldMoveAll, listEntryUuids }: EntriesToMove) {
  const amount = shouldMoveAll || listEntryUuids.length > 1 ? 'ENTRIES' : 'ENTRY';
  const key = `LIST_ENTRIES.${copyEntries ? 'COPY' : 'MOVE'}_${amount}` as const;
  const names = { entryName: entryNameOf({ list }), entryNamePlural: entryNameOf({ list, plural: true }) };
  return { title: t(`${key}_TO_LIST`, names), submit: t(key, names) };
}

function TargetRow({ c, workspaces }: { c: MoveEntries; workspaces: WorkspaceWithLists[] }) {
  const target = c.targetList$.getValue();
  const { titleOf } = WorkspacesAndListsLiveCache();
  // The folder with the Inbox comes first, as in the navigation.
  const options = partition(workspaces, ({ lists }) => lists.some(isInbox))
    .flat()
    .flatMap(({ lists }) => lists);
  // This also holds for an empty array, so the same message appears when there are no lists at
  // all.
  if (options.every(c.isInvalidTargetList))
    return <VoxnikUiListRow kind="information" multiline title={t('MOVE_ENTRIES_DROPDOWN.NO_OTHER_LIST')} />;
  // Not the bare id: an object sorts keys that are numbers, and the groups would lose their order.
  const groupKeyOf = ({ id }: WorkspaceWithLists) => `workspace ${id}`;
  const chooseList = () =>
    VoxnikUiSelectDialog<List>({
      title: t('LIST'),
      key: 'uuid',
      displayKey: 'name',
      options,
      initialOption: target,
      // The search compares by identity. It finds a workspace for each option because the options
      // are the very objects held in workspaces; copies of the lists would break the assertion.
      groupBy: list => groupKeyOf(workspaces.find(({ lists }) => lists.includes(list))!),
      // The way back from a key to its workspace, so both callbacks must build the key with
      // groupKeyOf.
      getTitleForGroup: key => titleOf(workspaces.find(workspace => groupKeyOf(workspace) === key)!),
      isOptionDisabled: c.isInvalidTargetList,
    });
  return (
    <DialogToggle mode="dropdown" open={chooseList} onResult={c.setTargetList}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          title={t('LIST')}
          right={<span voxnik-ui-dialog-toggle-anchor>{target.name}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

function FieldRow({ c, source, isInQuestion }: { c: MoveEntries; source: Element; isInQuestion: boolean }) {
  // A field may have no target. Its row then shows NO_SELECTION, and MappingRows names it as left
  // behind unless it is a formula.
  const target = c.getSelectedTargetElement(source);
  const chooseField = () =>
    VoxnikUiSelectDialog<Element>({
      title: source.name,
      key: 'uuid',
      displayKey: 'name',
      options: c.getTargetListElementOptions(source),
      initialOption: target,
      nullable: true,
    });
  return (
    <DialogToggle mode="dropdown" open={chooseField} onResult={chosen => c.selectTargetListElement(source, chosen)}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          class={isInQuestion ? 'voxnik-move-entries__source-list-element_highlighted' : undefined}
          icon={isInQuestion ? 'vx vx-warning' : undefined}
          title={source.name}
          right={<span voxnik-ui-dialog-toggle-anchor>{target?.name ?? t('NO_SELECTION')}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

function LostLabelsRow({ mapping }: { mapping: Mapping }) {
  const { labels, singleChoices } = lostLabels(mapping);
  // An empty array gives 0 here, which the filter drops. With no labels and one single choice
  // field, only the second sentence is left; with both, they share one row.
  const sentences = [
    labels.length && t('MOVE_ENTRIES_DROPDOWN.LABELS_LEFT_BEHIND', { labels: joinWords(labels) }),
    singleChoices.length && t('MOVE_ENTRIES_DROPDOWN.ONE_LABEL_ONLY', { fields: joinWords(singleChoices) }),
  ].filter(Boolean);
  return sentences.length ? <VoxnikUiListRow kind="warning" multiline title={sentences.join(' ')} /> : null;
}

function MappingRows({ c }: { c: MoveEntries }) {
  const mapping = c.mapping$.getValue();
  // This must come before the check for an object: 'failed' is a string too, and would otherwise
  // show the spinner for good.
  if (mapping === 'failed')
    return <VoxnikUiListRow kind="error" multiline title={t('LIST_ELEMENTS.ERRORS.LOADING_ELEMENTS_FAILED')} />;
  if (typeof mapping !== 'object') return <Spinner block />;
  // Formula fields without a target are not named in the warning, though they still get a row once
  // the mapping is visible. A field without a known category counts as left behind.
  const leftBehind = mapping.sourceListElements.filter(
    source => !c.getSelectedTargetElement(source) && elementCategoryOf(source)?.name !== 'Formula',
  );
  // The notices do not depend on isVisible, so a person learns of fields left behind even while
  // the single rows are still folded away behind the action that shows them.
  return (
    <>
      {leftBehind.length > 0 && (
        <VoxnikUiListRow
          kind="warning"
          multiline
          title={t('MOVE_ENTRIES_DROPDOWN.LEFT_BEHIND', { fields: joinWords(leftBehind.map(({ name }) => name)) })}
        />
      )}
      {mapping.notice === 'changed' && (
        <VoxnikUiListRow kind="information" multiline title={t('LIST_ELEMENTS.ELEMENT_MAPPING_CHANGED_INFO')} />
      )}
      {mapping.notice === 'chosenTwice' && (
        <VoxnikUiListRow kind="warning" multiline title={t('LIST_ELEMENTS.MULTI_ELEMENT_SELECT_WARNING')} />
      )}
      {mapping.isVisible ? (
        mapping.sourceListElements.map(source => (
          <FieldRow key={source.uuid} c={c} source={source} isInQuestion={mapping.inQuestion.includes(source.uuid)} />
        ))
      ) : (
        <VoxnikUiListRow
          kind="action"
          title={t('MOVE_ENTRIES_DROPDOWN.SHOW_ELEMENT_MAPPING')}
          onClick={c.showListElementMapping}
        />
      )}
    </>
  );
}

function Body({ dialog, entries }: { dialog: DialogHandle<Entry[]>; entries: EntriesToMove }) {
  const c = useController(createMoveEntries, entries);
  // Only null or undefined keeps the dialog open. An empty array is still a result and is passed
  // on as one.
  dialog.onSubmit(async () => (await c.submit()) ?? stayOpen);
  const workspaces = c.workspaces$.getValue();
  const state = c.mapping$.getValue();
  // Undefined for the states that are strings. The test for isPerfect below then fails, so the
  // section for the fields is also drawn while the mapping loads or after it has failed, with the
  // spinner or the error in it.
  const mapping = typeof state === 'object' ? state : undefined;
  const { list } = entries;
  // Read again at each drawing. Without readCount there is no number, and the section gets no
  // header.
  const count = entries.readCount?.();

  // The button calls dialog.submit and not the controller, so that the handler registered above
  // decides whether the dialog closes.
  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!c.canSubmit()} onClick={() => void dialog.submit('submitButtonClicked')}>
            {wordsFor(entries).submit}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection header={count && withCount(count, entryNameOf({ list, amount: count }))}>
            {workspaces ? <TargetRow c={c} workspaces={workspaces} /> : <Spinner block />}
            {c.lacksConnection$.getValue() && (
              <VoxnikUiListRow
                kind="warning"
                icon="vx vx-offline"
                multiline
                title={t('ACTION_FAILED_DIALOG.FEATURE_NOT_AVAILABLE_OFFLINE')}
              />
            )}
            {mapping && <LostLabelsRow mapping={mapping} />}
          </VoxnikUiListSection>
          {state !== 'noTarget' && !mapping?.isPerfect && (
            <VoxnikUiListSection header={t('MOVE_ENTRIES_DROPDOWN.ELEMENT_MAPPING_LABEL')}>
              <MappingRows c={c} />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** Moves or copies entries to another list, and resolves with the entries that were made there. */
export const MoveEntriesDialog = (entries: EntriesToMove): DialogOpener<Entry[]> =>
  createDialog<Entry[]>({
    title: wordsFor(entries).title,
    mode: 'modal',
    dialogClassNames: ['modal-voxnik-move-entries'],
    onlyAcceptSubmitMultilineShortcut: true,
    // The controller is made when the body is drawn, not when MoveEntriesDialog is called. The
    // title, in contrast, is worked out at the call.
    body: ({ dialog }) => <Body dialog={dialog} entries={entries} />,
  });
