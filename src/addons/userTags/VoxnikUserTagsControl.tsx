import { sumBy } from 'es-toolkit';
import { useEffect, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { UserTag } from '@/shared/records/userTag';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { VoxnikUserTagsService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { UserTagsDialog } from './userTagsDialogs';
import './userTags.css';

const block = 'voxnik-user-tags-control';
const ANIMATION_DURATION = 350;
/** In pixels. Compared with an estimated width, because measuring the names would force a layout. */
const ROOM_FOR_NAMES = 150;

const estimatedWidthOf = (tags: UserTag[]) => sumBy(tags, tag => 8 * tag.name.length + 12);

/** The star of an entry, or, for somebody who keeps several tags, its tags and the way to change them. */
export function VoxnikUserTagsControl({ listEntry, showTagNames }: { listEntry: Entry; showTagNames?: boolean }) {
  const tags = VoxnikUserTagsService();
  const [justAssigned, setJustAssigned] = useState<UserTag>();
  useEffect(() => {
    const timer = justAssigned && setTimeout(() => setJustAssigned(undefined), ANIMATION_DURATION);
    return () => clearTimeout(timer);
  }, [justAssigned]);
  if (!tags.isEnabled$.getValue()) return null;

  const assigned = tags.getTagsForListEntry(listEntry);
  const [first] = assigned;
  const hasRoom = showTagNames && !voxnikIsOnMobile && estimatedWidthOf(assigned) < ROOM_FOR_NAMES;
  const look = classNames(
    block,
    !first && `${block}--no-tags-assigned`,
    hasRoom && `${block}--enough-space-for-tag-names`,
  );
  const starOf = (tag: UserTag | undefined) => (
    <Icon
      name={tag ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag()}
      color={tags.colorOf(tag)}
      class={classNames(tag && tag.id === justAssigned?.id && 'voxnik-user-tags--tag-assigned-animation')}
    />
  );

  function toggleStar() {
    if (!first) setJustAssigned(tags.getSingleModeTag());
    tags.toggleSingleModeTag(listEntry).catch(reportDialogFailure);
  }

  if (!tags.isMultiple$.getValue()) {
    const label = t(first ? 'REMOVE_DEFAULT_USER_TAG' : 'ASSIGN_DEFAULT_USER_TAG');
    return (
      <Button class={`${look} voxnik-button--icon`} label={label} title={first?.name ?? label} onClick={toggleStar}>
        {starOf(first)}
      </Button>
    );
  }
  return (
    <DialogToggle
      mode="dropdown"
      preferredDropdownPositionX="left"
      open={() => UserTagsDialog({ listEntry, onTagAssigned: setJustAssigned })}
    >
      {toggle => (
        <Button {...toggle} class={classNames(look, !first && 'voxnik-button--icon')} label={t('EDIT_USER_TAGS')}>
          {!first && starOf(undefined)}
          {assigned.map(tag => (
            <span key={tag.id} class={`${block}__tag`} title={tag.name} {...{ 'tag-id': tag.id }}>
              {starOf(tag)}
              <span class="voxnik-user-tag-name" style={{ '--tag': tag.colorHex }}>
                {tag.name}
              </span>
            </span>
          ))}
        </Button>
      )}
    </DialogToggle>
  );
}
