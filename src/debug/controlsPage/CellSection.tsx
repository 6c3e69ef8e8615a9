import { useState } from 'preact/hooks';
import { enterControlEditMode } from '@/controls/cells/enterControlEditMode';
import { followEntry } from '@/controls/cells/followEntry';
import { VoxnikEntryCellContent } from '@/controls/cells/VoxnikEntryCellContent';
import type { ValueProps } from '@/controls/FieldType';
import { loadFacesOf } from '@/controls/fieldTypes';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { followFields } from '@/lists/elements/followFields';
import { GlobalSearchDialog } from '@/entries/search/searchDialog';
import type { Entry } from '@/shared/records/entry';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

type Shown = Omit<ValueProps, 'listElement'>;

function Cell(cell: ValueProps) {
  const edit = (domElement: HTMLElement, initialInput?: string) =>
    void enterControlEditMode({ ...cell, domElement, initialInput });

  function onKeyDown(event: KeyboardEvent & { currentTarget: HTMLElement }) {
    const character = event.key.length === 1 && !event.ctrlKey && !event.metaKey ? event.key : undefined;
    if (!character && event.key !== 'Enter' && event.key !== 'F2') return;
    event.preventDefault();
    event.stopPropagation();
    edit(event.currentTarget, character);
  }

  return (
    <div role="gridcell" tabIndex={0} onClick={event => edit(event.currentTarget)} onKeyDown={onKeyDown}>
      <VoxnikEntryCellContent {...cell} />
    </div>
  );
}

function Cells({ list, ...loaded }: Shown) {
  const listEntry = useController(followEntry, loaded.listEntry).getValue();
  const listElements = useController(followFields, { listId: list.id, loaded: loaded.listElements }).getValue();
  return (
    <div role="grid" aria-label="Cells" class="voxnik-gallery__cells">
      {listElements.map(listElement => (
        <div key={listElement.uuid} role="row" aria-label={listElement.name}>
          <div role="rowheader">
            <Icon name={getIconClassNamesForListElement(listElement)} />
            <span class="voxnik-one-line-ellipsis">{listElement.name}</span>
          </div>
          <Cell {...{ list, listEntry, listElement, listElements }} />
        </div>
      ))}
    </div>
  );
}

export function CellSection() {
  const [shown, setShown] = useState<Shown>();

  async function show(listEntry: Entry) {
    const list = await WorkspacesAndListsLiveCache().getList({ id: listEntry.listId });
    const listElements = await VoxnikStore().elements({ listId: listEntry.listId }).load();
    await loadFacesOf(listElements);
    if (list) setShown({ list, listElements, listEntry });
  }

  return (
    <Section header="Cells" footer="A click, Enter or a typed character edits a cell, and changes the real entry.">
      <DialogToggle
        mode="modal"
        open={() => GlobalSearchDialog({ resolveWithEntry: true })}
        onResult={entry => entry && show(entry)}
      >
        {toggle => <Row {...toggle} title="Find an entry and show its cells" disclosure />}
      </DialogToggle>
      {shown && <Cells key={shown.listEntry.uuid} {...shown} />}
    </Section>
  );
}
