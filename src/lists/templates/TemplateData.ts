import type { Template, TemplateCategory, Workspace } from '@/shared/records/list';

/** What the gallery shows, loaded once for each visit. */
export interface TemplateData {
  templates: Template[];
  categories: TemplateCategory[];
  /** The folder from which the person came, and into which the copy goes. */
  currentWorkspace: Workspace | null;
}

/** In the order of the references; one without a record is skipped. */
export const referredTo = <Item extends { uuid: string }>(uuids: string[], items: Item[]) =>
  uuids.flatMap(uuid => items.find(item => item.uuid === uuid) ?? []);
