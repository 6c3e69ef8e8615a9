import { defaultApp } from '@/shared/constants/apps';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { Template, TemplateCategory } from '@/shared/records/list';
import { createPerson } from '../accounts/createAccount';
import { users } from '../accounts/users';
import { fromCatalogue } from '../backgrounds/backgrounds';
import { pictureId } from '../backgrounds/drawings';
import { type Change, change } from '../core/change';
import { table } from '../core/table';
import { liveLists } from '../lists/placeList';
import { workspaces } from '../lists/tables';
import { createWorkspace } from '../lists/workspaceChanges';
import { plantExtras } from './plantExtras';
import { plantList, plantTask } from './plantList';
import { categoryPlans, type TemplatePlan, templatePlans } from './templatePlans';

export const templates = table<{ id: number; uuid: string; workspaceId: number }>('templates');

const categoryUuid = (id: number) => `00000000-0000-4000-9000-${String(id).padStart(12, '0')}`;

/** Published lists, so that anybody can preview them, of an owner as whom nobody can sign in. */
function plant(outer: Change, plan: TemplatePlan) {
  const other = templates(outer).first({});
  const user = other
    ? users(outer).get(workspaces(outer).get(other.workspaceId).created_by)
    : createPerson({ ...outer, user: null }, 'Voxnik Templates');
  return change(outer, { user, appType: defaultApp.type }, c => {
    const { id: workspaceId } = createWorkspace(c, { name: plan.name, description: plan.description });
    for (const planned of plan.lists) {
      const list = plantList(c, planned, {
        workspaceId,
        isPublic: true,
        backgroundId: fromCatalogue(c, plan.backgroundId)?.id,
        defaultViewModus: viewTypes.LIST,
      });
      const valuesOf = plantExtras(c, list, planned);
      for (const task of planned.tasks) plantTask(c, list.id, task, valuesOf(task.values));
    }
    return templates(c).insert({ id: plan.id, workspaceId });
  });
}

/** The templates' lists are made when the gallery is first opened. */
export function gallery(c: Change): { templates: Template[]; categoryDetails: TemplateCategory[] } {
  const all = templatePlans.map((plan): Template => {
    const { id, uuid, workspaceId } = templates(c).find(plan.id) ?? plant(c, plan);
    const [list, second] = liveLists(c, workspaceId);
    const picture = `${c.settings.publicUrl}/api/v1/files/${pictureId(plan.backgroundId)}`;
    return {
      id,
      uuid,
      name: plan.name,
      description: plan.description,
      imageSmall: `${picture}/convert?w=480&h=300`,
      imageLarge: `${picture}/convert?w=1280&h=800`,
      categoryUUIDReferences: [categoryUuid(plan.categoryId)],
      ...(second
        ? { workspaceToClone: { id: workspaceId } }
        : { listToClone: { id: list!.id, shortId: list!.shortId, name: list!.name } }),
    };
  });
  const categoryDetails = categoryPlans.map(category => {
    const uuid = categoryUuid(category.id);
    const members = all.filter(template => template.categoryUUIDReferences.includes(uuid));
    return { ...category, uuid, icon: [], listId: null, templateUUIDReferences: members.map(member => member.uuid) };
  });
  return { templates: all, categoryDetails };
}
