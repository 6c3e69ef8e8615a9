import { isEqual } from 'es-toolkit';
import type { UserTag } from '@/shared/records/userTag';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore, VoxnikUserTagsService } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { UserAddon } from '../getUserAddon';
import { saveUserAddon, storedSettingsOf } from '../settings/userAddonSettings';
import { randomTagColor } from './randomTagColor';

/** One that was made in the dialog has no id yet. */
export type EditedTag = Pick<UserTag, 'uuid' | 'name' | 'colorHex' | 'deprecated_at'> & Partial<UserTag>;

export type UserTagsSettings = ReturnType<typeof createUserTagsSettings>;

/** A working copy of the tags and of their mode. It follows the stored tags until it is edited. */
export function createUserTagsSettings(scope: Scope, addon: UserAddon) {
  const service = VoxnikUserTagsService();
  const stored = () => storedSettingsOf<{ multiple?: boolean }>(addon);
  let takenOver = service.getTags();
  const tags$ = new ObservableValue<EditedTag[]>(takenOver);
  const isMultiple$ = new ObservableValue(stored()?.multiple === true);
  const newName$ = new ObservableValue('');
  const isSaving$ = new ObservableValue(false);

  const hasChangedTags = () => !isEqual(tags$.getValue(), takenOver);
  const hasChangedSettings = () => !stored() || isMultiple$.getValue() !== (stored()?.multiple === true);

  scope.add(service.onTagsChanged(() => hasChangedTags() || tags$.setValue((takenOver = service.getTags()))));

  const change = ({ uuid }: EditedTag, changes: Partial<EditedTag>) =>
    tags$.setValue(tags$.getValue().map(tag => (tag.uuid === uuid ? { ...tag, ...changes } : tag)));

  function createTag() {
    const name = newName$.getValue().trim();
    newName$.setValue('');
    if (!name) return;
    tags$.setValue([...tags$.getValue(), { uuid: newUuid(), name, colorHex: randomTagColor(), deprecated_at: null }]);
  }

  /** A tag whose name was emptied keeps its stored one. */
  async function saveTags() {
    requireConnection();
    const tags = tags$
      .getValue()
      .map(tag => ({ ...tag, name: tag.name.trim() || takenOver.find(({ uuid }) => uuid === tag.uuid)?.name }))
      .filter(tag => tag.name)
      .map((tag, index) => ({ ...tag, sortOrder: index + 1 }));
    const voxnik = VoxnikStore();
    await voxnik.dispatch(voxnik.userTags().update(tags, { from: takenOver }), { failSilently: true });
  }

  return {
    shownTags$: scope.ComputedObservableValue([tags$], tags => tags.filter(tag => !tag.deprecated_at)),
    isMultiple$,
    newName$,
    isSaving$: isSaving$.readOnly(),
    hasChanges: () => hasChangedSettings() || hasChangedTags() || newName$.getValue() !== '',
    change,
    createTag,

    deleteTag(tag: EditedTag) {
      if (tag.isPrimary) return;
      if (tag.id) change(tag, { deprecated_at: new Date().toISOString() });
      else tags$.setValue(tags$.getValue().filter(({ uuid }) => uuid !== tag.uuid));
    },

    reorder: (shown: EditedTag[]) => tags$.setValue([...shown, ...tags$.getValue().filter(tag => tag.deprecated_at)]),

    /** A name that is still in the field counts as added. */
    async save(): Promise<void> {
      createTag();
      isSaving$.setValue(true);
      await Promise.all([
        hasChangedTags() && saveTags(),
        hasChangedSettings() && saveUserAddon(addon, { ...stored(), multiple: isMultiple$.getValue() || undefined }),
      ]).finally(() => isSaving$.setValue(false));
    },
  };
}
