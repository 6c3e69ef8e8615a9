/*
 * Builds the dialog that adds a field to a list, or changes or converts a saved one. Opening it
 * loads the list's fields and the faces of the field types. The body then works on one controller
 * from `createElementSettings`: the sections read its observables and hand every edit back to it.
 * No edit of the field is saved until the close handler in `Settings` calls the controller's
 * `submit()`, and that handler also decides whether closing saves, discards or goes back to
 * editing. The actions at the end of the dialog work on the saved field directly, outside the
 * controller.
 */
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Text } from '@/localization/Text';
import { elementCategories } from '@/shared/constants/elementCategories';
import { reasonNotToConvert } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import {
  AuthenticationService,
  VoxnikConfirmService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogClosed, type CloseReason } from '@/ui/dialogs/DialogClosed';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { stayOpen, type DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiTextarea } from '@/ui/fields/VoxnikUiTextarea';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { mayInList } from '@/ui/permissions/mayInList';
import { facesOf, loadFacesOf } from '../fieldTypes';
import { BrolixUiAggregationSettings } from '../formulas/BrolixUiAggregationSettings';
import {
  createElementSettings,
  initialCategoryOf,
  type ElementSettings,
  type ElementSettingsParams,
} from './createElementSettings';
import { aggregationKey } from './elementTypes';
import { FieldActionSections } from './FieldActionSections';
import { InputRow } from './InputRow';
import { SwitchRow } from './SwitchRow';
import './fieldSettings.css';

/**
 * `canEdit` is worked out once in `Settings` for the current mode, so a section does not need to
 * know whether creating or updating is the right that counts.
 */
interface SectionProps {
  c: ElementSettings;
  list: List;
  canEdit: boolean;
}

/**
 * Shown to signed-in people until they dismiss it. Guests never see it. The local state hides the
 * hint at once, without waiting for the settings to be saved.
 */
function Onboarding() {
  const session = AuthenticationService();
  const [isClosed, setClosed] = useState(false);
  if (isClosed || session.isGuest() || session.getUserSettings().listElementSettingsInfoDismissed) return null;

  function dismiss() {
    setClosed(true);
    // If this fails, the failure is reported and the hint stays closed here, but the stored flag
    // is not set, so a later dialog can show it again.
    session.updateUserSettings({ listElementSettingsInfoDismissed: true }).catch(reportDialogFailure);
  }

  return (
    <VoxnikUiListSection onboarding>
      <VoxnikUiListRow
        align="top"
        title={t('ELEMENT_SETTINGS.ONBOARDING')}
        right={<Button size="small" icon="vx vx-close" label={t('BUTTONS.CLOSE')} onClick={dismiss} />}
      />
    </VoxnikUiListSection>
  );
}

/**
 * The description is offered only for a saved field. An emptied description is kept as null and
 * shown as '', so typing and then deleting text in a field whose description is null counts as no
 * change.
 */
function NameAndDescription({ c, canEdit }: SectionProps) {
  const { name, description } = c.copy$.getValue();
  // For a new field the name is a proposal, so its text is selected on focus and typing replaces
  // it.
  const isNew = !c.stored();
  return (
    <>
      <VoxnikUiListSection header={t('ELEMENT_SETTINGS.NAME')}>
        {canEdit ? (
          <InputRow
            aria-label={t('ELEMENT_SETTINGS.NAME')}
            aria-required
            placeholder={t('ELEMENT_SETTINGS.NAME_PLACEHOLDER')}
            maxLength={textLimits.name}
            autofocus={{ selectText: isNew }}
            value={name}
            onChange={name => c.change({ name })}
            error={c.lacksName$.getValue() && t('ELEMENT_SETTINGS.ERROR_MESSAGES.NAME_CANNOT_BE_EMPTY')}
          />
        ) : (
          <VoxnikUiListRow multiline title={name} />
        )}
      </VoxnikUiListSection>
      {!isNew && (
        <VoxnikUiListSection header={t('ELEMENT_SETTINGS.DESCRIPTION')}>
          {canEdit ? (
            <VoxnikUiListRow
              tag="label"
              title={
                <VoxnikUiTextarea
                  class="voxnik-element-settings__description"
                  aria-label={t('ELEMENT_SETTINGS.DESCRIPTION')}
                  placeholder={t('ELEMENT_SETTINGS.DESCRIPTION_PLACEHOLDER')}
                  rows={2}
                  maxLength={textLimits.text}
                  value={description ?? ''}
                  onChange={text => c.change({ description: text || null })}
                />
              }
            />
          ) : (
            <VoxnikUiListRow multiline title={description || t('MINDMAP_VIEW.VIEW_SETTINGS.NONE')} />
          )}
        </VoxnikUiListSection>
      )}
    </>
  );
}

