import { useModel, type ModelProps } from '../useModel';
import { SliderBar } from './SliderBar';
import type { SliderScale } from './sliderScale';

export interface VoxnikUiSliderProps extends ModelProps<number>, Partial<SliderScale> {
  label: string;
  readonly?: boolean;
}

export function VoxnikUiSlider(props: VoxnikUiSliderProps) {
  const { minValue = 0, maxValue = 1, integer, label, readonly } = props;
  const [value, set] = useModel(props, minValue);
  return (
    <SliderBar
      name="voxnik-ui-slider"
      knobs={[{ value, set, label }]}
      scale={{ minValue, maxValue, integer }}
      readonly={readonly}
    />
  );
}
