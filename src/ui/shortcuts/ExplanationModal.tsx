import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { FormattedText } from '@/platform/FormattedText';
import { track } from '@/shell/track';
import { createDialog, type DialogOpener } from '../dialogs/createDialog';
import { DialogContent } from '../dialogs/DialogContent';
import { VoxnikUiSearch } from '../fields/VoxnikUiSearch';
import { VoxnikUiList } from '../lists/VoxnikUiList';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '../lists/VoxnikUiListSection';
import { findShortcuts, wordsOf } from './findShortcuts';
import { offeredShortcuts } from './offeredShortcuts';
import './ExplanationModal.css';

function KeyCaps({ variants, words }: { variants: string[][]; words: string[] }) {
  return variants.map(caps => (
    <kbd key={caps.join()} class="voxnik-shortcuts__variant">
      {caps.map(cap => (
        <kbd key={cap}>
          <FormattedText text={cap} searchWords={words} />
        </kbd>
      ))}
    </kbd>
  ));
}

function Shortcuts() {
  const [query, setQuery] = useState('');
  const [closedSections, setClosedSections] = useState<string[]>([]);
  const sections = findShortcuts(offeredShortcuts(), query);
  const words = wordsOf(query);

  return (
    <>
      <VoxnikUiSearch
        placeholder={t('SHORTCUTS.EXPLANATION_MODAL.FILTER_PLACEHOLDER')}
        value={query}
        onChange={setQuery}
        resetOnEsc={query !== ''}
      />
      <DialogContent>
        <VoxnikUiList>
          <div role="status">
            {sections.length === 0 && <VoxnikUiListRow kind="information" title={t('SHORTCUTS.NO_SHORTCUTS_FOUND')} />}
          </div>
          {sections.map(({ key, title, shortcuts }) => (
            <VoxnikUiListSection
              key={key}
              header={title}
              isOpen={!closedSections.includes(key)}
              onToggle={isOpen =>
                setClosedSections(isOpen ? closedSections.filter(other => other !== key) : [...closedSections, key])
              }
            >
              {shortcuts.map(({ description, variants }, index) => (
                <VoxnikUiListRow
                  key={index}
                  title={<FormattedText text={description} searchWords={words} />}
                  right={<KeyCaps variants={variants} words={words} />}
                />
              ))}
            </VoxnikUiListSection>
          ))}
        </VoxnikUiList>
      </DialogContent>
    </>
  );
}

/** The shortcuts that work on this platform, with a search over descriptions and keys. */
export function ExplanationModal(): DialogOpener {
  track('openShortcuts');
  return createDialog({
    title: t('USER_NAVIGATION_DROPDOWN.HELP.SHORTCUTS'),
    isForm: false,
    onlyAcceptSubmitMultilineShortcut: true,
    dialogClassNames: ['voxnik-shortcuts', 'voxnik-ui-dialog--full-height'],
    body: Shortcuts,
  });
}
