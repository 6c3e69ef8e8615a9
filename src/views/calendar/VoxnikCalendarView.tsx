import { LateCardSettings } from '@/collection/viewSettings/LateCardSettings';
import { viewSettingsContainerKey } from '@/collection/viewSettings/viewSettingsContainerKey';
import { SelectOrCreateElementDialog } from '@/controls/settings/fieldDialogs';
import { t } from '@/localization/t';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { Portal } from '@/shell/components/Portal';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { AddDayEntryButton } from './AddDayEntryButton';
import { CalendarModeButtons } from './CalendarModeButtons';
import { CalendarViewEntriesDialog } from './CalendarViewEntriesDialog';
import type { CalendarView } from './createCalendarView';
import { entriesPanelModes } from './entriesPanelModes';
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

/** The button has the name of what the panel lists at the moment. */
function EntriesPanelButton({ controller }: { controller: CalendarView }) {
  const { dialogMode$ } = controller;
  const { text, icon } = entriesPanelModes[dialogMode$.getValue()];
  return (
    <DialogToggle
      mode="dropdown"
      dockableAs="calendarUndatedEntries"
      preferredDockMode="innerLeft"
      open={() => CalendarViewEntriesDialog(controller)}
    >
      {toggle => (
        <Button {...toggle} class="voxnik-textbutton" icon={icon} title={t(text)}>
          <span class="voxnik-button__label">{t(text)}</span>
        </Button>
      )}
    </DialogToggle>
  );
}

export function VoxnikCalendarView({ controller }: { controller: CalendarView }) {
  const { calendar } = controller;
  return (
    <>
      <Portal name="voxnik-navigation-bar:view-specific">
        <EntriesPanelButton controller={controller} />
        <CalendarModeButtons mode={calendar.mode$.getValue()} onChange={controller.setViewMode} />
      </Portal>
      <AddDayEntryButton calendar={calendar} />
      <VoxnikCalendar calendar={calendar} />
    </>
  );
}
