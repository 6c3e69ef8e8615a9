/*
 * Draws an address field with its Search button, for the organization search as well as the
 * workspace transfer. The text lives in the caller's email$, and Enter and the button both call
 * onSearch.
 */
import type { ObservableValue } from '@/shell/ObservableValue';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';

interface Props {
  email$: ObservableValue<string>;
  isSearching: boolean;
  onSearch(): void;
}

/**
 * Focus selects the whole text, so typing replaces the former address.
 */
export const EmailSearch = ({ email$, isSearching, onSearch }: Props) => (
  <div class="voxnik-admin__block voxnik-admin__line">
    <VoxnikUiInput
      class="voxnik-field"
      inputMode="email"
      autocomplete="off"
      placeholder="Email..."
      // Disabled, it would lose the focus.
      readOnly={isSearching}
      model={email$}
      onFocus={(_, { target }) => (target as HTMLInputElement).select()}
      onEnter={onSearch}
    />
    <Button kind="primary" busy={isSearching} onClick={onSearch}>
      Search
    </Button>
  </div>
);
