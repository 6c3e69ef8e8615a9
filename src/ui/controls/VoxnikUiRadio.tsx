import { ChoiceControl, type ChoiceProps } from './ChoiceControl';

/** Reports only that it was chosen; the owner turns the others of its `name` off. */
export function VoxnikUiRadio({ name, ...props }: ChoiceProps & { name?: string }) {
  return <ChoiceControl {...props} look="voxnik-radios" input={{ type: 'radio', name }} />;
}
