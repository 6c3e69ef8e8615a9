import type { Template } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { localStore } from '@/shell/device/storage';

const KEY = 'voxnik-template-chosen-while-logged-out';
const DAY = 24 * 3_600_000;

export interface KeptTemplate {
  timestamp: number;
  template: Template;
  /** That of the copy to be made. */
  uuid: string;
}

/** The template that a guest has chosen, until they have an account to copy it into. */
export const keptTemplate = {
  exists: () => localStore.getItem(KEY) !== null,
  keep: (template: Template) => keptTemplate.putBack({ timestamp: Date.now(), template, uuid: newUuid() }),
  putBack: (kept: KeptTemplate) => void localStore.setJson(KEY, kept),

  /** Removes it at once, so that neither a reload nor a second tab makes another copy. It is good for a day. */
  take(): KeptTemplate | undefined {
    const kept = localStore.getJson(KEY) as Partial<KeptTemplate> | null;
    localStore.removeItem(KEY);
    const source = kept?.template?.listToClone ?? kept?.template?.workspaceToClone;
    return Number.isInteger(source?.id) && Date.now() - kept!.timestamp! < DAY ? (kept as KeptTemplate) : undefined;
  },
};
