/*
 * Lists the views of the open list in a dialog, the person's own before those of the team, for
 * switching, sorting and adding. The opener loads the views and hands them to `Body`, which passes
 * them to a controller. From then on, the rows are drawn from the controller's `views$`, and
 * clicks, drops and new views go back to it. What can be done depends on the person's rights in
 * the list.
 */
import { partition } from 'es-toolkit';
import { t } from '@/localization/t';
import type { List } from '@/shared/records/list';
import type { View } from '@/shared/records/view';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { createDialog, type DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { mayInList } from '@/ui/permissions/mayInList';
import { getIconClassNamesForViewType } from '@/ui/icons/getIconClassNamesForViewType';
import type { ViewModus } from '../viewTypes/getTranslatedAvailableViewModi';
import { createViewSwitch, type ViewSwitch } from './createViewSwitch';
import { ViewSettingsDialog } from './ViewSettingsDialog';
import { viewSettingsContainerKey } from './viewSettingsContainerKey';
import './viewSettings.css';

/**
 * Each name is both the id of a drag zone and the translation key of the group's header, so it
 * cannot be renamed in one place alone.
 */
type Kind = 'PRIVATE_VIEWS' | 'PUBLIC_VIEWS';
type Props = { c: ViewSwitch; list: List };

const ViewIcon = ({ type }: { type: number }) => (
  <Icon name={getIconClassNamesForViewType(type)} class="voxnik-colored-view-icon" />
);

function ViewGroup(props: Props & { kind: Kind; views: View[]; drag: DragGroup<View, Kind>; hasHeader: boolean }) {
  const { c, list, kind, views, drag, hasHeader } = props;
  // Without the right to reorder, only dragging is turned off. The rows can still be clicked to
  // switch views.
  const zone = useDragContainer(drag, { id: kind, items: views, disabled: !mayInList(list, 'reorderListViews') });
  // May be missing. Then no row is marked as current and there is no edit button.
  const shown = CollectionService().getView();
  // Only the shown view can be edited from here, because the settings dialog works on its model,
  // while the other rows have just the stored records.
  const editButton = shown && (
    <DialogToggle mode="dropdown" open={() => ViewSettingsDialog({ view: shown, list })}>
      {toggle => (
        <Button {...toggle} kind="link" size="small">
          {t('ACTIVITIES.EDIT')}
        </Button>
      )}
    </DialogToggle>
  );
  return (
    <VoxnikUiListSection header={hasHeader && t(kind)}>
      <div ref={zone.ref}>
        {zone.map(view => (
          <VoxnikUiListRow
            key={view.uuid}
            {...zone.item(view)}
            left={<ViewIcon type={view.type} />}
            title={view.name}
            current={view.uuid === shown?.uuid}
            right={view.uuid === shown?.uuid && editButton}
            onClick={() => c.switchTo(view)}
          />
        ))}
      </div>
    </VoxnikUiListSection>
  );
}

/**
 * Results in the chosen kind of view. Nothing is created here; the row that opens the dialog
 * passes the choice to the controller.
 */
const NewViewDialog = (choices: ViewModus[]) =>
  createDialog<ViewModus | null>({
    title: t('CHOOSE_VIEW_DROPDOWN.VIEW_OPTIONS.NEW_VIEW'),
    // The type serves as the key of a row, so it may occur only once among the choices.
    body: ({ dialog }) => (
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {choices.map(choice => (
              <VoxnikUiListRow
                key={choice.type}
                left={<ViewIcon type={choice.type} />}
                title={choice.defaultName}
                onClick={() => void dialog.submitWith(choice)}
              />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
    ),
  });

function NewViewRow({ c }: { c: ViewSwitch }) {
  // While a view is being created, the row is disabled and shows a spinner, so that a second one
  // cannot be started from it.
  const isCreating = c.isCreating$.getValue();
  // The choices are worked out on opening, not on drawing, so they fit the views that exist at
  // that moment. An empty result adds nothing.
  return (
    <DialogToggle
      mode="dropdown"
      containerKey={viewSettingsContainerKey}
      disabled={isCreating}
      open={() => NewViewDialog(c.addable())}
      onResult={choice => choice && c.add(choice)}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          kind="action"
          icon="vx vx-add"
          title={t('CHOOSE_VIEW_DROPDOWN.VIEW_OPTIONS.NEW_VIEW')}
          subTitle={c.suggestions()}
          right={isCreating && <Spinner />}
        />
      )}
    </DialogToggle>
  );
}

function Body({ dialog, data: { list, views } }: DialogProps<void, { list: List; views: View[] }>) {
  const c = useController(createViewSwitch, { listId: list.id, views });
  dialog.setCloseHandler(({ reasonToClose, isSubmit, resolve, reject }) => {
    // The dialog stays open while a view is being created. Only when its button has disappeared with the page, it must
    // close, since nothing could close it later.
    if (c.isCreating$.getValue() && reasonToClose !== 'toggleButtonDestroyed') return;
    // The dialog ends only through one of these two calls. The early return above makes neither,
    // and that is what keeps it open.
    if (isSubmit) resolve();
    else reject();
  });
  const drag = useDragGroup<View, Kind>({
    name: 'voxnik-list-views-dnd',
    // Must be the same value as the `key` of the rows, by which they are told apart when their
    // order changes.
    keyOf: view => view.uuid,
    // A view can be dropped only within its own group. Dragging changes the order, never whether a
    // view is public, and `onDrop` is not told about groups.
    accepts: ({ source, target }) => source === target,
    onDrop: ({ item, previous }) => c.reorder(item, previous),
  });
  // `partition` puts the matches first, so the team's views come out before the person's own,
  // although they are drawn after them.
  const [team, own] = partition(c.views$.getValue(), view => view.isPublic);
  // Headers are needed only to tell two groups apart. With three own views and none of the team
  // there is no header; with one of the team added, both groups get one.
  const group = { c, list, drag, hasHeader: team.length > 0 && own.length > 0 };

  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          {own.length > 0 && <ViewGroup {...group} kind="PRIVATE_VIEWS" views={own} />}
          {team.length > 0 && <ViewGroup {...group} kind="PUBLIC_VIEWS" views={team} />}
        </VoxnikUiList>
      </DialogContent>
      {mayInList(list, 'createListViews') && (
        <DialogFooter>
          <VoxnikUiList>
            <NewViewRow c={c} />
          </VoxnikUiList>
        </DialogFooter>
      )}
    </>
  );
}

/** The views of the open list. People can switch between them, change their order and add others. */
export function SwitchViewDialog(): DialogOpener {
  // A list must be open when this is called. It is read once, so the loaded views and the checks
  // of rights belong to the same list.
  const list = CollectionService().getList()!;
  return createDialog({
    title: t('CHOOSE_VIEW_DROPDOWN.VIEWS'),
    containerKey: viewSettingsContainerKey,
    dialogClassNames: ['voxnik-view-settings-dialog'],
    maxHeightInDropdownMode: null,
    // The result becomes the `data` of `Body`.
    load: async () => ({ list, views: await VoxnikStore().listViews({ listId: list.id }).load() }),
    body: Body,
  });
}
