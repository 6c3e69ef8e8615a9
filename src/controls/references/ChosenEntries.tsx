import { union, without } from 'es-toolkit';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { ElementData } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { Button } from '@/ui/buttons/Button';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { focusAfterRemoval } from '../filter/focusAfterRemoval';
import { useEntryPicker } from './useEntryPicker';
import { useEntryTitles } from './useEntryTitles';

interface Props extends Pick<ElementData, 'childList' | 'childListElements'> {
  uuids: readonly string[];
  /** `entries` contains those whose records are loaded. */
  onChange(uuids: string[], entries: Entry[]): void;
}

/** Rows for the chosen entries of a list, and one that adds another. */
export function ChosenEntries({ childList = {}, childListElements, uuids, onChange }: Props) {
  const { titleOf, entryOf, learn } = useEntryTitles(childList, uuids);
  const isReadable = childList.id !== undefined && !childList.ACCESS_DENIED;
  const change = (chosen: string[], picked?: Entry) =>
    onChange(
      chosen,
      chosen.flatMap(uuid => (uuid === picked?.uuid ? picked : (entryOf(uuid) ?? []))),
    );
  const picker = useEntryPicker({
    params: () => ({ childList, childListElements, excludedUUIDs: uuids, allowCreation: false }),
    onResult(entry) {
      learn([entry]);
      change(union(uuids, [entry.uuid]), entry);
    },
    containerKey: undefined,
    disabled: !isReadable,
  });

  function row(uuid: string) {
    const title = titleOf(uuid);
    const remove = (event: MouseEvent) => {
      focusAfterRemoval(event, '.voxnik-ui-list__row');
      change(without(uuids, uuid));
    };
    return (
      <VoxnikUiListRow
        key={uuid}
        left={<VoxnikListIcon list={childList} />}
        title={title}
        right={
          <Button
            size="small"
            icon="vx vx-close"
            label={t('CONTROLS.REFERENCES.REMOVE_ENTRY', { entry: title })}
            onClick={remove}
          />
        }
        rightOnHover
      />
    );
  }

  return (
    <>
      {uuids.map(row)}
      <VoxnikUiListRow
        {...picker}
        kind="action"
        icon="vx vx-add"
        disabled={!isReadable}
        title={t('CONTROLS.REFERENCES.ADD_REFERENCE', { entryName: entryNameOf({ list: childList }) })}
      />
    </>
  );
}
