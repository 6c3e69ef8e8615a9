import { defaultApp } from '@/shared/constants/apps';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { Template, TemplateCategory } from '@/shared/records/list';
import { createPerson } from '../accounts/createAccount';
import { users } from '../accounts/users';
import { fromCatalogue } from '../backgrounds/backgrounds';
import { pictureId } from '../backgrounds/drawings';
import { type Change, change } from '../core/change';
import { spokenLanguage } from '../core/speech';
import { table } from '../core/table';
import { liveLists } from '../lists/placeList';
import { workspaces } from '../lists/tables';
import { createWorkspace } from '../lists/workspaceChanges';
import { plantExtras } from './plantExtras';
import { plantList, plantTask } from './plantList';
import { inWords } from './inWords';
import { categoryPlans, type TemplatePlan, templatePlans } from './templatePlans';
import { templateLanguages, templateWord } from './templateWords';

export const templates = table<{ id: number; uuid: string; workspaceId: number }>('templates');

const categoryUuid = (id: number) => `00000000-0000-4000-9000-${String(id).padStart(12, '0')}`;

/** Each language has lists of its own, under ids that start at another thousand. */
const storedId = (plan: TemplatePlan) => plan.id + 1000 * templateLanguages.indexOf(spokenLanguage());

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
    return templates(c).insert({ id: storedId(plan), workspaceId });
  });
}

/** In the caller's language. The templates' lists are made when the gallery is first opened in it. */
export function gallery(c: Change): { templates: Template[]; categoryDetails: TemplateCategory[] } {
  const say = (english: string) => templateWord(english, spokenLanguage());
  const all = templatePlans.map((english): Template => {
    const plan = inWords(english, say);
    const { uuid, workspaceId } = templates(c).find(storedId(plan)) ?? plant(c, plan);
    const [list, second] = liveLists(c, workspaceId);
    const picture = `${c.settings.publicUrl}/api/v1/files/${pictureId(plan.backgroundId)}`;
    return {
      id: plan.id,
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
    const words = { title: say(category.title), description: say(category.description) };
    return {
      ...category,
      ...words,
      uuid,
      icon: [],
      listId: null,
      templateUUIDReferences: members.map(member => member.uuid),
    };
  });
  return { templates: all, categoryDetails };
}
