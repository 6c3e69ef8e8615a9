import { useState } from 'preact/hooks';
import { followFields } from '@/lists/elements/followFields';
import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import { resourceTypes } from '@/shared/constants/resources';
import { getPossibleTaskElements, getTaskData } from '@/shared/entries/getTaskData';
import { taskTagsOf } from '@/shared/entries/taskTagsOf';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Element } from '@/shared/records/element';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { AddonSettingsFrame, settingsDialogOptions, wantsSaving } from '../settings/AddonSettingsFrame';
import { FieldChoiceRow } from '../settings/FieldChoiceRow';
import { taskFieldOf, taskLabelsOf, type TaskPart } from './taskLabelsOf';

const { type: appType, resourceTags } = apps.base;

const labelRows = [
  ['todo', 'vx vx-box-sub', 'LIST_ADD_ONS.TASKS.TODO_CATEGORY'],
  ['done', 'vx vx-box-sub-checked', 'LIST_ADD_ONS.TASKS.DONE_CATEGORY'],
] as const;

function Settings({ dialog, list, addon, loaded }: ListAddonInput & { dialog: DialogHandle; loaded: Element[] }) {
  const fields$ = useController(followFields, { listId: list.id, loaded });
  const [fieldUuid, setFieldUuid] = useState<string>();
  const [chosenLabels, setChosenLabels] = useState<Partial<Record<TaskPart, string>>>({});
  const [isSaving, setSaving] = useState(false);
  const listElements = fields$.getValue();
  const candidates = getPossibleTaskElements({ listElements });
  const field = candidates.find(({ uuid }) => uuid === fieldUuid) ?? taskFieldOf(candidates);
  const labels = field && taskLabelsOf(field, chosenLabels);

  dialog.setCloseHandler(async request => {
    if (!wantsSaving(request, list)) return request.reject();
    const held = getTaskData({ list, listElements, appType });
    const isHeld = held?.listElement === field && held?.todo === labels?.todo && held?.done === labels?.done;
    if (labels && !isHeld) {
      requireConnection();
      setSaving(true);
      await VoxnikStore()
        .addResourceTags(taskTagsOf(field, labels.todo, labels.done))
        .finally(() => setSaving(false));
    }
    request.resolve();
  });

  async function disable() {
    requireConnection();
    const tag = { resourceType: resourceTypes.LIST, tag: resourceTags.lists.tasks, listId: list.id };
    await VoxnikStore().removeResourceTags([tag]);
  }

  /** Choosing the label of the other part swaps the two. */
  function choose(part: TaskPart, uuid: string) {
    const other = part === 'todo' ? 'done' : 'todo';
    const left = labels![labels![other].uuid === uuid ? part : other];
    setChosenLabels({ [part]: uuid, [other]: left.uuid });
  }

  return (
    <AddonSettingsFrame
      addon={addon}
      list={list}
      dialog={dialog}
      isSaving={isSaving}
      cannotSave={!field}
      onRemove={disable}
    >
      <VoxnikUiListSection>
        <VoxnikUiListRow kind="information" multiline title={t('LIST_ADD_ONS.TASKS.SECTION_FOOTER')} />
      </VoxnikUiListSection>
      {labels ? (
        <VoxnikUiListSection header={t('LIST_ADD_ONS.TASKS.SECTION_HEADER')}>
          <FieldChoiceRow
            title={t('LIST_ADD_ONS.TASKS.CATEGORY_ELEMENT')}
            options={candidates}
            field={field}
            onChange={chosen => setFieldUuid(chosen?.uuid)}
          />
          {labelRows.map(([part, icon, title]) => (
            <ChoiceRow
              key={part}
              icon={icon}
              title={t(title)}
              options={liveLabels(field).map(({ uuid, name }) => ({ value: uuid, displayString: name }))}
              optionIcon={getIconClassNamesForListElement(field)}
              value={labels[part].uuid}
              onChange={uuid => choose(part, uuid)}
            />
          ))}
        </VoxnikUiListSection>
      ) : (
        <VoxnikUiListSection>
          <VoxnikUiListRow kind="error" multiline title={t('ERRORS.LIST_HAS_NO_TASK_ELEMENT.DESCRIPTION')} />
        </VoxnikUiListSection>
      )}
    </AddonSettingsFrame>
  );
}

/** Ties each entry's tick to two labels of a field. These are found by their tags, so the list's settings hold nothing. */
export const TasksSettingsDialog = ({ list, addon }: ListAddonInput) =>
  createDialog({
    ...settingsDialogOptions(addon),
    load: () => VoxnikStore().elements({ listId: list.id }).load(),
    body: ({ dialog, data }: { dialog: DialogHandle; data: Element[] }) => (
      <Settings dialog={dialog} list={list} addon={addon} loaded={data} />
    ),
  });