/**
 * The type can be chosen only with the right to edit, with no reason against converting and with
 * at least one type on offer. Otherwise the same row is drawn without a toggle.
 */
function TypeSection({ c, list, canEdit }: SectionProps) {
  const type = c.type$.getValue();
  const stored = c.stored();
  // Judged by the stored field, not by the edited copy, so choosing another type does not alter
  // the answer. A new field has no stored version and therefore no reason, and people who cannot
  // edit are not shown one.
  const reason = canEdit && stored && reasonNotToConvert(list, stored);
  const row = { icon: type.iconClassNames, title: type.label, subTitle: type.explanation, multiline: true };
  // Closing the chooser without a choice gives no type, and the `chosen &&` below then leaves the
  // selection as it is.
  const chooser = () =>
    VoxnikUiSelectDialog({
      title: t('ELEMENT_SETTINGS.TYPE'),
      options: c.types,
      key: 'key',
      displayKey: 'label',
      initialOption: type,
      getSubTitleForOption: option => option.explanation,
      getIconClassNamesForOption: option => option.iconClassNames,
    });

  return (
    <VoxnikUiListSection header={t('ELEMENT_SETTINGS.TYPE')} footer={reason && t(reason)}>
      {canEdit && !reason && c.types.length > 0 ? (
        <DialogToggle mode="dropdown" open={chooser} onResult={chosen => chosen && c.selectType(chosen)}>
          {toggle => <VoxnikUiListRow {...toggle} {...row} class="voxnik-element-settings__type" disclosure />}
        </DialogToggle>
      ) : (
        <VoxnikUiListRow {...row} />
      )}
    </VoxnikUiListSection>
  );
}

/**
 * Shows the editor for the chosen type, preceded by a warning if saving would convert the field.
 * The fieldset is keyed by the type, so another type mounts a fresh editor instead of inheriting
 * the state of the last one. Read-only use is held in two places: the fieldset disables native
 * controls, and `onChange` ignores what any other control reports.
 */
function TypeSettings({ c, list, canEdit }: SectionProps) {
  const type = c.type$.getValue();
  const copy = c.copy$.getValue();
  // The aggregation editor is picked by the key of the type, every other one by the category of
  // the copy. Where a category has no `Settings` face, no editor is drawn.
  const Editor = type.key === aggregationKey ? BrolixUiAggregationSettings : facesOf(copy).Settings;
  const summary = { current: c.initialType.label, selected: type.label };
  return (
    <>
      {c.needsMigration() && (
        <VoxnikUiListSection
          header={
            <span>
              <Text id="ELEMENT_SETTINGS.MIGRATION_SUMMARY" values={summary} />
            </span>
          }
        >
          <VoxnikUiListRow kind="information" multiline title={t('ELEMENT_SETTINGS.MIGRATION_WARNING')} />
        </VoxnikUiListSection>
      )}
      {Editor && (
        <fieldset key={type.key} class="voxnik-element-settings__editor" disabled={!canEdit}>
          <Editor
            list={list}
            listElement={copy}
            listElements={c.fields$.getValue()}
            modus={c.stored() ? 'change' : 'add'}
            needsMigration={c.needsMigration()}
            onChange={changes => canEdit && c.changeSettings(changes)}
            onError={c.setEditorError}
          />
        </fieldset>
      )}
    </>
  );
}

/** Ways of closing the dialog that do not tell whether to save the changes. The person is asked. */
const undecidedReasons: CloseReason[] = ['clickOutside', 'backButtonClicked', 'replacedDetailsDialogs'];

/**
 * Ties the controller to the dialog: it works out the rights, installs the close handler and lays
 * out the sections.
 */
