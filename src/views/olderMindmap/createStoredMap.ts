import { debounce, isEqual } from 'es-toolkit';
import { mergeMindmapData } from '@/shared/edits/mergeDrawnMaps';
import { type DrawnMap, readDrawnMap, storeDrawnMap } from '@/shared/mindmap/DrawnMap';
import type { Element } from '@/shared/records/element';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

/** In ms after the last of several changes in quick succession, such as those by a held key. */
const SAVE_DELAY = 500;

interface StoredMapInput {
  /** A Hierarchy field. */
  field$: ReadOnlyObservableValue<Element>;
  /** When this is false, changes show on this screen only and are not saved. */
  maySave(): boolean;
}

/**
 * The mind map in a Hierarchy field. Null if it contains no entries. A change is shown at once and saved together with
 * the version from which it began, so that the changes of two people to different nodes are both kept.
 */
export function createStoredMap(scope: Scope, { field$, maySave }: StoredMapInput) {
  const heldIn = ({ elementData }: Element) => elementData.mindmapData ?? null;
  /** Changes that the stored field does not contain yet, with the stored data from which they began. */
  let own: { field: Element; data: unknown; from: unknown } | undefined;
  let shown: unknown = heldIn(field$.getValue());

  function read(data: unknown): DrawnMap | null {
    const map = readDrawnMap(data);
    return map && Object.keys(map.entryUuids).length > 0 ? map : null;
  }
  const map$ = new ObservableValue(read(shown));
  function show(data: unknown) {
    if (isEqual(data, shown)) return;
    shown = data;
    map$.setValue(read(data));
  }

  async function save() {
    saveSoon.cancel();
    if (!own || !maySave()) return;
    const { field, data, from } = own;
    const voxnik = VoxnikStore();
    const action = voxnik.element(field).updateMindmap({ mindmapData: data, mergeBase: { mindmapData: from } });
    try {
      await voxnik.dispatch(action);
    } catch (error) {
      if (own?.field.uuid === field.uuid) own = undefined;
      follow();
      throw error;
    }
  }
  const saveSoon = debounce(() => void save().catch(reportDialogFailure), SAVE_DELAY);
  scope.add(() => saveSoon.flush());

  function follow() {
    const field = field$.getValue();
    const held = heldIn(field);
    if (own && own.field.uuid !== field.uuid) {
      saveSoon.flush();
      own = undefined;
    }
    if (!own) return show(held);
    const data = mergeMindmapData(held, own.data, own.from);
    own = isEqual(data, held) ? undefined : { field, data, from: held };
    show(data);
  }
  scope.add(field$.onChange(follow));

  function change(map: DrawnMap | null) {
    const document = map && { ...map.document, dates: { ...(map.document.dates as object), modified: Date.now() } };
    const data = map && storeDrawnMap({ ...map, document: document! });
    const field = field$.getValue();
    own = { field, data, from: own ? own.from : heldIn(field) };
    show(data);
  }

  return {
    map$: map$.readOnly(),
    /** Resolves when the change is stored on the device. */
    save(map: DrawnMap | null): Promise<void> {
      change(map);
      return save();
    },
    /** Saves once after several changes in quick succession, as by a held key. */
    saveSoon(map: DrawnMap): void {
      change(map);
      saveSoon();
    },
  };
}
