import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { textLimits } from '@/shared/text/textLimits';
import { VoxnikConfirmService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiColorPicker } from '@/ui/colors/VoxnikUiColorPicker';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type { UserAddon } from '../getUserAddon';
import { reportAddonFailure } from '../settings/userAddonSettings';
import { settingsDialogOptions, AddonSettingsFrame, wantsSaving } from '../settings/AddonSettingsFrame';
import { createUserTagsSettings, type EditedTag, type UserTagsSettings } from './createUserTagsSettings';
import './userTags.css';

const block = 'voxnik-user-tags-settings';

function DeleteButton({ c, tag }: { c: UserTagsSettings; tag: EditedTag }) {
  const askAndDelete = () =>
    VoxnikConfirmService()
      .confirmDelete({
        title: t('USER_ADD_ONS.USER_TAGS.CONFIRM.TITLE'),
        text: t('USER_ADD_ONS.USER_TAGS.CONFIRM.TEXT'),
      })
      .then(() => c.deleteTag(tag), reportDialogFailure);
  return (
    <Button
      class={`${block}__delete`}
      size="small"
      icon="vx vx-delete"
      label={t(tag.isPrimary ? 'USER_ADD_ONS.USER_TAGS.DELETE_DEFAULT_HINT' : 'BUTTONS.DELETE')}
      aria-disabled={tag.isPrimary || undefined}
      onClick={tag.isPrimary ? undefined : askAndDelete}
    />
  );
}

function NewTagRow({ c }: { c: UserTagsSettings }) {
  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-add"
      title={
        <VoxnikUiInput
          placeholder={t('USER_ADD_ONS.USER_TAGS.ENTER_A_NEW_TAG_PLACEHOLDER')}
          maxLength={textLimits.name}
          model={c.newName$}
          onEnter={c.createTag}
        />
      }
      right={
        c.newName$.getValue() && (
          <Button kind="link" size="small" onClick={c.createTag}>
            {t('BUTTONS.ADD')}
          </Button>
        )
      }
    />
  );
}

function TagsSection({ c }: { c: UserTagsSettings }) {
  const group = useDragGroup<EditedTag>({
    name: 'voxnik-user-tags-dnd',
    keyOf: tag => tag.uuid,
    axis: 'y',
    hasHandles: true,
    onDrop: move => c.reorder(move.getOrder()),
  });
  const zone = useDragContainer(group, { id: undefined, items: c.shownTags$.getValue() });

  return (
    <VoxnikUiListSection>
      <div ref={zone.ref}>
        {zone.map(tag => (
          <VoxnikUiListRow
            key={tag.uuid}
            {...zone.item(tag)}
            left={
              <VoxnikUiColorPicker
                initialColor={tag.colorHex}
                onChange={({ colorHex }) => c.change(tag, { colorHex })}
              />
            }
            title={
              <VoxnikUiInput
                aria-label={t('NAME')}
                maxLength={textLimits.name}
                value={tag.name}
                onChange={name => c.change(tag, { name })}
              />
            }
            right={
              <>
                {tag.isPrimary && t('USER_ADD_ONS.USER_TAGS.DEFAULT_TAG')}
                <Button
                  class={`${block}__handle`}
                  size="small"
                  icon="vx vx-drag"
                  label={t('CONTROLS.CATEGORIES.DRAG_AND_DROP_HINT')}
                  {...group.handle}
                />
                <DeleteButton c={c} tag={tag} />
              </>
            }
          />
        ))}
      </div>
      <NewTagRow c={c} />
    </VoxnikUiListSection>
  );
}

function Settings({ addon, dialog }: { addon: UserAddon; dialog: DialogHandle }) {
  const c = useController(createUserTagsSettings, addon);
  const isMultiple = c.isMultiple$.getValue();

  // After a failure the dialog stays, with all that was typed.
  dialog.setCloseHandler(async request => {
    if (wantsSaving(request))
      return c
        .save()
        .then(request.resolve, error => reportAddonFailure('ADD_ONS.ERRORS.SAVING_SETTINGS_FAILED', error));
    const isStrayClick = request.reasonToClose === 'clickOutside' && dialog.mode === 'dropdown';
    if (!isStrayClick || !c.hasChanges()) request.reject();
  });

  return (
    <AddonSettingsFrame addon={addon} dialog={dialog} isSaving={c.isSaving$.getValue()}>
      {isMultiple && <OfflineNotice />}
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="information" multiline title={<Text id="USER_ADD_ONS.USER_TAGS.DETAILS" />} />
        <VoxnikUiListRow
          tag="label"
          title={t('USER_ADD_ONS.USER_TAGS.USE_MULTIPLE_TAGS')}
          right={<VoxnikUiSwitch model={c.isMultiple$} />}
        />
      </VoxnikUiListSection>
      {isMultiple && <TagsSection c={c} />}
    </AddonSettingsFrame>
  );
}

export const UserTagsSettingsDialog = (addon: UserAddon) =>
  createDialog({ ...settingsDialogOptions(addon), body: ({ dialog }) => <Settings addon={addon} dialog={dialog} /> });