function Settings({
  dialog,
  ...params
}: ElementSettingsParams & { dialog: DialogHandle<Element>; elements: readonly Element[] }) {
  // Read anew, because the dialog can lead to the task add-on of the list, which may be removed there.
  const list = WorkspacesAndListsLiveCache().peekList({ id: params.list.id }) ?? params.list;
  const c = useController(createElementSettings, params);
  // Adding and changing need different rights. Without the right, the inputs are read-only, the
  // submit button is missing and the close handler does not save.
  const canEdit = mayInList(list, params.modus === 'add' ? 'createListElements' : 'updateListElements');
  const stored = c.stored();
  const section = { c, list, canEdit };

  // Set again on each render, so that it sees the current rights. It ends in `reject` to drop the
  // edits, in `resolve` with the saved field, or in neither, which leaves the person in the
  // dialog.
  dialog.setCloseHandler(async ({ reasonToClose, isCancel, resolve, reject }) => {
    // A new field counts as changed even if nobody touched it, so clicking outside it still asks
    // what to do.
    if (!canEdit || !c.isChanged()) return reject();
    // Tested before `isCancel`, so that these ways of closing ask first even if they also count as
    // cancelling.
    if (undecidedReasons.includes(reasonToClose)) {
      const answer = await VoxnikConfirmService().confirmUnsavedChanges();
      // Only 'discard' rejects. Any other answer except 'save' returns to editing.
      if (answer !== 'save') return answer === 'discard' && reject();
    } else if (isCancel) return reject();
    // Gives `stayOpen` if the name is blank or the type's editor has reported an error. The dialog
    // is then not resolved.
    const field = await c.submit();
    if (field !== stayOpen) resolve(field);
  });

  // Converting is tested first, because a field being converted is also a stored one and would
  // otherwise be labelled as a plain save.
  const submitText = c.needsMigration() ? 'ELEMENT_SETTINGS.CONVERT' : stored ? 'BUTTONS.SAVE' : 'BUTTONS.CREATE';
  // The offline notice belongs to creating and converting, not to an ordinary save. For the
  // primary field the public switch is shown as on and locked, whatever `visibleInPublicList`
  // holds.
  return (
    <DialogContent class="voxnik-element-settings">
      <DialogHeader
        submitButton={
          canEdit ? (
            <Button kind="primary" disabled={!c.canSubmit()} onClick={() => void dialog.submit('submitButtonClicked')}>
              {t(submitText)}
            </Button>
          ) : null
        }
      />
      <VoxnikUiList>
        {(!stored || c.needsMigration()) && <OfflineNotice />}
        {canEdit && <Onboarding />}
        <NameAndDescription {...section} />
        <TypeSection {...section} />
        <TypeSettings {...section} />
        {list.isPublic && mayInList(list, 'updateListElements') && (
          <VoxnikUiListSection header={t('PUBLIC_ACCESS')}>
            <SwitchRow
              title={t('PUBLICLY_VISIBLE')}
              value={stored?.isPrimary || c.copy$.getValue().visibleInPublicList}
              disabled={stored?.isPrimary}
              onChange={visibleInPublicList => c.change({ visibleInPublicList })}
            />
          </VoxnikUiListSection>
        )}
        {stored && <FieldActionSections list={list} field={stored} dialog={dialog} />}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Adds a field to a list, or changes or converts one. Resolves with the saved field. */
export const ElementSettingsDialog = (params: ElementSettingsParams) =>
  createDialog<Element, readonly Element[]>({
    title:
      params.modus === 'add'
        ? t('ELEMENT_SETTINGS.HEADING', { name: params.list.name }) // Some languages name the list.
        : t('ELEMENT_SETTINGS.PROPERTIES'),
    // Gives the dialog a save button even when it opens as a dropdown.
    isForm: true,
    onlyAcceptSubmitMultilineShortcut: true,
    dialogClassNames: ['voxnik-ui-dialog--full-height'],
    // Checks the category before loading anything. `createElementSettings` relies on this, as it
    // takes the result of `initialCategoryOf` to be present.
    async load() {
      if (!initialCategoryOf(params)) {
        console.warn("Couldn't find the initial elementcategory");
        throw new DialogClosed('noInitialCategory');
      }
      // Fields handed in by the caller are used as they are, without a request. The faces of all
      // categories that are not static are loaded, not just those of the current one, because the
      // person can switch types while the dialog is open and `TypeSettings` reads the faces
      // synchronously.
      const [elements] = await Promise.all([
        params.elements ?? VoxnikStore().elements({ listId: params.list.id }).load(),
        loadFacesOf(elementCategories.filter(each => !each.isStatic).map(({ id }) => ({ elementcategory: id }))),
      ]);
      return elements;
    },
    // `elements` comes after the spread, so the loaded fields take the place of a missing
    // `params.elements`.
    body: ({ dialog, data }) => <Settings {...params} dialog={dialog} elements={data} />,
  });
