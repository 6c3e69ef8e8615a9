import { describeError } from '@/localization/describeError';
import { t } from '@/localization/t';
import { imageUrl } from '@/platform/url/imageUrl';
import { backgroundStyles, backgroundTypes } from '@/shared/constants/backgrounds';
import type { ObservableValue } from '@/shell/ObservableValue';
import { ToastService, VoxnikConfirmService } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiColorPicker } from '@/ui/colors/VoxnikUiColorPicker';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { OfflineNotice } from '@/ui/dialogs/OfflineNotice';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { useVoxnikUiSrc } from '@/ui/files/useVoxnikUiSrc';
import { VoxnikUiFileUploadActionSheet } from '@/ui/files/VoxnikUiFileUploadActionSheet';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { ChoiceRow } from '@/ui/menus/ChoiceRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { catalogueTypes } from './catalogueTypes';
import {
  type BackgroundEdit,
  createBackgroundEdit,
  specialThemes,
  type StartOfEdit,
  taggedApps,
  tagInWords,
} from './createBackgroundEdit';

const { ADMIN_COLOR, ADMIN_THEMES } = backgroundTypes;

const DELETE = 'admin-delete-background';

function PictureRow({ name, picture$ }: { name: string; picture$: ObservableValue<string | null> }) {
  const fileId = picture$.getValue();
  const source = useVoxnikUiSrc(fileId && imageUrl({ fileId, height: 100 }));
  return (
    <VoxnikUiListRow
      title={fileId ? <img class="voxnik-admin__picture" src={source} alt={name} height={50} /> : 'None'}
      right={
        fileId ? (
          <Button kind="quiet" size="small" aria-label={`Remove ${name}`} onClick={() => picture$.setValue(null)}>
            Remove
          </Button>
        ) : (
          <VoxnikUiFileUploadActionSheet
            imageOnly
            onFilesUploaded={([file]) => file?.shortId && picture$.setValue(file.shortId)}
          >
            {toggle => (
              <Button kind="quiet" size="small" aria-label={`Upload ${name}`} {...toggle}>
                Upload
              </Button>
            )}
          </VoxnikUiFileUploadActionSheet>
        )
      }
    />
  );
}

function ThemeSection({ c }: { c: BackgroundEdit }) {
  if (c.type$.getValue() === ADMIN_THEMES)
    return (
      <VoxnikUiListSection>
        <ChoiceRow
          title="Background Theme"
          options={specialThemes}
          value={c.specialTheme$.getValue()}
          onChange={theme => c.specialTheme$.setValue(theme)}
        />
      </VoxnikUiListSection>
    );
  const flag = (title: string, model: ObservableValue<boolean>) => (
    <VoxnikUiListRow tag="label" title={title} right={<VoxnikUiSwitch model={model} />} />
  );
  return (
    <VoxnikUiListSection header="Background Theme">
      {flag('Dark Theme', c.isDark$)}
      {flag('Transparent Theme', c.isTransparent$)}
    </VoxnikUiListSection>
  );
}

