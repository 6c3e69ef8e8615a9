import { ChoiceControl, type ChoiceProps } from './ChoiceControl';

/** In a row with `tag="label"`, the whole row switches it and the row's title names it. */
export function VoxnikUiSwitch(props: ChoiceProps) {
  return <ChoiceControl {...props} look="voxnik-ui-switch" input={{ type: 'checkbox', role: 'switch' }} />;
}
