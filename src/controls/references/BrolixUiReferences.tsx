import { useRef } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { valueOf } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { AddValueRow } from '../AddValueRow';
import type { DetailProps } from '../FieldType';
import { RelationParts } from '../RelationParts';
import { changeLinks } from './changeLinks';
import { followLinkedEntries } from './followLinkedEntries';
import { LinkedCards } from './LinkedCards';
import { LoadFailureRow, LoadingRow } from './relationRows';
import { useEntryPicker } from './useEntryPicker';
import { useSaving } from './useSaving';

function readableListIdOf({ listElement }: DetailProps) {
  const { childList } = listElement.elementData;
  return childList?.ACCESS_DENIED || childList?.deprecated_at ? undefined : childList?.id;
}

function followReferences(scope: Scope, props: DetailProps) {
  const { listEntry$, listElement } = props;
  const links$ = scope.ComputedObservableValue(
    [listEntry$],
    entry => valueOf(entry, listElement, 'references_sort') ?? [],
  );
  return followLinkedEntries(scope, readableListIdOf(props), links$);
}

/** The entries of another list that an entry refers to. Linking, removing and moving each save at once. */
export function BrolixUiReferences(props: DetailProps & { openAddReferenceIfEmpty?: boolean }) {
  const { list, listElement, listEntry$, canEdit } = props;
  const { allowSearch, allowCreation, childListElements } = listElement.elementData;
  const childList = (listElement.elementData.childList ?? {}) as List & { ACCESS_DENIED?: true };
  const listEntry = listEntry$.getValue();
  const listId = readableListIdOf(props);
  const linked = useController(followReferences, props, `${listEntry.uuid} ${listElement.uuid} ${listId}`);
  const [entries, state] = [linked.entries$.getValue(), linked.state$.getValue()];
  // People who cannot read the list see none of its entries. One row says so for all of them.
  const isHidden =
    entries.length > 0 ? entries.every(({ ACCESS_DENIED }) => ACCESS_DENIED) : canEdit && !!childList.ACCESS_DENIED;
  const { isSaving, save } = useSaving();
  const links = changeLinks(listEntry, listElement);
  const parent = { parentList: list, parentListElement: listElement, parentListEntry: listEntry };
  const mayAdd = canEdit && state === 'loaded' && listId !== undefined;
  const wasEmpty = useRef(entries.length === 0).current;

  const picker = useEntryPicker({
    containerKey: props.containerKey,
    disabled: !mayAdd || !allowSearch || isSaving,
    opensNow: props.openAddReferenceIfEmpty && wasEmpty,
    params: () => ({
      childList,
      childListElements,
      allowCreation: !!allowCreation,
      excludedUUIDs: entries.map(({ uuid }) => uuid),
    }),
    onResult: entry => save(() => links.append(entry)),
  });

  async function createEmptyEntry() {
    const voxnik = VoxnikStore();
    const created = await voxnik.dispatch(voxnik.entry({ listId: childList.id, uuid: newUuid() }).create());
    RelationParts().openEntry({ list: childList, listEntry: created }, { ...parent, openAsModal: true });
    await links.append(created);
  }

  const names = { entryName: entryNameOf({ list: childList }) };
  const addRow = { field: props, fieldIcon: 'vx vx-reference', isEmpty: entries.length === 0 };
  const busy = { disabled: isSaving, right: isSaving && <Spinner /> };
  const notice = (text: string) => <VoxnikUiListRow class="voxnik-control-add-row" multiline title={text} />;
  return (
    <div class="voxnik-control voxnik-control-references">
      {state === 'loading' && <LoadingRow />}
      {state !== 'loading' && entries.length > 0 && !isHidden && (
        <LinkedCards
          name="voxnik-control-references-dnd"
          field={listElement}
          entries={entries}
          step={15}
          card={{ list: childList, ...parent }}
          remove={canEdit ? entry => save(() => links.remove(entry)) : undefined}
          reorder={canEdit ? links.reorder : undefined}
        />
      )}
      {mayAdd && allowSearch && (
        <AddValueRow {...{ ...addRow, ...busy, ...picker }} title={t('CONTROLS.REFERENCES.ADD_REFERENCE', names)} />
      )}
      {mayAdd && !allowSearch && allowCreation && (
        <AddValueRow
          {...{ ...addRow, ...busy }}
          title={t('CONTROLS.REFERENCES.CREATE_A_NEW_ENTRY', names)}
          onClick={() => void save(createEmptyEntry)}
        />
      )}
      {!canEdit && <AddValueRow {...addRow} />}
      {state === 'loaded' && isHidden && notice(t('CONTROLS.REFERENCES.ERRORS.ACCESS_DENIED'))}
      {allowSearch === false &&
        allowCreation === false &&
        notice(t('CONTROLS.REFERENCES.ERRORS.ALLOW_SELECTION_OR_CREATION'))}
      {childList.deprecated_at && notice(t('CONTROLS.REFERENCES.ERRORS.LIST_IS_DEPRECATED'))}
      {state === 'failed' && <LoadFailureRow retry={linked.reload} />}
    </div>
  );
}
