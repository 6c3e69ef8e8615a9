import { useEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { checklistProgress } from '../card/checklistProgress';
import type { EntryInList } from '../EntryInterfaces';
import { ChecklistOptionsDialog } from './ChecklistOptionsDialog';
import { ChecklistRows } from './ChecklistRows';
import type { Checklists } from './createChecklists';
import { NewChecklistItemRow } from './NewChecklistItemRow';
import { useChecklistDrag } from './useChecklistDrag';
import type { KeyedChecklist, KeyedItem } from './withItemKeys';

type Props = EntryInList & { checklists: Checklists; canEdit: boolean };

const block = 'voxnik-entry-details-checklist';

function Progress({ checklist }: { checklist: KeyedChecklist }) {
  const { total, checked } = checklistProgress({ checklists: [checklist] });
  const percent = total && Math.round((checked * 100) / total);
  return (
    <>
      <span class={`${block}-progress`} style={{ '--done': `${percent}%` }} />
      {percent}%
    </>
  );
}

function Section(props: Props & { checklist: KeyedChecklist; drag: DragGroup<KeyedItem, string> }) {
  const { list, listEntry, checklists, checklist, drag, canEdit } = props;
  const root = useRef<HTMLDivElement>(null);
  const options = useDialogToggle({
    mode: 'dropdown',
    preferredDropdownPositionX: 'right',
    open: () => ChecklistOptionsDialog({ list, checklists, checklist }),
  });
  useEffect(() => {
    if (checklists.takeFocus(checklist)) root.current?.querySelector<HTMLElement>(`.${block}-new-item`)?.focus();
  }, []);

  return (
    <VoxnikUiListSection>
      <div ref={root} class={`${block}-section`} role="group" aria-label={checklist.name || t('CHECKLIST')}>
        <VoxnikUiListRow
          {...(canEdit && { ...options.props, 'aria-label': checklist.name || t('CHECKLIST') })}
          class={`${block}-header`}
          icon="vx vx-bulk"
          title={checklist.name}
          right={<Progress checklist={checklist} />}
        />
        <ChecklistRows {...{ checklists, checklist, drag, canEdit }} />
        <NewChecklistItemRow
          {...{ checklists, checklist, canEdit }}
          draftName={`subtask-${listEntry.uuid}-${checklist.uuid}`}
        />
      </div>
    </VoxnikUiListSection>
  );
}

/** All checklists of an entry. Items can be dragged from one into another. */
export function ChecklistSections(props: Props) {
  const drag = useChecklistDrag(props.checklists);
  const all = props.checklists.checklists$.getValue();
  return (
    <>
      {all.map(checklist => (
        <Section key={checklist.uuid} {...props} {...{ checklist, drag }} />
      ))}
    </>
  );
}
