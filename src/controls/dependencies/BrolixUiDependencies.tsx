import { useRef, useState } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { getTaskProgress } from '@/shared/entries/getTaskProgress';
import { valueKey, valueOf, type Entry } from '@/shared/records/entry';
import { VoxnikStore } from '@/shell/services';
import { taskDataOf } from '@/shell/taskDataOf';
import { useController } from '@/shell/useController';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { WordChoice } from '@/ui/dates/WordChoice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { AddValueRow } from '../AddValueRow';
import type { DetailProps } from '../FieldType';
import type { CardAction } from '../references/CardAction';
import { changeLinks } from '../references/changeLinks';
import { LinkedCards } from '../references/LinkedCards';
import { LoadFailureRow, LoadingRow } from '../references/relationRows';
import { useEntryPicker } from '../references/useEntryPicker';
import { useSaving } from '../references/useSaving';
import { followDependencies } from './followDependencies';
import { VoxnikDependencySettingsDialog } from './VoxnikDependencySettingsDialog';

function MilestoneRow({ listEntry$, listElement, canEdit }: DetailProps) {
  const listEntry = listEntry$.getValue();
  function setMilestoneFlag(flag: boolean) {
    const values = { [valueKey(listElement, 'milestone')]: flag };
    VoxnikStore().dispatch(VoxnikStore().entry(listEntry).update(values)).catch(reportDialogFailure);
  }
  const value = !!valueOf(listEntry, listElement, 'milestone');
  return (
    <VoxnikUiListRow
      tag="label"
      title={t('MILESTONE')}
      right={<VoxnikUiSwitch value={value} onChange={setMilestoneFlag} disabled={!canEdit} />}
    />
  );
}

/**
 * The entries for which an entry waits, and those that wait for it. The server refuses a link that would make entries
 * wait for each other.
 */
export function BrolixUiDependencies(props: DetailProps & { openAddReferenceIfEmpty?: boolean }) {
  const { list, listElement, listElements, canEdit } = props;
  const listEntry = props.listEntry$.getValue();
  const c = useController(followDependencies, props, `${listEntry.uuid} ${listElement.uuid}`);
  const [previous, next] = [c.previous.entries$.getValue(), c.next.entries$.getValue()];
  const states = [c.previous.state$.getValue(), c.next.state$.getValue()];
  const [isLoading, hasFailed] = [states.includes('loading'), states.includes('failed')];
  const [mode, setMode] = useState<'previous' | 'next'>('previous');
  const { isSaving, save } = useSaving();
  const linksOf = (waiting: Entry) => changeLinks(waiting, listElement);
  const hadNoPrevious = useRef(previous.length === 0).current;

  const picker = useEntryPicker({
    containerKey: props.containerKey,
    disabled: !canEdit || isSaving,
    opensNow: props.openAddReferenceIfEmpty && hadNoPrevious && !isLoading,
    params: () => ({
      childList: list,
      childListElements: listElements,
      excludedUUIDs: [listEntry, ...previous, ...next].map(({ uuid }) => uuid),
    }),
    onResult: picked => (mode === 'previous' ? linksOf(listEntry).append(picked) : linksOf(picked).append(listEntry)),
  });

  const detailsOf = (sourceListEntry: Entry, targetListEntry: Entry): CardAction => ({
    icon: 'vx vx-gantt-dependency',
    label: t('DEPENDENCIES.DEPENDENCY_DETAILS'),
    kind: 'action',
    run: () => VoxnikDependencySettingsDialog({ sourceListEntry, targetListEntry, listElement }).open(),
  });

  const words = { previous: t('DEPENDENCIES.PREVIOUS'), next: t('DEPENDENCIES.NEXT') };
  const cards = { field: listElement, step: 100, card: { list, listElements } };
  const { all, done } = getTaskProgress({ taskData: taskDataOf(props), listEntries: previous });
  const modeChoice = (
    <WordChoice
      title={`${words.previous} / ${words.next}`}
      options={(['previous', 'next'] as const).map(id => ({ id, word: words[id] }))}
      value={mode}
      onChange={id => setMode(id)}
    />
  );

  return (
    <div class="voxnik-control voxnik-control-dependencies">
      {isLoading && <LoadingRow />}
      {!isLoading && previous.length > 0 && (
        <div role="group" aria-label={words.previous}>
          <div class="voxnik-relation-caption">{words.previous}</div>
          <LinkedCards
            {...cards}
            name="voxnik-control-dependencies-dnd"
            entries={previous}
            actionsOf={entry => [detailsOf(listEntry, entry)]}
            remove={canEdit ? entry => save(() => linksOf(listEntry).remove(entry)) : undefined}
            reorder={canEdit ? linksOf(listEntry).reorder : undefined}
          />
          {all > done && (
            <div class="voxnik-relation-caption">
              {t('DEPENDENCIES.PENDING_PREVIOUS_DEPENDENCIES', { count: all - done })}
            </div>
          )}
        </div>
      )}
      {!isLoading && next.length > 0 && (
        <div role="group" aria-label={words.next}>
          <div class="voxnik-relation-caption">{words.next}</div>
          <LinkedCards
            {...cards}
            name="voxnik-control-successors"
            entries={next}
            actionsOf={entry => [detailsOf(entry, listEntry)]}
            remove={canEdit ? entry => linksOf(entry).remove(listEntry) : undefined}
          />
        </div>
      )}
      {!isLoading && (canEdit || !hasFailed) && (
        <AddValueRow
          {...picker}
          field={props}
          fieldIcon="vx vx-gantt-dependency"
          isEmpty={previous.length + next.length === 0}
          title={t('CONTROLS.REFERENCES.ADD_REFERENCE', { entryName: entryNameOf({ list }) })}
          disabled={isSaving}
          right={isSaving ? <Spinner /> : modeChoice}
        />
      )}
      {hasFailed && <LoadFailureRow retry={() => [c.previous.reload(), c.next.reload()]} />}
      <MilestoneRow {...props} />
    </div>
  );
}
