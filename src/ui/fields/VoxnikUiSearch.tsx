import { t } from '@/localization/t';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { useMergedRef } from '../useMergedRef';
import { useModel } from '../useModel';
import { ClearButton } from './ClearButton';
import { VoxnikUiInput, type VoxnikUiInputProps } from './VoxnikUiInput';

/**
 * The search field above a list. It only edits the query; a list with `arrowNavigation` reacts to its arrow keys and
 * Enter.
 */
export function VoxnikUiSearch({ model, value, onChange, class: className, ref, ...inputProps }: VoxnikUiInputProps) {
  const [query, setQuery] = useModel({ model, value, onChange }, '');
  const input = useMergedRef(ref);
  const clear = () => {
    setQuery('');
    input.current?.focus();
  };
  return (
    <div class={classNames('voxnik-ui-search', className)}>
      <label class="voxnik-field">
        <Icon name="vx vx-search" />
        <VoxnikUiInput
          role="searchbox"
          placeholder={t('GLOBAL_SEARCH.SEARCH')}
          autocomplete="off"
          enterkeyhint="search"
          spellcheck={false}
          autofocus
          // Enter belongs to the list. With Ctrl, it would otherwise close the dialog around the field.
          onEnter={() => {}}
          {...inputProps}
          ref={input}
          value={query}
          onChange={setQuery}
        />
        {query !== '' && <ClearButton onClick={clear} />}
      </label>
    </div>
  );
}
