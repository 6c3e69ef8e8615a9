import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import '@/accounts/landing/landingPages.css';
import { t } from '@/localization/t';
import { CreateListDialog } from '@/lists/listDialogs';
import { languages } from '@/shared/constants/languages';
import { defaultListIconClassNames } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import { getStaticPath } from '@/shell/dom/getStaticPath';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiAlert } from '@/ui/fields/VoxnikUiAlert';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { MSTeamsController, type TeamsConfiguration, type TeamsPage } from './MSTeamsController';
import './teamsScreens.css';

export { MSTeamsService } from './MSTeamsService';

interface BrandPageProps {
  heading: string;
  text: string;
  error: string | null;
  /** Without it there is nothing to do. */
  button?: { text: string; onClick(): Promise<unknown> };
}

function BrandPage({ heading, text, error, button }: BrandPageProps) {
  const [isBusy, setIsBusy] = useState(false);
  function onClick() {
    setIsBusy(true);
    void button!.onClick().finally(() => setIsBusy(false));
  }
  return (
    <div class="voxnik-landing-page">
      <section>
        <img src={getStaticPath('icon.svg')} alt="" width={72} height={72} />
        <h1>{heading}</h1>
        <p>{text}</p>
        <VoxnikUiAlert message={error} closable={false} />
      </section>
      {button && (
        <footer>
          <Button kind="primary" size="large" busy={isBusy} onClick={onClick}>
            {button.text}
          </Button>
        </footer>
      )}
    </div>
  );
}

const current = (value: ComponentChildren) => (
  <span class="voxnik-msteams-page__value" voxnik-ui-dialog-toggle-anchor="">
    {value ?? t('NO_SELECTION')}
  </span>
);

function ListRow({ c, title, dialogTitle = title }: { c: TeamsConfiguration; title: string; dialogTitle?: string }) {
  const workspaces = c.workspaces$.getValue();
  const selected = c.selectedList$.getValue();
  const { titleOf } = WorkspacesAndListsLiveCache();
  // Not by id: groups with numbers for keys would be sorted by them.
  const groupKeyOf = (workspaceId: number) => `workspace ${workspaceId}`;
  const chooseList = () =>
    VoxnikUiSelectDialog<List>({
      title: dialogTitle,
      key: 'id',
      displayKey: 'name',
      options: workspaces.flatMap(({ lists }) => lists),
      initialOption: selected,
      nullable: true,
      groupBy: list => groupKeyOf(workspaces.find(({ lists }) => lists.includes(list))!.id),
      getTitleForGroup: key => titleOf(workspaces.find(({ id }) => groupKeyOf(id) === key)!),
      getIconClassNamesForOption: list => `fa ${list.iconClassNames ?? defaultListIconClassNames}`,
    });
  return (
    <DialogToggle mode="dropdown" open={chooseList} onResult={c.selectList}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          multiline
          title={title}
          right={current(
            selected && (
              <>
                <VoxnikListIcon list={selected} /> {selected.name}
              </>
            ),
          )}
          disclosure
        />
      )}
    </DialogToggle>
  );
}

