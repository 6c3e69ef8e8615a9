import { t } from '@/localization/t';
import { ObservableValue } from '@/shell/ObservableValue';
import { CollectionService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { mayInList } from '@/ui/permissions/mayInList';
import { AddValueRow } from '../AddValueRow';
import type { DetailProps } from '../FieldType';
import { changeLinks } from '../references/changeLinks';
import { LoadFailureRow, LoadingRow } from '../references/relationRows';
import { useEntryPicker } from '../references/useEntryPicker';
import { useSaving } from '../references/useSaving';
import { RelationParts } from '../RelationParts';
import { createSubtree, type Subtree } from './createSubtree';
import { filterBySubtree } from './filterBySubtree';
import { PathRow } from './PathRow';
import { SubentryRows } from './SubentryRows';
import './BrolixUiSubentries.css';

type Props = DetailProps & { tree: Subtree };

function Options({ tree, list, listElement, listEntry$ }: Props) {
  const rows = () => (
    <>
      <VoxnikUiListRow icon="vx vx-scroll-right" title={t('COLLAPSE_ALL_ENTRIES')} onClick={tree.collapseAllEntries} />
      <VoxnikUiListRow icon="vx vx-arrow-open" title={t('OPEN_ALL_ENTRIES')} onClick={tree.openAllEntries} />
      {CollectionService().getList()?.id === list.id && (
        <VoxnikUiListRow
          icon="vx vx-filter"
          title={t('SET_FILTER_FOR_SUBENTRIES')}
          onClick={() => filterBySubtree(listEntry$.getValue(), listElement)}
        />
      )}
    </>
  );
  return (
    <VoxnikUiActionSheet title={listElement.name} mode="dropdown" rows={rows}>
      {toggle => <Button {...toggle} size="small" icon="vx vx-options5" label={t('CONTROLS.SUBENTRIES.OPTIONS')} />}
    </VoxnikUiActionSheet>
  );
}

function SearchButton({ tree, list, listElement, listElements, listEntry$, containerKey }: Props) {
  const { isSaving, save } = useSaving();
  const entry = listEntry$.getValue();
  const picker = useEntryPicker({
    containerKey,
    disabled: isSaving,
    params: () => ({
      childList: list,
      childListElements: listElements,
      allowCreation: false,
      excludedUUIDs: [entry.uuid, ...tree.outline.ancestorsOf(entry), ...tree.outline.childrenOf(entry)],
    }),
    onResult: picked => save(() => changeLinks(entry, listElement).append(picked)),
  });
  return <Button {...picker} size="small" icon="vx vx-search" label={t('GLOBAL_SEARCH.SEARCH')} busy={isSaving} />;
}

function AddRow(props: Props) {
  const { tree, list, listElement, listEntry$ } = props;
  const { AddItemControl } = RelationParts();
  const text$ = useController(() => new ObservableValue(''));
  const listEntry = listEntry$.getValue();
  const maySearch = props.canEdit && listElement.elementData.allowSearch && tree.state$.getValue() === 'loaded';
  return (
    <div class="voxnik-control-subentries__tools">
      {props.canEdit && mayInList(list, 'createListEntries') && (
        <AddItemControl
          {...{ list, text$ }}
          parent={{ listEntry, listElement }}
          storageKey={`add-subentry-${listEntry.uuid}`}
        />
      )}
      {maySearch && !text$.getValue() && <SearchButton {...props} />}
      {tree.children$.getValue().length > 0 && <Options {...props} />}
    </div>
  );
}

function Subentries(props: DetailProps) {
  const { list, listElement, listElements } = props;
  const { TaskProgressBar } = RelationParts();
  const tree = useController(createSubtree, props);
  const listEntry = props.listEntry$.getValue();
  const [children, state] = [tree.children$.getValue(), tree.state$.getValue()];
  const directChildren = children.filter(child => tree.outline.parentOf(child) === listEntry.uuid);
  return (
    <>
      {listElement.elementData.showPath && <PathRow {...props} />}
      {state === 'loading' ? (
        <LoadingRow />
      ) : (
        <>
          <TaskProgressBar {...{ list, listElements }} listEntries={directChildren} parentListEntry={listEntry} />
          <SubentryRows {...props} tree={tree} />
          <AddRow {...props} tree={tree} />
        </>
      )}
      {state === 'loaded' && !props.canEdit && (
        <AddValueRow field={props} fieldIcon="vx vx-subitems" isEmpty={children.length === 0} />
      )}
      {state === 'failed' && <LoadFailureRow retry={tree.reload} />}
    </>
  );
}

/** The whole tree below an entry. Every change saves at once. */
export function BrolixUiSubentries(props: DetailProps) {
  const { uuid, deprecated_at } = props.listEntry$.getValue();
  return (
    <div class="voxnik-control voxnik-control-subentries">
      {deprecated_at ? (
        <VoxnikUiListRow
          class="voxnik-control-add-row"
          multiline
          title={t('CONTROLS.SUBENTRIES.NOT_AVAILABLE_FOR_DEPRECATED_ENTRIES')}
        />
      ) : (
        <Subentries key={`${uuid} ${props.listElement.uuid}`} {...props} />
      )}
    </div>
  );
}
