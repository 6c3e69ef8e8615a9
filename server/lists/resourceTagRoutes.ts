import { apps } from '@/shared/constants/apps';
import { resourceTypes } from '@/shared/constants/resources';
import type { ResourceTag, WrittenResourceTag } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { event } from '../core/event';
import { Refusal } from '../core/Refusal';
import { filledText, integer, isRecord, listOf, oneOf } from '../core/shapes';
import { checked } from '../http/readInput';
import { route } from '../http/route';
import { requireList, requireWorkspace } from '../sharing/rights';
import { settingsWithTasks } from './furnishList';
import { updateList } from './listChanges';
import { isInbox } from './resourceTags';
import { elements, lists } from './tables';
import { updateWorkspace } from './workspaceChanges';

/** The tags of these fields, or of their labels, have changed in the database. `fieldParts` announces them. */
export const elementsRetagged = event<{ list: List; elements: Element[] }>();

const { workspaces: folderTags, lists: listTags } = apps.todos.resourceTags;

/** Only the server gives these, and an account cannot do without them. */
const reservedTags: string[] = [folderTags.defaultFolder, listTags.inbox];

type Retag = (tags: ResourceTag[]) => ResourceTag[];

/**
 * An app finds a field by its tag, and a field's labels too, so only one may have it. While tags are added, `take`
 * takes them from their former holder.
 */
function retagField(c: UserChange, written: WrittenResourceTag, retag: Retag, take?: Retag): Element[] {
  const { listId, elementId } = checked(written, {
    listId: integer,
    elementId: integer,
  }) as Required<WrittenResourceTag>;
  const list = requireList(c, listId, 'updateListElements');
  const element = elements(c).get(elementId, { listId, deprecated_at: null });
  const edited = <Held extends { resourceTags: ResourceTag[] }>(held: Held, edit: Retag = tags => tags): Held => {
    const resourceTags = edit(held.resourceTags);
    if (isInbox(list) && c.appType === apps.todos.type && resourceTags.length < held.resourceTags.length)
      throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_NEEDS_ITS_FIELDS');
    return { ...held, resourceTags };
  };
  if (written.resourceType === resourceTypes.LIST_ELEMENT)
    return elements(c)
      .all({ listId })
      .flatMap(held => {
        const { resourceTags } = edited(held, held.id === element.id ? retag : take);
        const isChanged = held.id === element.id || resourceTags.length < held.resourceTags.length;
        return isChanged ? [elements(c).update(held.id, { resourceTags })] : [];
      });

  const labels = element.elementData.predefinedCategories ?? [];
  if (!labels.some(label => label.id === written.categoryId)) throw new Refusal('NOT_FOUND');
  const predefinedCategories = labels.map(label => edited(label, label.id === written.categoryId ? retag : take));
  return [elements(c).update(element.id, { elementData: { ...element.elementData, predefinedCategories } })];
}

function announceFields(c: UserChange, listId: number, changedIds: number[]) {
  const list = lists(c).get(listId);
  const fields = elements(c).all({ listId, deprecated_at: null });
  elementsRetagged.emit(c, { list, elements: fields.filter(field => changedIds.includes(field.id)) });
  updateList(c, list, { settings: settingsWithTasks(list, fields) });
}

function writeTags(c: UserChange & { uncheckedBody: unknown }, isAdding: boolean) {
  const { resourceTags } = checked(c.uncheckedBody, { resourceTags: listOf(isRecord) });
  const changedFields = new Map<number, number[]>();
  for (const written of resourceTags as WrittenResourceTag[]) {
    const { resourceType, tag } = checked(written, {
      resourceType: oneOf(Object.values(resourceTypes)),
      tag: filledText(),
    });
    if (reservedTags.includes(tag)) throw new Refusal('BAD_REQUEST', 'REFUSALS.INBOX_AND_DEFAULT_FOLDER_STAY');
    const isIt = (each: ResourceTag) => each.appType === c.appType && each.tag === tag;
    const take: Retag = tags => tags.filter(each => !isIt(each));
    const give: Retag = tags =>
      tags.some(isIt) ? tags : [...tags, { appType: c.appType, tag, isOwner: false, created_by: c.user.id }];
    const retag = isAdding ? give : take;

    if (resourceType === resourceTypes.WORKSPACE) {
      const workspace = requireWorkspace(c, checked(written, { workspaceId: integer }).workspaceId!, 'updateWorkspace');
      updateWorkspace(c, workspace, { resourceTags: retag(workspace.resourceTags) });
    } else if (resourceType === resourceTypes.LIST) {
      const list = requireList(c, checked(written, { listId: integer }).listId!, 'updateList');
      updateList(c, list, { resourceTags: retag(list.resourceTags) });
    } else {
      for (const { id, listId } of retagField(c, written, retag, isAdding ? take : undefined))
        changedFields.set(listId, [...(changedFields.get(listId) ?? []), id]);
    }
  }
  for (const [listId, ids] of changedFields) announceFields(c, listId, ids);
}

export const resourceTagRoutes = [
  route('POST users/me/resource-tags', c => writeTags(c, true)),
  route('DELETE users/me/resource-tags', c => writeTags(c, false)),
];
