import { getIconClassNamesForListElement } from '@/ui/icons/fieldIcons';
import { t } from '@/localization/t';
import { liveLabels } from '@/shared/fields/liveLabels';
import { todoFieldDefinitions } from '@/shared/constants/listTemplates';
import { Button } from '@/ui/buttons/Button';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { fieldTypeIdOf, type Definition, type ListMatching } from './createListMatching';

interface ChoiceProps<Option> {
  icon: string;
  title: string;
  chosen: Option | undefined;
  open(): DialogOpener<Option | null>;
  onResult(option: Option | null): void;
}

function ChoiceRow<Option extends { name: string }>({ icon, title, chosen, open, onResult }: ChoiceProps<Option>) {
  const toggle = useDialogToggle({ mode: 'dropdown', preferredDropdownPositionX: 'left', open, onResult });
  const name = <span voxnik-ui-dialog-toggle-anchor>{chosen?.name ?? t('NO_SELECTION')}</span>;
  return <VoxnikUiListRow icon={icon} title={title} right={name} disclosure {...toggle.props} />;
}

function FieldRow({ matching, definition }: { matching: ListMatching; definition: Definition }) {
  const icon = getIconClassNamesForListElement({ elementcategory: fieldTypeIdOf(definition) });
  const title = t(definition.nameTranslateId);
  const options = matching.getSelectableElementsForDefinition(definition);
  const chosen = matching.elementFor(definition.tag);

  if (options.length === 0) {
    const create = (
      <Button
        kind="primary"
        size="small"
        label={`${t('BUTTONS.CREATE')}: ${title}`}
        busy={matching.creating$.getValue() === definition}
        onClick={() => matching.createListElementForDefinition(definition).catch(reportDialogFailure)}
      >
        {t('BUTTONS.CREATE')}
      </Button>
    );
    return <VoxnikUiListRow icon={icon} title={title} right={create} />;
  }

  const SelectElementForDefinitionDialog = () =>
    VoxnikUiSelectDialog({
      titleTranslateId: 'BULK_OPERATIONS.ELEMENT_SELECTION_HEADING',
      options,
      key: 'uuid',
      displayKey: 'name',
      getIconClassNamesForOption: () => icon,
      initialOption: chosen,
      nullable: true,
    });
  return (
    <ChoiceRow
      {...{ icon, title, chosen }}
      open={SelectElementForDefinitionDialog}
      onResult={field => matching.selectElementForDefinition(definition, field)}
    />
  );
}

const stageLabels = todoFieldDefinitions.flatMap(definition => ('labels' in definition ? [...definition.labels] : []));

export function MatchingSections({ matching }: { matching: ListMatching }) {
  const stage = matching.elementFor('stage');
  return (
    <>
      <VoxnikUiListSection header={t('UNIVERSE.ELEMENT_MATCHING')}>
        {todoFieldDefinitions.map(definition => (
          <FieldRow key={definition.tag} matching={matching} definition={definition} />
        ))}
      </VoxnikUiListSection>
      {stage && (
        <VoxnikUiListSection header={t('UNIVERSE.CATEGORY_MATCHING')}>
          {stageLabels.map(({ tag, nameTranslateId }) => (
            <ChoiceRow
              key={tag}
              icon={getIconClassNamesForListElement(stage)}
              title={t(nameTranslateId)}
              chosen={matching.labelFor(tag)}
              open={() =>
                VoxnikUiSelectDialog({
                  titleTranslateId: 'KANBAN_VIEW.CHANGE_POSITION_CONTROL.CATEGORY',
                  options: liveLabels(stage),
                  key: 'uuid',
                  displayKey: 'name',
                  initialOption: matching.labelFor(tag),
                  nullable: true,
                })
              }
              onResult={label => matching.selectLabel(tag, label)}
            />
          ))}
        </VoxnikUiListSection>
      )}
    </>
  );
}
