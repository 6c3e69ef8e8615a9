import { ChoiceControl, type ChoiceProps } from './ChoiceControl';

export function VoxnikUiCheckbox(props: ChoiceProps) {
  return <ChoiceControl {...props} look="voxnik-checkboxes" input={{ type: 'checkbox' }} />;
}
