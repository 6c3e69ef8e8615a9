import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { Portal } from '@/shell/components/Portal';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { Calendar } from './createCalendar';

/** Where days have no button of their own, the chosen day's stands in the footer. */
export function AddEntryFooterButton({ calendar }: { calendar: Calendar }) {
  const { mayAdd, AddEntryForDateDialog } = calendar.day;
  if (!voxnikIsOnMobile || !mayAdd()) return null;
  return (
    <Portal name="voxnik-mobile-footer:right">
      <DialogToggle mode="modal" open={() => AddEntryForDateDialog(calendar.date$.getValue())}>
        {toggle => (
          <Button
            {...toggle}
            kind="link"
            icon="vx vx-add"
            label={t('LIST_ENTRIES.ADD_ENTRY', { entryName: entryNameOf({ list: calendar.onlyList() }) })}
          />
        )}
      </DialogToggle>
    </Portal>
  );
}
