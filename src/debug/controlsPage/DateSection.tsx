import { useState } from 'preact/hooks';
import { DateEditDialog } from '@/controls/dates/DateEditDialog';
import type { DateEditResult } from '@/controls/dates/DateEditResult';
import { getDisplayString } from '@/controls/dates/getDisplayString';
import { BrolixUiDateTimePicker } from '@/ui/dates/BrolixUiDateTimePicker';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';

export function DateSection() {
  const [picked, setPicked] = useState(Date.now);
  const [edited, setEdited] = useState<DateEditResult>();
  return (
    <Section header="Dates">
      <BrolixUiDateTimePicker value={picked} onChange={setPicked} />
      <DialogToggle mode="dropdown" open={() => DateEditDialog({ title: 'Date', ...edited })} onResult={setEdited}>
        {toggle => (
          <Row
            {...toggle}
            icon="vx vx-calendar"
            title="Date dialog"
            subTitle={getDisplayString({ ...edited, startDate: edited?.date })}
            disclosure
          />
        )}
      </DialogToggle>
    </Section>
  );
}
