/*
 * Edits the view that is shown, directly on its model: the rows write the name and the sharing
 * into it at once, so everything that reads the model follows while the dialog is open. Nothing is
 * stored until the dialog closes. Its close handler then either takes the changes back, deletes
 * the view or saves it, and the controller carries that out. Which rows appear depends on the list
 * and on the person's rights in it.
 */
import { useLayoutEffect } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import { AuthenticationService, CollectionService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { mayInList } from '@/ui/permissions/mayInList';
import type { ViewModel } from '../viewModel/ViewModel';
import {
  createViewSettings,
  type FilterChoice,
  type ViewSettingsController,
  type ViewToSet,
} from './createViewSettings';
import { loadCardSettings } from './LateCardSettings';
import { viewSettingsContainerKey } from './viewSettingsContainerKey';
import './viewSettings.css';

/**
 * Passed to `dialog.submit` as the reason for closing. The close handler recognises it and deletes
 * the view instead of saving it.
 */
const DEPRECATE = 'voxnik-view-settings-dialog-deprecate-view';

/**
 * Each input goes straight into the model, which also updates the title of the dialog. It is
 * stored only when the dialog closes.
 */
function NameSection({ view }: { view: ViewModel }) {
  const label = t('VIEW_SETTINGS.VIEW_SETTINGS_DROPDOWN.VIEW_NAME');
  return (
    <VoxnikUiListSection header={label}>
      <VoxnikUiListRow
        tag="label"
        title={
          <VoxnikUiInput
            class="voxnik-field"
            aria-label={label}
            placeholder={t('CREATE_WORKSPACE_DIALOG.INPUT_PLACEHOLDER')}
            maxLength={textLimits.name}
            value={view.name}
            onChange={name => (view.name = name)}
          />
        }
      />
    </VoxnikUiListSection>
  );
}

function AttachedFilterRow({ c }: { c: ViewSettingsController }) {
  const title = t('CHOOSE_VIEW_DROPDOWN.VIEW_OPTIONS.ATTACHED_FILTER');
  const [attached, options] = [c.attachedFilter(), c.attachableFilters()];
  // With a filter attached, the row stays usable even if there is no other to choose, because the
  // dialog also allows choosing none and so detaching it.
  const disabled = !attached && options.length === 0;
  const open = () =>
    VoxnikUiSelectDialog<FilterChoice>({
      title,
      options,
      key: 'id',
      displayKey: 'name',
      initialOption: attached,
      nullable: true,
    });
  // `c.attachFilter` is handed over as a bare function, so it must work without `this`. In the
  // row, null reads as "no selection", while undefined leaves the place blank.
  return (
    <DialogToggle
      mode="dropdown"
      showHeader
      containerKey={viewSettingsContainerKey}
      {...{ open, disabled }}
      onResult={c.attachFilter}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          {...{ title, disabled }}
          icon="vx vx-filter"
          multiline
          right={<span class="voxnik-one-line-ellipsis">{attached === null ? t('NO_SELECTION') : attached?.name}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

function TeamRow({ view, list }: { view: ViewModel; list: List }) {
  // Both conditions must hold: somebody with the right who did not make the view sees the switch
  // but cannot use it, and neither can a maker without the right.
  const isMaker = view.userId === AuthenticationService().currentUser$.getValue()?.id;
  // For the server, sharing a view or making it private means adding or deleting a view of the team, and requires the
  // same right.
  const disabled = !isMaker || !mayInList(list, 'deprecateListViews');
  return (
    <VoxnikUiListRow
      tag="label"
      icon="vx vx-3members"
      title={t('PUBLIC_VIEW')}
      disabled={disabled}
      right={<VoxnikUiSwitch value={view.isPublic} disabled={disabled} onChange={isOn => (view.isPublic = isOn)} />}
    />
  );
}

/**
 * While deleting is not possible, the tooltip says why. The click handler checks `canDelete`
 * itself and does not rely on the row being disabled.
 */
function DeleteRow({ canDelete, onDelete }: { canDelete: boolean; onDelete(): void }) {
  return (
    <VoxnikUiListRow
      kind="destructive-action"
      icon="vx vx-delete"
      title={t('BUTTONS.DELETE')}
      disabled={!canDelete}
      tooltip={canDelete ? undefined : t('CHOOSE_VIEW_DROPDOWN.VIEW_OPTIONS.MIN_VIEWS_PER_LISTS')}
      onClick={() => canDelete && onDelete()}
    />
  );
}

function Body({ dialog, view, list }: ViewToSet & { dialog: DialogHandle<ViewModel> }) {
  const c = useController(createViewSettings, { view, list });
  // Reading the name while drawing makes this component follow it, so that typing in the name
  // field reaches the effect below.
  const { name } = view;
  // A layout effect runs before the browser paints, so the title and the field change together.
  useLayoutEffect(() => dialog.setTitle(name), [name]);

  dialog.setCloseHandler(async ({ reasonToClose, resolve, reject }) => {
    if (reasonToClose === 'cancelButtonClicked' || reasonToClose === 'escKeyPress') {
      // The changes are already in the model, so they must be undone before the dialog is left.
      c.discard();
      return reject();
    }
    // Somebody may have deleted the view. Then no save would ever succeed.
    await (reasonToClose === DEPRECATE ? c.deprecate() : c.save().catch(reportDialogFailure));
    // Also reached after a failed save, which has been reported by then. If `c.deprecate()`
    // rejects, this line is not reached.
    resolve(view);
  });

  // Without a list, only the settings that the collection supplies are left. Those are drawn
  // whatever the rights are. Deleting has a right of its own, so its row can appear without the
  // name field.
  const mayUpdate = list && mayInList(list, 'updateListViews');
  return (
    <DialogContent>
      <VoxnikUiList>
        {mayUpdate && <NameSection view={view} />}
        {CollectionService().getViewSettings()}
        {mayUpdate && (
          <VoxnikUiListSection>
            <AttachedFilterRow c={c} />
            <TeamRow {...{ view, list }} />
          </VoxnikUiListSection>
        )}
        {list && mayInList(list, 'deprecateListViews') && (
          <VoxnikUiListSection>
            <DeleteRow canDelete={c.canDelete()} onDelete={() => void dialog.submit(DEPRECATE)} />
          </VoxnikUiListSection>
        )}
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The settings of the view that is shown. Cancel and Esc take the changes back; every other way out saves them. */
export const ViewSettingsDialog = (toSet: ViewToSet): DialogOpener<ViewModel> =>
  createDialog<ViewModel, unknown>({
    title: toSet.view.name,
    isForm: true,
    containerKey: viewSettingsContainerKey,
    dialogClassNames: ['voxnik-view-settings-dialog'],
    maxHeightInDropdownMode: null,
    load: loadCardSettings,
    // The view and the list come from `toSet`, not from `load`. Loading only makes sure that the
    // code of the card settings is there, since `LateCardSettings` draws nothing without it.
    body: ({ dialog }) => <Body dialog={dialog} {...toSet} />,
  });
