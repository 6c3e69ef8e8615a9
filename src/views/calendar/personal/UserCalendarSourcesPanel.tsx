import { useLayoutEffect } from 'preact/hooks';
import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { classNames } from '@/ui/classNames';
import { VoxnikUiColorSelectDialog } from '@/ui/colors/VoxnikUiColorSelectDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { DialogFooter } from '@/ui/dialogs/DialogFooter';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle, type DialogToggleProps } from '@/ui/dialogs/DialogToggle';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CalendarViewEntriesDialog } from '../CalendarViewEntriesDialog';
import { AddCalendarSourceDialog } from './AddCalendarSourceDialog';
import type { CalendarSources, ResolvedCalendarSource } from './createCalendarSources';
import './UserCalendarSourcesPanel.css';

type ToggleProps = DialogToggleProps<unknown>;

interface RowProps {
  dialog: DialogHandle;
  sources: CalendarSources;
  source: ResolvedCalendarSource;
}

/** What can be done with a source: buttons under the pointer, or in a swipe menu. */
function SourceActions({ sources, source, as: Action }: Omit<RowProps, 'dialog'> & { as: typeof SwipeButton }) {
  const { visible, color } = source;
  return (
    <>
      <DialogToggle
        open={() => VoxnikUiColorSelectDialog({ initialColor: color })}
        onResult={chosen => chosen && sources.change(source, { color: chosen.colorHex })}
      >
        {toggle => <Action {...toggle} icon="vx vx-theme" label={t('USER_CALENDAR_VIEW.SOURCES_PANEL.CHOOSE_COLOR')} />}
      </DialogToggle>
      <Action
        icon={visible ? 'vx vx-show' : 'vx vx-hide'}
        label={t(`USER_CALENDAR_VIEW.SOURCES_PANEL.${visible ? 'HIDE_CALENDAR' : 'SHOW_CALENDAR'}`)}
        onClick={() => sources.change(source, { visible: !visible })}
      />
      <Action
        icon="vx vx-close"
        label={t('USER_CALENDAR_VIEW.SOURCES_PANEL.REMOVE_CALENDAR')}
        kind="destructive-action"
        onClick={() => sources.remove(source)}
      />
    </>
  );
}

const RowButton: typeof SwipeButton = ({ kind: _, closeDelay: __, ...props }) => (
  <Button class="voxnik-calendar-view-source__button" {...props} />
);

function SourceRow({ dialog, sources, source }: RowProps) {
  const { list, listElements, dateElement, color, visible, workspace } = source;
  const openEntries = () =>
    CalendarViewEntriesDialog({
      list$: new ObservableValue(list),
      listElements$: new ObservableValue(listElements),
      dateElement$: new ObservableValue(dateElement),
    });
  return (
    <DialogToggle mode="dropdown" containerKey={dialog.containerKey} disabled={!visible} open={openEntries}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          class={classNames('voxnik-calendar-view-source', visible && 'voxnik-color-indicator')}
          style={{ '--hue': color }}
          disabled={!visible}
          tooltip={`${list.name} - ${dateElement.name}`}
          left={<VoxnikListIcon list={list} />}
          title={list.name}
          subTitle={WorkspacesAndListsLiveCache().titleOf(workspace)}
          right={!voxnikIsOnMobile && <SourceActions sources={sources} source={source} as={RowButton} />}
          rightOnHover
          rightAbsolute
          swipe={<VoxnikUiSwipeMenu right={<SourceActions sources={sources} source={source} as={SwipeButton} />} />}
        />
      )}
    </DialogToggle>
  );
}

export const AddCalendarToggle = ({ sources, children }: Pick<RowProps, 'sources'> & Pick<ToggleProps, 'children'>) => (
  <DialogToggle
    mode="dropdown"
    open={() => AddCalendarSourceDialog(sources)}
    onResult={({ list, dateElement }) => sources.add(list, dateElement)}
  >
    {children}
  </DialogToggle>
);

/** The lists on the calendar. Each leads to its entries, which can be dragged onto a day. */
export function UserCalendarSourcesPanel({ dialog, sources }: Omit<RowProps, 'source'>) {
  const title = sources.countText();
  useLayoutEffect(() => dialog.setTitle(title), [title]);
  return (
    <>
      <DialogContent>
        <VoxnikUiList>
          <VoxnikUiListSection>
            {sources.sources$.getValue()?.map(source => (
              <SourceRow key={source.list.id} dialog={dialog} sources={sources} source={source} />
            ))}
          </VoxnikUiListSection>
        </VoxnikUiList>
      </DialogContent>
      <DialogFooter>
        <VoxnikUiList>
          <AddCalendarToggle sources={sources}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                kind="action"
                icon="vx vx-add"
                title={t('USER_CALENDAR_VIEW.SOURCES_PANEL.ADD_CALENDAR')}
              />
            )}
          </AddCalendarToggle>
        </VoxnikUiList>
      </DialogFooter>
    </>
  );
}