function TabConfiguration({ c }: { c: TeamsConfiguration }) {
  const selected = c.selectedList$.getValue();
  const isCreated = c.isListCreated$.getValue();
  const createList = () => CreateListDialog({ showWorkspaces: true, initialListName: c.newListName$.getValue() });
  return (
    <>
      <h1>{t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.HEADING')}</h1>
      {!selected && (
        <VoxnikUiListSection>
          <DialogToggle open={createList} onResult={c.takeCreatedList}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                kind="action"
                icon="vx vx-add"
                title={t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.CREATE_LIST')}
              />
            )}
          </DialogToggle>
        </VoxnikUiListSection>
      )}
      {isCreated && selected ? (
        <VoxnikUiListSection footer={t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.LIST_CREATED_FOOTER')}>
          <VoxnikUiListRow left={<VoxnikListIcon list={selected} />} title={selected.name} checked />
        </VoxnikUiListSection>
      ) : (
        <VoxnikUiListSection footer={selected && t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.LIST_SELECTED_FOOTER')}>
          <ListRow c={c} title={t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.CHOOSE_LIST')} />
        </VoxnikUiListSection>
      )}
    </>
  );
}

function ConnectorConfiguration({ c }: { c: TeamsConfiguration }) {
  if (c.belongsToOtherUser$.getValue())
    return (
      <VoxnikUiListSection>
        <VoxnikUiListRow
          kind="information"
          multiline
          title={t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.USER_MISMATCH')}
        />
      </VoxnikUiListSection>
    );

  const triggerType = c.triggerType$.getValue();
  const language = c.language$.getValue();
  const chooseTriggerType = () =>
    VoxnikUiSelectDialog({
      title: t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.TRIGGER_TYPE'),
      key: 'triggerType',
      displayKey: 'name',
      options: c.triggerTypeOptions,
      initialOption: triggerType,
      getSubTitleForOption: option => option.description,
    });
  const chooseLanguage = () =>
    VoxnikUiSelectDialog<{ key: string; name: string }>({
      title: t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.LOCALE'),
      key: 'key',
      displayKey: 'name',
      options: Object.values(languages),
      initialOption: language,
    });
  return (
    <>
      <h1>{t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.HEADING')}</h1>
      <VoxnikUiListSection>
        <ListRow
          c={c}
          title={t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.LIST_HEADING')}
          dialogTitle={t('INTEGRATIONS.MSTEAMS.TAB_CONFIG.COLLECTION')}
        />
        <DialogToggle
          mode="dropdown"
          open={chooseTriggerType}
          onResult={option => option && c.selectTriggerType(option)}
        >
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              multiline
              title={t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.TRIGGER_TYPE_HEADING')}
              right={current(triggerType?.name)}
              disclosure
            />
          )}
        </DialogToggle>
        <DialogToggle mode="dropdown" open={chooseLanguage} onResult={option => option && c.language$.setValue(option)}>
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              multiline
              title={t('INTEGRATIONS.MSTEAMS.CONNECTOR_CONFIG.LOCALE_HEADING')}
              right={current(language.name)}
              disclosure
            />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
    </>
  );
}

/** What Microsoft Teams shows of the app in its own windows, apart from the lists. */
export function TeamsScreen(props: TeamsPage) {
  const c = useController(MSTeamsController, props);
  const user = c.user$.getValue();
  const error = c.error$.getValue();
  if (c.isStarting$.getValue()) return <Spinner block />;

  if (props.page === 'botLogout')
    return (
      <BrandPage
        heading="Voxnik"
        text={
          user
            ? t('INTEGRATIONS.MSTEAMS.COMPOSE_EXTENSION.LOGGED_IN_AS', { user: user.displayname })
            : t('INTEGRATIONS.MSTEAMS.BOT.NOT_LOGGED_IN')
        }
        error={error}
        button={user ? { text: t('BUTTONS.LOGOUT'), onClick: c.logout } : undefined}
      />
    );
  if (!user)
    return (
      <BrandPage
        heading={t('INTEGRATIONS.MSTEAMS.LOGIN_PAGE.HEADING')}
        text={t('INTEGRATIONS.MSTEAMS.LOGIN_PAGE.EXPLAINATION')}
        error={error}
        button={{ text: t('BUTTONS.LOGIN'), onClick: c.authenticateUser }}
      />
    );
  return (
    <div class="voxnik-msteams-page">
      <VoxnikUiAlert message={error} closable={false} />
      {props.page !== 'loggedOutTab' && (
        <VoxnikUiList look="grouped">
          {props.page === 'connector' ? <ConnectorConfiguration c={c} /> : <TabConfiguration c={c} />}
        </VoxnikUiList>
      )}
    </div>
  );
}