function AppRow({ c, app }: { c: BackgroundEdit; app: (typeof taggedApps)[number] }) {
  const own = c.resourceTags$.getValue().filter(({ appType }) => appType === app.type);
  const options = Object.values(app.interfaces.backgrounds).map(tag => ({ tag, name: tagInWords(app, tag) }));
  const open = () =>
    VoxnikUiSelectDialog({
      title: t(app.translateId),
      options,
      key: 'tag',
      displayKey: 'name',
      nullable: true,
      initialOption: options.find(({ tag }) => tag === own[0]?.tag),
    });
  return (
    <DialogToggle mode="dropdown" open={open} onResult={option => c.setTag(app.type, option?.tag ?? null)}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          icon={app.iconClassNames}
          title={t(app.translateId)}
          right={own.map(({ tag }) => tagInWords(app, tag)).join(', ') || 'None'}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

async function work(failure: string, done: Promise<unknown>): Promise<boolean> {
  try {
    await done;
    return true;
  } catch (error) {
    ToastService().create({ type: 'error', title: failure, message: describeError(error), showOkayButton: true });
    return false;
  }
}

function Editor({ dialog, background }: { dialog: DialogHandle; background: StartOfEdit }) {
  const c = useController(createBackgroundEdit, background);
  const type = c.type$.getValue();
  const edited = c.edited$.getValue();
  const hasImage = c.fileId$.getValue() !== null;

  dialog.setCloseHandler(async ({ isCancel, reasonToClose, resolve, reject }) => {
    if (isCancel) return reasonToClose === 'clickOutside' || reject();
    if (reasonToClose === DELETE) return (await work('Deletion Failed!', c.delete())) && resolve();
    return edited && (await work(c.isNew ? 'Creation Failed!' : 'Update Failed!', c.save(edited))) && resolve();
  });

  const askAndDelete = () =>
    VoxnikConfirmService()
      .confirmDelete({
        title: 'Delete Background',
        text: "Are you sure you want to delete this background? This can't be undone!",
      })
      .then(() => dialog.submit(DELETE), reportDialogFailure);

  return (
    <>
      <DialogHeader
        submitButton={
          <Button kind="primary" disabled={!edited} onClick={() => void dialog.submit('submitButtonClicked')}>
            {c.isNew ? 'Create' : 'Save'}
          </Button>
        }
      />
      <DialogContent>
        <VoxnikUiList>
          <OfflineNotice />
          <VoxnikUiListSection>
            <ChoiceRow
              title="Background Type"
              options={catalogueTypes().map(each => ({ value: each.id, displayString: each.title }))}
              value={type}
              onChange={id => c.type$.setValue(id)}
            />
          </VoxnikUiListSection>
          <ThemeSection c={c} />
          <VoxnikUiListSection header="Background Color (Required)">
            <VoxnikUiListRow
              title={<VoxnikUiInput placeholder="Color Hex..." autocomplete="off" model={c.colorHex$} />}
              right={
                <VoxnikUiColorPicker
                  initialColor={c.colorHex$.getValue()}
                  onChange={({ colorHex }) => c.colorHex$.setValue(colorHex)}
                />
              }
            />
          </VoxnikUiListSection>
          {type !== ADMIN_COLOR && (
            <VoxnikUiListSection header={`Background Image (${type === ADMIN_THEMES ? 'Optional' : 'Required'})`}>
              <PictureRow name="Background Image" picture$={c.fileId$} />
              <ChoiceRow
                title="Style"
                disabled={!hasImage}
                options={[
                  { value: backgroundStyles.COVER as number, displayString: t('BACKGROUNDS.DISPLAY_TYPES.COVER') },
                  { value: backgroundStyles.TILE as number, displayString: t('BACKGROUNDS.DISPLAY_TYPES.TILE') },
                ]}
                value={c.style$.getValue()}
                onChange={style => c.style$.setValue(style)}
              />
            </VoxnikUiListSection>
          )}
          <VoxnikUiListSection header="Background Preview (Optional)">
            <PictureRow name="Background Preview" picture$={c.previewFileShortId$} />
          </VoxnikUiListSection>
          <VoxnikUiListSection header="App Visibility">
            {taggedApps.map(app => (
              <AppRow key={app.type} c={c} app={app} />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList look="plain">
          <VoxnikUiListSection>
            <VoxnikUiListRow kind="action" icon="vx vx-theme" title="Preview" disabled={!edited} onClick={c.preview} />
            {!c.isNew && (
              <VoxnikUiListRow
                kind="destructive-action"
                icon="vx vx-delete"
                title={t('BUTTONS.DELETE')}
                onClick={askAndDelete}
              />
            )}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}

/** Changes a background of the catalogue, or adds one. It saves and deletes itself, and resolves once that is done. */
export const AdminBackgroundEditDialog = (background: StartOfEdit) =>
  createDialog({
    title: 'Admin Background',
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <Editor dialog={dialog} background={background} />,
  });
