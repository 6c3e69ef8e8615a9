import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { RouterService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { CreateListDialog } from './CreateListDialog';
import { openNewList } from './openNewList';

type OfWorkspace = { workspace: WorkspaceWithLists };

const look = { kind: 'action', multiline: true, disclosure: true } as const;

const Ways = ({ dialog: { containerKey }, workspace }: OfWorkspace & { dialog: DialogHandle }) => (
  <DialogContent>
    <VoxnikUiList>
      <VoxnikUiListSection footer={`${t('LIST_EXPLANATION')} ${t('ENTRIES_EXPLANATION')}`}>
        <DialogToggle
          isWizard
          containerKey={containerKey}
          open={() => CreateListDialog({ workspace })}
          onResult={openNewList}
        >
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              {...look}
              icon="vx vx-collection-two"
              title={t('WORKSPACES.NEW_LIST')}
              subTitle={t('CREATE_LIST_DIALOG.EMPTY_LIST')}
            />
          )}
        </DialogToggle>
        <MenuRow
          {...look}
          name="listImport"
          context={{ workspace }}
          toggle={{ containerKey }}
          subTitle={t('CREATE_LIST_DIALOG.IMPORT')}
        />
        <VoxnikUiListRow
          {...look}
          icon="vx vx-copy"
          title={t('USER_NAVIGATION_DROPDOWN.TEMPLATES')}
          subTitle={t('CREATE_LIST_DIALOG.TEMPLATES')}
          onClick={() => void RouterService().go('templates', { currentWorkspace: workspace }, { reload: true })}
        />
      </VoxnikUiListSection>
    </VoxnikUiList>
  </DialogContent>
);

/** An empty list, an import or a template. Each way opens what it has made by itself. */
export const ChooseHowToCreateListDialog = ({ workspace }: OfWorkspace) =>
  createDialog({
    title: t('CREATE_LIST_DIALOG.HEADING'),
    body: ({ dialog }) => <Ways dialog={dialog} workspace={workspace} />,
  });
