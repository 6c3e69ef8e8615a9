import { unitWord } from '@/localization/durationWords';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { dependencyTypes } from '@/shared/constants/dependencyTypes';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { WordChoice } from '@/ui/dates/WordChoice';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { useDialogWork } from '@/ui/dialogs/useDialogWork';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { changeLinks } from '../references/changeLinks';
import { createDependencyEdit, type Dependency } from './createDependencyEdit';

interface LagProps {
  edit: ReturnType<typeof createDependencyEdit>;
  canEdit: boolean;
  onEnter(): void;
}

function LagSection({ edit, canEdit, onEnter }: LagProps) {
  const { lagType, number, unit } = edit.form$.getValue();
  const words = { lag: t('DEPENDENCIES.LAG'), lead: t('DEPENDENCIES.LEAD') };
  const heading = `${words.lag} / ${words.lead}`;
  const columns = [
    <WordChoice
      title={heading}
      options={(['lag', 'lead'] as const).map(id => ({ id, word: words[id] }))}
      value={lagType}
      onChange={lagType => edit.set({ lagType })}
    />,
    <VoxnikUiInput
      class="voxnik-field"
      inputMode="numeric"
      autocomplete="off"
      aria-label={words[lagType]}
      aria-invalid={!edit.isValid()}
      placeholder={t('CONTROLS.DATE.DURATION_PLACEHOLDER')}
      value={number}
      onChange={number => edit.set({ number })}
      onEnter={onEnter}
    />,
    <WordChoice
      title={t('REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER')}
      options={edit.units.map(id => ({ id, word: unitWord(id, Number(number)) }))}
      value={unit}
      onChange={unit => edit.set({ unit })}
    />,
  ];
  return (
    <VoxnikUiListSection header={heading} footer={t('DEPENDENCIES.LAG_LEAD_EXPLANATION')}>
      {canEdit ? (
        <VoxnikUiListRow columns={columns} />
      ) : (
        <VoxnikUiListRow title={words[lagType]} right={`${number} ${unitWord(unit, Number(number))}`} />
      )}
    </VoxnikUiListSection>
  );
}

function DependencySettings({ dialog, list, ...dependency }: Dependency & { dialog: DialogHandle; list?: List }) {
  const { sourceListEntry, targetListEntry, listElement } = dependency;
  const edit = useController(createDependencyEdit, dependency);
  const form = edit.form$.getValue();
  const canEdit = !!list && mayInList(list, 'updateListEntries');
  const saving = { label: t('BUTTONS.DONE'), canSubmit: edit.isValid, submit: edit.save };
  const work = useDialogWork(dialog, canEdit ? saving : undefined);
  if (!canEdit) dialog.setCloseHandler(({ reject }) => reject());
  const onEnter = () => void dialog.submit('submitShortcut');
  const titleOf = (entry: Entry) => getDisplayStringContainer(entry.displayString, entry.id, { list }).displayString;

  async function deleteDependency() {
    await changeLinks(sourceListEntry, listElement).remove(targetListEntry);
    await dialog.cancel();
  }

  const notes = (
    <VoxnikUiInput
      aria-label={t('DEPENDENCIES.NOTES')}
      placeholder={t('DEPENDENCIES.NOTES_PLACEHOLDER')}
      value={form.text}
      onChange={text => edit.set({ text })}
      onEnter={onEnter}
    />
  );
  return (
    <>
      {work.header}
      <DialogContent>
        <VoxnikUiList look="grouped">
          <VoxnikUiListSection>
            <VoxnikUiListRow
              icon="vx vx-gantt-dependency"
              multiline
              title={t('DEPENDENCIES.IS_DEPENDENT_ON', {
                entryA: titleOf(sourceListEntry),
                entryB: titleOf(targetListEntry),
              })}
            />
          </VoxnikUiListSection>
          <VoxnikUiListSection header={t('DEPENDENCIES.TYPE')}>
            {Object.values(dependencyTypes).map(
              ({ type, iconClassNames, titleTranslateId, explanationTranslateId }) => (
                <VoxnikUiListRow
                  key={type}
                  icon={iconClassNames}
                  title={t(titleTranslateId)}
                  subTitle={t(explanationTranslateId)}
                  multiline
                  checked={type === form.type}
                  onClick={canEdit ? () => edit.set({ type }) : undefined}
                />
              ),
            )}
          </VoxnikUiListSection>
          <LagSection {...{ edit, canEdit, onEnter }} />
          {(canEdit || form.text) && (
            <VoxnikUiListSection header={t('DEPENDENCIES.NOTES')}>
              {canEdit ? <VoxnikUiListRow title={notes} /> : <VoxnikUiListRow multiline title={form.text} />}
            </VoxnikUiListSection>
          )}
          {canEdit && (
            <VoxnikUiListSection>
              <VoxnikUiListRow {...work.deleteRow(deleteDependency)} title={t('BUTTONS.DELETE')} />
            </VoxnikUiListSection>
          )}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/**
 * Edits and saves type, lag and note of one dependency. If the dependency is deleted in the dialog, that rejects as
 * after a cancel.
 */
export const VoxnikDependencySettingsDialog = (dependency: Dependency) =>
  createDialog<void, List | undefined>({
    title: t('DEPENDENCIES.DEPENDENCY_DETAILS'),
    mode: 'modal',
    load: () =>
      WorkspacesAndListsLiveCache()
        .getList({ id: dependency.listElement.listId })
        .catch(() => undefined),
    body: ({ dialog, data }) => <DependencySettings dialog={dialog} list={data} {...dependency} />,
  });
