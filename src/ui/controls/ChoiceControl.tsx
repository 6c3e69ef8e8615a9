import type { ComponentChildren } from 'preact';
import { classNames } from '../classNames';
import { useModel, type ModelProps } from '../useModel';
import './choices.css';

export interface ChoiceProps extends ModelProps<boolean> {
  /** The spoken name, where neither children nor a row with `tag="label"` give one. */
  label?: string;
  /** Only shows the value; clicks go to what lies behind it. */
  readonly?: boolean;
  disabled?: boolean;
  /** Neither on nor off: some of what the box stands for is chosen. */
  isMixed?: boolean;
  class?: string;
  children?: ComponentChildren;
}

interface ChoiceControlProps extends ChoiceProps {
  look: string;
  input: { type: 'checkbox'; role?: 'switch' } | { type: 'radio'; name?: string };
}

/** The browser's own input, in one of our looks. It shows the bound value, also when the owner refuses a change. */
export function ChoiceControl(props: ChoiceControlProps) {
  const { look, input, label, readonly, disabled, isMixed, children } = props;
  const [isOn, setOn] = useModel(props, false);
  const Box = (children ? 'label' : 'span') as 'span';
  return (
    <Box class={classNames('voxnik-ui-choice', look, readonly && 'voxnik-ui-choice--readonly', props.class)}>
      <input
        {...input}
        checked={isOn}
        indeterminate={isMixed}
        disabled={disabled}
        aria-label={label}
        aria-readonly={readonly}
        tabIndex={readonly ? -1 : undefined}
        onChange={event => {
          event.currentTarget.checked = isOn;
          if (!readonly) setOn(!isOn);
        }}
      />
      {children}
    </Box>
  );
}
