import styleSheet from 'font-awesome/css/font-awesome.css?raw';
import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogProps } from '@/ui/dialogs/DialogHandle';
import { VoxnikUiSearch } from '@/ui/fields/VoxnikUiSearch';
import { Icon } from '@/ui/icons/Icon';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import './ListIconSection.css';
import { loadIconNames } from './loadIconNames';

const PAGE = 100;

/** One for each glyph of the font, with all the names that it goes by. */
const glyphs = styleSheet.match(/(?:\.fa-[\w-]+:before,?\s*)+\{\s*content/g)!.map(rule => {
  const names = rule.match(/(?<=\.fa-)[\w-]+/g)!;
  const name = names.at(-1)!;
  return { name, className: `fa fa-${name}`, words: names.join(' ') };
});

async function loadIcons() {
  const nameOf = await loadIconNames();
  return glyphs.map(({ name, className, words }) => {
    const shown = nameOf(name);
    return { name: shown, className, words: `${shown.toLowerCase()} ${words}` };
  });
}

type Icons = Awaited<ReturnType<typeof loadIcons>>;

function IconSearch({ dialog, data: icons }: DialogProps<{ className: string } | null, Icons>) {
  const [{ query, count }, setSearch] = useState({ query: '', count: PAGE });
  const wanted = query.toLowerCase().split(/\s+/);
  const matches = icons.filter(({ words }) => wanted.every(word => words.includes(word)));
  return (
    <>
      <VoxnikUiSearch
        placeholder={t('LIST_SETTINGS_DIALOG.CUSTOM_ICON_DROPDOWN.SEARCH_PLACEHOLDER')}
        value={query}
        onChange={query => setSearch({ query, count: PAGE })}
        onFocusIn={({ currentTarget }) => currentTarget.select()}
      />
      <DialogContent padded class="voxnik-list-icon-search">
        {matches.length === 0 && (
          <ContentPlaceholder icon="vx vx-search" title={t('LIST_SETTINGS_DIALOG.CUSTOM_ICON_DROPDOWN.NO_RESULTS')} />
        )}
        <div class="voxnik-list-icon-tiles">
          {matches.slice(0, count).map(({ name, className }) => (
            <button
              key={className}
              type="button"
              title={name}
              aria-label={name}
              onClick={() => void dialog.submitWith({ className })}
            >
              <Icon name={className} />
            </button>
          ))}
        </div>
        {count < matches.length && (
          <Button kind="primary" onClick={() => setSearch({ query, count: count + PAGE })}>
            {t('LOAD_MORE')}
          </Button>
        )}
      </DialogContent>
    </>
  );
}

/** Resolves with the chosen glyph, or with null when it is left without one. */
export const ListIconSearchDialog = () =>
  createDialog({
    title: t('LIST_SETTINGS_DIALOG.CUSTOM_ICON_DROPDOWN.HEADING'),
    load: loadIcons,
    body: IconSearch,
  });
