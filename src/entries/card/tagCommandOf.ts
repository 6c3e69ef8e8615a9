import { UserTagsDialog } from '@/addons/userTags/userTagsDialogs';
import { t } from '@/localization/t';
import { VoxnikUserTagsService } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import type { EntryInList } from '../EntryInterfaces';

/**
 * The command for tags in a card's menus: it sets the star, or opens the dialog if there are several tags. Null while
 * tags are switched off, and for whoever has no role in the list.
 */
export function tagCommandOf({ list, listEntry }: EntryInList) {
  const tags = VoxnikUserTagsService();
  if (!tags.isEnabled$.getValue() || !mayInList(list, 'getListEntries')) return null;
  const [first] = tags.getTagsForListEntry(listEntry);
  const isMultiple = tags.isMultiple$.getValue();
  return {
    icon: first ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag(),
    iconColor: tags.colorOf(first),
    title: t(isMultiple ? 'EDIT_USER_TAGS' : first ? 'REMOVE_DEFAULT_USER_TAG' : 'ASSIGN_DEFAULT_USER_TAG'),
    run: () =>
      isMultiple
        ? UserTagsDialog({ listEntry, showAddonOptionsButton: false }).open()
        : tags.toggleSingleModeTag(listEntry),
  };
}
