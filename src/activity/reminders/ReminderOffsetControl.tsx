import { useState } from 'preact/hooks';
import { findDurationUnit } from '@/localization/durationWords';
import { t } from '@/localization/t';
import { splitDurationString } from '@/shared/dates/durations';
import { DurationRow } from '@/ui/dates/DurationRow';
import { amountOf, durationOf, type TypedDuration } from '@/ui/dates/typedDuration';
import { WordChoice } from '@/ui/dates/WordChoice';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';

interface Props {
  /** Read once. */
  offset: string | null;
  /** Gets null while the number is missing. */
  onChange(offset: string | null): void;
  /** What else is wrong with the offset. */
  problem?: string;
  autofocus?: boolean;
}

type Phrase = TypedDuration & { direction: 'after' | 'before' };

function phraseOf(offset: string | null): Phrase {
  const [amount = 0, unit] = splitDurationString(offset);
  return {
    number: String(Math.abs(amount) || 1),
    unit: findDurationUnit(unit)?.value ?? 'day',
    direction: amount < 0 ? 'after' : 'before',
  };
}

/** Scrolls the error into view, which in a tall dialog would be below the edge. */
const reveal = (message: Element | null) => void message?.scrollIntoView({ block: 'nearest' });

/** How long before or after a date a reminder rings, as a section of a list. */
export function ReminderOffsetControl({ offset, onChange, problem, autofocus = true }: Props) {
  const [phrase, setPhrase] = useState(() => phraseOf(offset));
  function change(changes: Partial<Phrase>) {
    const next = { ...phrase, ...changes };
    setPhrase(next);
    onChange(durationOf(next, next.direction === 'after' ? -1 : 1));
  }

  const title = t('REMINDERS.OFFSET_CONTROL.REMIND_ME');
  const error = phrase.number !== '' && !amountOf(phrase) ? t('REMINDERS.OFFSET_CONTROL.MIN_NUMBER_ERROR') : problem;
  return (
    <VoxnikUiListSection
      header={title}
      footer={
        error && (
          <span class="voxnik-color-dangerzone" role="alert" ref={reveal}>
            {error}
          </span>
        )
      }
    >
      <DurationRow label={title} value={phrase} onChange={change} autofocus={autofocus}>
        <WordChoice
          title={title}
          options={[
            { id: 'after', word: t('REMINDERS.OFFSET_CONTROL.LATER') },
            { id: 'before', word: t('REMINDERS.OFFSET_CONTROL.IN_ADVANCE') },
          ]}
          value={phrase.direction}
          onChange={direction => change({ direction })}
        />
      </DurationRow>
    </VoxnikUiListSection>
  );
}
