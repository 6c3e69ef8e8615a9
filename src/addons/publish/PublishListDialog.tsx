import { useLiveList } from '@/lists/data/useLiveRecord';
import { joinWords } from '@/localization/joinWords';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { getListAddon } from '../getListAddon';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { AddonSettingsFrame, settingsDialogOptions } from '../settings/AddonSettingsFrame';
import { followPublicParts, type LoadedParts } from './followPublicParts';
import { PublishListPreviewDialog } from './PublishListPreviewDialog';
import { ListElementsPublicVisibilityDialog, ListViewsPublicVisibilityDialog } from './visibilityDialogs';

type Dialog = DialogHandle<List | void>;

const namesOf = (views: View[]) => joinWords(views.map(({ name }) => name));

function Settings({ dialog, list: initial, addon: { id }, loaded }: ListAddonInput & Props) {
  const list = useLiveList(dialog as DialogHandle, initial);
  const parts = useController(followPublicParts, { listId: list.id, loaded });
  const [teamViews, privateViews] = [parts.teamViews$.getValue(), parts.privateViews$.getValue()];
  const fields = parts.nonStaticListElements$.getValue();
  const { containerKey } = dialog;
  const hasTeamView = teamViews.length > 0;

  const openPreview = () =>
    void PublishListPreviewDialog({ list: { ...list, isPublic: true }, publicViews: teamViews })
      .open({ mode: 'modal' })
      .catch(reportDialogFailure);

  dialog.setCloseHandler(async ({ isSubmit, reasonToClose, resolve, reject }) => {
    if (!isSubmit || reasonToClose === 'backButtonClicked') return reject();
    if (list.isPublic) return resolve(list);
    if (!hasTeamView) return;
    await dispatchAndExplain(VoxnikStore().list(list).publish());
    resolve();
    openPreview();
  });

  return (
    <AddonSettingsFrame
      addon={getListAddon(list, id)}
      list={list}
      dialog={dialog}
      submitButton={
        <Button
          kind="primary"
          disabled={!list.isPublic && !(hasTeamView && mayInList(list, 'publishList'))}
          onClick={() => void dialog.submit()}
        >
          {t(list.isPublic ? 'BUTTONS.DONE' : 'BUTTONS.ENABLE')}
        </Button>
      }
      onRemove={() => dispatchAndExplain(VoxnikStore().list(list).unpublish())}
      removeSection={
        mayInList(list, 'unpublishList') && {
          header: t('LIST_SETTINGS_DIALOG.SECTIONS.ACTIONS'),
          footer: t('LIST_ADD_ONS.PUBLISH.UNPUBLISH_INFO'),
        }
      }
    >
      <VoxnikUiListSection footer={t('LIST_ADD_ONS.PUBLISH.PLEASE_NOTE')}>
        <VoxnikUiListRow kind="information" multiline title={t('LIST_ADD_ONS.PUBLISH.DETAILS')} />
      </VoxnikUiListSection>
      {list.isPublic && (
        <VoxnikUiListSection>
          <VoxnikUiListRow
            kind="action"
            icon="vx vx-shared"
            title={t('LIST_ADD_ONS.PUBLISH.PREVIEW_AND_SHARE')}
            disabled={!hasTeamView}
            onClick={() => hasTeamView && openPreview()}
          />
        </VoxnikUiListSection>
      )}
      <VoxnikUiListSection
        header={t('CHOOSE_VIEW_DROPDOWN.VIEWS')}
        footer={t('LIST_ADD_ONS.PUBLISH.VIEW_VISIBILITY_EXPLANATION')}
      >
        <VoxnikUiListRow
          multiline
          title={t('NUMBER_OF_PUBLIC_VIEWS', { count: teamViews.length })}
          subTitle={hasTeamView ? namesOf(teamViews) : t('LIST_ADD_ONS.PUBLISH.NO_PUBLIC_VIEWS_INFO')}
          subTitleKind={hasTeamView ? undefined : 'error'}
        />
        {privateViews.length > 0 && (
          <VoxnikUiListRow
            multiline
            title={t('NUMBER_OF_PRIVATE_VIEWS', { count: privateViews.length })}
            subTitle={namesOf(privateViews)}
            right={
              // The server asks for this right as well, since the view then belongs to the team.
              mayInList(list, 'deprecateListViews') && (
                <DialogToggle containerKey={containerKey} open={() => ListViewsPublicVisibilityDialog(parts)}>
                  {toggle => (
                    <Button {...toggle} size="small">
                      {t('ORGANIZATION_DETAILS.MANAGE')}
                    </Button>
                  )}
                </DialogToggle>
              )
            }
          />
        )}
      </VoxnikUiListSection>
      <VoxnikUiListSection header={t('QUOTAS.ELEMENTS')}>
        <DialogToggle containerKey={containerKey} open={() => ListElementsPublicVisibilityDialog({ list, ...parts })}>
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              title={t('PUBLIC_ELEMENT_VISIBILITY')}
              subTitle={`${fields.filter(field => field.visibleInPublicList).length}/${fields.length}`}
              disclosure
            />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
    </AddonSettingsFrame>
  );
}

interface Props {
  dialog: Dialog;
  loaded: LoadedParts;
}

/** Opens a list to the public, or closes it again; and chooses what the public sees. */
export const PublishListDialog = ({ list, addon }: ListAddonInput) =>
  createDialog<List | void, LoadedParts>({
    ...settingsDialogOptions(addon),
    async load() {
      const [fields, views] = await Promise.all([
        VoxnikStore().elements({ listId: list.id }).load(),
        VoxnikStore().listViews({ listId: list.id }).load(),
      ]);
      return { fields, views };
    },
    body: ({ dialog, data }) => <Settings dialog={dialog} list={list} addon={addon} loaded={data} />,
  });
