import type { ComponentChildren } from 'preact';
import { hasText, t } from '@/localization/t';
import { imageUrl } from '@/platform/url/imageUrl';
import type { Background } from '@/shared/records/list';
import { useKeysWhileFocused } from '@/shell/input/useKeys';
import { classNames } from '@/ui/classNames';
import { useVoxnikUiBackgroundSrc } from '@/ui/files/useVoxnikUiSrc';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { pictureStyles } from '../Look';
import './BackgroundTiles.css';

/** Twice the size of a tile, for sharp screens. */
const PREVIEW_SIZE = { width: 240, height: 160 };

function useBackgroundPreviewStyles({ colorHex, previewFileShortId, fileId, style }: Background) {
  const shownId = previewFileShortId ?? fileId;
  const source = shownId && imageUrl({ fileId: shownId, ...PREVIEW_SIZE });
  return {
    backgroundColor: colorHex ?? undefined,
    backgroundImage: useVoxnikUiBackgroundSrc(source, { cacheResult: true }),
    ...(previewFileShortId ? { backgroundSize: 'contain', backgroundPosition: 'center' } : pictureStyles(style)),
  };
}

/** The catalogue's own backgrounds have names in every language; other names stay as somebody wrote them. */
function nameOf({ description, colorHex }: Background) {
  const key = `BACKGROUNDS.NAMES.${description?.toUpperCase().replaceAll(' ', '_')}`;
  return hasText(key) ? t(key) : (description ?? colorHex);
}

interface BackgroundTileProps {
  background: Background;
  name?: string;
  /** Left out where the tile is no choice. */
  isChosen?: boolean;
  onChoose(backgroundId: number): void;
  /** Lies over the tile. */
  children?: ComponentChildren;
}

export function BackgroundTile({ background, name, isChosen, onChoose, children }: BackgroundTileProps) {
  const label = name ?? nameOf(background) ?? t('BACKGROUNDS.DIALOG.TITLE');
  return (
    <div class={classNames('background-box', isChosen && 'background-box-selected')}>
      <button
        type="button"
        class="background-box__body"
        style={useBackgroundPreviewStyles(background)}
        title={label}
        aria-label={label}
        aria-pressed={isChosen}
        onClick={() => onChoose(background.id)}
      >
        {isChosen && <Icon name="vx vx-check" class="background-box__mark" />}
      </button>
      {children}
    </div>
  );
}

const isArrow = (event: KeyboardEvent) => event.key.startsWith('Arrow');

function moveFocus(event: KeyboardEvent & { currentTarget: HTMLElement }) {
  const grid = event.currentTarget;
  const columns = getComputedStyle(grid).gridTemplateColumns.split(' ').length;
  const step = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns }[event.key];
  if (!step) return;
  event.preventDefault();
  const tiles = [...grid.children];
  const index = tiles.findIndex(tile => tile.contains(event.target as Node));
  tiles[index + step]?.querySelector('button')?.focus();
}

/** A section of tiles, among which the arrows move. */
export function BackgroundTiles({ header, children }: { header: string; children: ComponentChildren }) {
  const keys = useKeysWhileFocused({ accepts: isArrow });
  return (
    <VoxnikUiListSection header={header}>
      <div
        class="background-boxes"
        role="group"
        aria-label={header}
        onKeyDown={moveFocus}
        onFocusIn={keys.onFocus}
        onFocusOut={keys.onBlur}
      >
        {children}
      </div>
    </VoxnikUiListSection>
  );
}
