import type { ObservableValue } from '@/shell/ObservableValue';
import { SliderBar } from './SliderBar';
import type { SliderScale } from './sliderScale';

export interface VoxnikUiRangeProps extends Partial<SliderScale> {
  lower: ObservableValue<number>;
  upper: ObservableValue<number>;
  /** The spoken names of the lower and of the upper knob. */
  labels: [string, string];
  readonly?: boolean;
}

const knobOf = (model: ObservableValue<number>, label: string) => ({
  value: model.getValue(),
  set: (value: number) => model.setValue(value),
  label,
});

export function VoxnikUiRange(props: VoxnikUiRangeProps) {
  const { lower, upper, labels, minValue = 0, maxValue = 100, integer, readonly } = props;
  return (
    <SliderBar
      name="voxnik-ui-range"
      knobs={[knobOf(lower, labels[0]), knobOf(upper, labels[1])]}
      scale={{ minValue, maxValue, integer }}
      readonly={readonly}
    />
  );
}
