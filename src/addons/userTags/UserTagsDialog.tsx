import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { userAddons } from '@/shared/constants/addons';
import type { Entry } from '@/shared/records/entry';
import type { UserTag } from '@/shared/records/userTag';
import { textLimits } from '@/shared/text/textLimits';
import { Link } from '@/shell/components/Link';
import { ObservableValue } from '@/shell/ObservableValue';
import { RouterService, VoxnikStore, VoxnikUserTagsService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { getSettingsDialogForUserAddon } from '../getSettingsDialogForUserAddon';
import { getUserAddon } from '../getUserAddon';
import { randomTagColor } from './randomTagColor';
import './userTags.css';

interface Input {
  listEntry: Entry;
  onTagAssigned?(tag: UserTag): void;
  showAddonOptionsButton?: boolean;
}

async function setTag({ listEntry, onTagAssigned }: Input, tag: UserTag, isAssigned: boolean) {
  await VoxnikUserTagsService().setTag(listEntry, tag, isAssigned);
  if (isAssigned) onTagAssigned?.(tag);
}

function TagRow({ tag, ...input }: Input & { tag: UserTag }) {
  const tags = VoxnikUserTagsService();
  const isAssigned = tags.getTagsForListEntry(input.listEntry).includes(tag);
  return (
    <VoxnikUiListRow
      role="checkbox"
      aria-checked={isAssigned}
      icon={isAssigned ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag()}
      iconColor={tag.colorHex}
      title={
        <span class={isAssigned ? 'voxnik-user-tag-name' : undefined} style={{ '--tag': tag.colorHex }}>
          {tag.name}
        </span>
      }
      rightOnHover
      right={
        <Link
          class="voxnik-button voxnik-button-plain voxnik-button--icon voxnik-button--small"
          href={RouterService().href('userTags', { filterByTagId: tag.id }, { inherit: false })}
          title={t('USER_TAGS_CONTROL.SHOW_IN_VIEW')}
          aria-label={t('USER_TAGS_CONTROL.SHOW_IN_VIEW')}
        >
          <Icon name="vx vx-link" />
        </Link>
      }
      onClick={() => setTag(input, tag, !isAssigned).catch(reportDialogFailure)}
    />
  );
}

/** Only the server can make a tag. When that fails, the name returns to the field. */
function NewTagRow(input: Input) {
  const [name$] = useState(() => new ObservableValue(''));
  const [running, setRunning] = useState(0);

  async function create(name: string) {
    requireConnection();
    const voxnik = VoxnikStore();
    return voxnik.dispatch(voxnik.userTags().create({ name, colorHex: randomTagColor() }), { failSilently: true });
  }

  function onEnter(typed: string) {
    const name = typed.trim();
    if (!name || !VoxnikUserTagsService().isMultiple$.getValue()) return;
    const giveBack = (error: unknown) => {
      if (!name$.getValue()) name$.setValue(name);
      throw error;
    };
    setRunning(count => count + 1);
    create(name)
      .then(tag => setTag(input, tag, true), giveBack)
      .catch(reportDialogFailure)
      .finally(() => setRunning(count => count - 1));
  }

  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-add"
      title={
        <VoxnikUiInput
          placeholder={t('USER_ADD_ONS.USER_TAGS.ENTER_A_NEW_TAG_PLACEHOLDER')}
          maxLength={textLimits.name}
          model={name$}
          resetOnEnter
          onEnter={onEnter}
        />
      }
      right={running > 0 && <Spinner />}
    />
  );
}

function Tags({ showAddonOptionsButton = true, ...input }: Input) {
  const tags = VoxnikUserTagsService().getTags();
  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {tags.map(tag => (
              <TagRow key={tag.id} tag={tag} {...input} />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList>
          <NewTagRow {...input} />
          {showAddonOptionsButton && (
            <DialogToggle open={() => getSettingsDialogForUserAddon(getUserAddon(userAddons.USER_TAGS.id))}>
              {toggle => <VoxnikUiListRow icon="vx vx-info" title={t('USER_TAGS_CONTROL.OPTIONS')} {...toggle} />}
            </DialogToggle>
          )}
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

/** Puts tags on one entry and takes them off, each at once. */
export const UserTagsDialog = (input: Input) =>
  createDialog({
    title: t('USER_ADD_ONS.USER_TAGS.NAME'),
    isForm: false,
    dialogClassNames: ['voxnik-ui-dialog--small'],
    body: () => <Tags {...input} />,
  });
