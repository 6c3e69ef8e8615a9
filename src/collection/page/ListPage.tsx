import { VoxnikListUsersDropdown } from '@/access/memberDialogs';
import { SubscriptionBadge } from '@/activity/subscriptions/SubscriptionBadge';
import { describeError } from '@/localization/describeError';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { isStarting$ } from '@/shell/timing/afterStart';
import { DynamicComponent } from '@/shell/components/DynamicComponent';
import { Portal } from '@/shell/components/Portal';
import { CollectionService, NavigationBarParameterService, UiVisibilityService } from '@/shell/services';
import { useController } from '@/shell/useController';
import type { ListScreenProps } from '@/start/screens';
import { Button } from '@/ui/buttons/Button';
import { LateSpinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { SelectionButton } from '../bulk/SelectionButton';
import type { ViewModel } from '../viewModel/ViewModel';
import { createListPage } from './createListPage';
import { ListName } from './ListName';
import { ShownView } from './ShownView';
import { VoxnikViewRequiredElements } from './VoxnikViewRequiredElements';
import './ListPage.css';

export interface ListHeaderProps {
  list: List;
  workspace?: WorkspaceWithLists;
  /** Undefined while the view is being loaded. */
  view?: ViewModel | null;
}

declare module '@/shell/appConfig' {
  interface ReplaceableComponents {
    /** Fills those places in the navigation bar that this page leaves free. */
    'voxnik-list-header': ListHeaderProps;
    /** Shown beside the list's name. */
    'voxnik-list-marks': { list: List };
  }
}

function Header({ list }: { list: List }) {
  const { workspace, view } = NavigationBarParameterService().getParams();
  return <DynamicComponent component="voxnik-list-header" attributes={{ list, workspace, view }} />;
}

const FollowMark = ({ list }: { list: List }) =>
  !voxnikIsOnMobilePhone && appConfig.get('supportsListSubscriptions') ? <SubscriptionBadge listId={list.id} /> : null;

const LoadingSign = () => (CollectionService().isCollectionLoading() ? <LateSpinner /> : null);

const hasReason = (error: unknown) => describeError(error) !== describeError(null);

export function ListPage(props: ListScreenProps) {
  const page = useController(createListPage, props);
  const { shown, unsupported, failure } = page.content$.getValue();
  const missing = shown?.missingFields$.getValue() ?? [];
  const list = page.list$.getValue();
  return (
    <>
      {!isStarting$.getValue() && (
        <>
          <Portal name="voxnik-navigation-bar:list-name">
            {UiVisibilityService().getUiVisibilityMap().listName && (
              <>
                <ListName list={list} />
                <DynamicComponent component="voxnik-list-marks" attributes={{ list }} general={FollowMark} />
              </>
            )}
          </Portal>
          <Portal name="voxnik-navigation-bar:entries-bulk-actions">
            <SelectionButton logic={page.selectedEntriesLogic} />
          </Portal>
          <Portal name="voxnik-navigation-bar:list-users">
            <VoxnikListUsersDropdown list={list} />
          </Portal>
          <Header list={list} />
        </>
      )}
      <div class="voxnik-list-page">
        <LoadingSign />
        {shown && missing.length === 0 && <ShownView module={shown.module} inputs={shown.inputs} />}
        {missing.length > 0 && <VoxnikViewRequiredElements list={list} missing={missing} />}
        {unsupported && (
          <div class="voxnik-list-page__notice voxnik-panel">
            <ContentPlaceholder icon="vx vx-warning" title={unsupported} />
          </div>
        )}
        {failure && (
          <div class="voxnik-list-page__notice voxnik-panel" role="alert">
            <ContentPlaceholder
              icon="vx vx-warning"
              title={t('LIST_ENTRIES.ERRORS.LOADING_FAILED', { entryNamePlural: entryNameOf({ list, plural: true }) })}
            >
              {hasReason(failure.error) && <p>{describeError(failure.error)}</p>}
              <Button kind="primary" onClick={page.retry}>
                {t('BUTTONS.RETRY')}
              </Button>
            </ContentPlaceholder>
          </div>
        )}
      </div>
    </>
  );
}
