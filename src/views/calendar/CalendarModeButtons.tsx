/*
 * Draws a button for the week and one for the month, with icon and text from `calendarModes`. The
 * caller holds the mode and learns of a choice through `onChange`; a click on the button already
 * selected reports nothing.
 */
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { calendarModes, type CalendarMode } from './calendarModes';

interface Props {
  mode: CalendarMode;
  onChange(mode: CalendarMode): void;
}

/** Shown in the navigation bar. */
export const CalendarModeButtons = ({ mode, onChange }: Props) => (
  <>
    {(['week', 'month'] as const).map(each => {
      const { icon, text } = calendarModes[each];
      return (
        <Button
          key={each}
          class="voxnik-textbutton"
          icon={icon}
          title={t(text)}
          selected={each === mode}
          onClick={() => each !== mode && onChange(each)}
        >
          <span class="voxnik-button__label">{t(text)}</span>
        </Button>
      );
    })}
  </>
);
