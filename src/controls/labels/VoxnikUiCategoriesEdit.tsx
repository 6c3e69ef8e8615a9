import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { textLimits } from '@/shared/text/textLimits';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ClearButton } from '@/ui/fields/ClearButton';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { mayInList } from '@/ui/permissions/mayInList';
import { offeredLabels, withNewLabel, withToggled, type LabelChoice } from './labelChoice';
import './LabelChip.css';
import './VoxnikUiCategoriesEdit.css';

const MOST_WITHOUT_SEARCH = 5;

interface Props {
  list: List;
  listElement: Element;
  choice: LabelChoice;
  onChange(choice: LabelChoice): void;
  /** Offers the search also for a few labels, and on every device gives it the focus. */
  beginsWithSearch?: boolean;
  /** Called for Enter in an input that does not use it itself. */
  onEnter?(): void;
}

/**
 * Lets the person choose, find and create labels. It reports the choice and saves nothing. It uses Enter and Esc only
 * while a new name is being typed.
 */
export function VoxnikUiCategoriesEdit({ list, listElement, choice, onChange, beginsWithSearch, onEnter }: Props) {
  const root = useRef<HTMLDivElement>(null);
  const search = useRef<HTMLInputElement>(null);
  const [query, setQuery] = useState('');
  const matches = (name: string) => name.toLowerCase().includes(query.toLowerCase());
  const labels = offeredLabels(choice, listElement);
  const found = labels.filter(label => matches(label.name));
  const setName = (newName: string) => onChange({ ...choice, newName });

  // Never a label: Enter, which often opened the editor, would choose it.
  useLayoutEffect(() => {
    if (beginsWithSearch || !voxnikIsOnMobile) (search.current ?? root.current)!.focus({ preventScroll: true });
  }, []);

  function create(newName: string) {
    if (!matches(newName)) setQuery('');
    onChange(withNewLabel({ ...choice, newName }, listElement));
  }

  const chips = found.map(({ uuid, name, colorHex }) => (
    <button
      key={uuid}
      type="button"
      class="voxnik-label-chip"
      style={{ '--label': colorHex }}
      aria-pressed={choice.chosen.includes(uuid)}
      onClick={() => onChange(withToggled(choice, listElement, uuid))}
    >
      <Icon name="vx vx-check-ios" />
      <span class="voxnik-one-line-ellipsis">{name}</span>
    </button>
  ));
  const noLabels = t(`CONTROLS.CATEGORIES.NO_CATEGORIES_${labels.length > 0 ? 'FOUND' : 'AVAILABLE'}`);

  return (
    <div ref={root} class="voxnik-categories-edit" tabIndex={-1}>
      {(beginsWithSearch || labels.length > MOST_WITHOUT_SEARCH) && (
        <VoxnikUiListRow
          tag="label"
          icon="vx vx-search"
          title={
            <VoxnikUiInput
              ref={search}
              placeholder={t('GLOBAL_SEARCH.SEARCH')}
              value={query}
              onChange={setQuery}
              onEnter={onEnter}
              onFocus={(_, event) => (event.target as HTMLInputElement).select()}
            />
          }
          right={query && <ClearButton onClick={() => setQuery('')} />}
        />
      )}
      {found.length > 0 ? (
        <div class="voxnik-categories-edit__labels">{chips}</div>
      ) : (
        <VoxnikUiListRow kind="information" title={noLabels} />
      )}
      {listElement.elementData.allowInlineCreation && mayInList(list, 'updateListEntries') && (
        <VoxnikUiListRow
          tag="label"
          icon="vx vx-add"
          title={
            <VoxnikUiInput
              placeholder={t('CONTROLS.CATEGORIES.NEW_CATEGORY_PLACEHOLDER')}
              maxLength={textLimits.name}
              value={choice.newName}
              onChange={setName}
              onEnter={onEnter}
              {...(choice.newName && { onEnter: create, onEsc: () => setName('') })}
            />
          }
        />
      )}
    </div>
  );
}
