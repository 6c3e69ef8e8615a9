import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { SelectOrCreateElementDialog } from '@/controls/settings/fieldDialogs';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { CalendarModeButtons } from './CalendarModeButtons';
import type { CalendarView } from './createCalendarView';
import { VoxnikCalendar } from './VoxnikCalendar';

export function CalendarViewSettingsRows({ controller }: { controller: CalendarView }) {
  const dateElement = controller.dateElement$.getValue();
  return (
    <>
      <VoxnikUiListSection>
        <DialogToggle
          mode="dropdown"
          showHeader
          containerKey={viewSettingsContainerKey}
          open={() =>
            SelectOrCreateElementDialog({
              list: controller.list$.getValue(),
              elements: controller.listElements$.getValue(),
              selectedElementUUID: dateElement.uuid,
              validElementcategories: [elementCategoryByName('Date')],
              dialogTitleTranslateId: 'CALENDAR_VIEW.VIEW_SETTINGS.CHOOSE_ELEMENT',
              createElementTranslateId: 'CALENDAR_VIEW.VIEW_SETTINGS.CREATE_ELEMENT',
            })
          }
          onResult={chosen => chosen && controller.setListElement(chosen)}
        >
          {toggle => (
            <VoxnikUiListRow
              {...toggle}
              icon="vx vx-calendar"
              title={t('CALENDAR_VIEW.VIEW_SETTINGS.DATE_ELEMENT')}
              right={dateElement.name}
              disclosure
            />
          )}
        </DialogToggle>
      </VoxnikUiListSection>
      <LateCardSettings view={controller.view} defaultSize={1} />
    </>
  );
}

export function VoxnikCalendarView({ controller }: { controller: CalendarView }) {
  const { calendar } = controller;
  const { mayAdd, AddEntryForDateDialog } = calendar.day;
  return (
    <>
      <Portal name="voxnik-navigation-bar:view-specific">
        <CalendarModeButtons mode={calendar.mode$.getValue()} onChange={controller.setViewMode} />
      </Portal>
      {voxnikIsOnMobile && mayAdd() && (
        <Portal name="voxnik-mobile-footer:right">
          <DialogToggle mode="modal" open={() => AddEntryForDateDialog(calendar.date$.getValue())}>
            {toggle => (
              <Button
                {...toggle}
                kind="link"
                icon="vx vx-add"
                label={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list: controller.list$.getValue() }) })}
              />
            )}
          </DialogToggle>
        </Portal>
      )}
      <VoxnikCalendar calendar={calendar} />
    </>
  );
}
