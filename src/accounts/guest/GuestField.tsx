import type { ComponentChildren } from 'preact';
import { VoxnikUiInput, type VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';

interface GuestFieldProps extends VoxnikUiInputProps {
  name: string;
  label: string;
  error?: string;
  hint?: ComponentChildren;
}

/** A required field with a visible name. Phones neither capitalise nor correct it unless asked to. */
export function GuestField({ label, error, hint, name, id = `${name}_field`, ...input }: GuestFieldProps) {
  return (
    <div class="voxnik-guest-field">
      <label for={id}>{label}</label>
      <VoxnikUiInput
        id={id}
        name={name}
        class="voxnik-field"
        required
        autocapitalize="none"
        spellcheck={false}
        aria-invalid={!!error}
        aria-describedby={`${id}_error ${id}_hint`}
        {...input}
      />
      {error && (
        <small id={`${id}_error`} role="alert" class="voxnik-color-dangerzone">
          {error}
        </small>
      )}
      {hint && <small id={`${id}_hint`}>{hint}</small>}
    </div>
  );
}
