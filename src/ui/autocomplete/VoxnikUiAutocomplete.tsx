import { useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { FormattedText } from '@/platform/FormattedText';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { isComposing } from '@/shell/input/EventKeyCodes';
import { keepCurrentFocus } from '@/shell/input/pointerEvents';
import { useKeys } from '@/shell/input/useKeys';
import { classNames } from '../classNames';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { matchingSuggestions, menuPlacement, type Suggestion } from './suggestions';
import { textRange } from './textRange';
import type { Autocomplete } from './useAutocomplete';
import './VoxnikUiAutocomplete.css';

interface Props {
  autocomplete: Autocomplete;
  items: readonly Suggestion[];
  /** The menu's spoken name. */
  label: string;
}

/** On a phone or tablet the menu stands right above the on-screen keyboard, otherwise at the trigger. */
function place(menu: HTMLElement, field: HTMLElement, position: number) {
  if (voxnikIsOnMobile) {
    const { offsetTop = 0, height = innerHeight } = visualViewport ?? {};
    menu.style.bottom = `${Math.max(0, innerHeight - offsetTop - height)}px`;
    return;
  }
  const trigger = textRange(field, position + 1, position + 1).getBoundingClientRect();
  const { left, top } = menuPlacement(trigger, menu.getBoundingClientRect(), {
    width: innerWidth,
    height: innerHeight,
  });
  Object.assign(menu.style, { left: `${left}px`, top: `${top}px` });
}

/** Shows the suggestions for the word that is being typed. While there are none, the field itself handles every key. */
export function VoxnikUiAutocomplete(props: Props) {
  const { word } = props.autocomplete;
  const matches = word ? matchingSuggestions(props.items, word.query) : [];
  return word && matches.length > 0 ? <Menu {...props} {...word} items={matches} /> : null;
}

function Menu({ autocomplete, items, label, query, position }: Props & { query: string; position: number }) {
  const { select, close } = autocomplete;
  const field = autocomplete.field.current!;
  const menu = useRef<HTMLDivElement>(null);
  const id = useId();
  const [highlight, setHighlight] = useState({ query, index: 0 });
  const index = highlight.query === query ? Math.min(highlight.index, items.length - 1) : 0;

  function step(index: number) {
    setHighlight({ query, index });
    menu.current!.children[index]!.scrollIntoView({ block: 'nearest' });
  }
  const actions: Record<string, (() => void) | undefined> = {
    ArrowDown: () => step((index + 1) % items.length),
    ArrowUp: () => step(Math.max(index - 1, 0)),
    Enter: () => select(items[index]!),
    Tab: () => select(items[index]!),
    Escape: close,
  };
  useKeys({
    identifier: 'voxnik-ui-autocomplete',
    accepts: event => !isComposing(event) && !!actions[event.key],
    onKey(event) {
      event.preventDefault();
      actions[event.key]!();
    },
  });

  useLayoutEffect(() => {
    // As a popover the menu is not clipped by scroll panes, yet stays inside the dialog that holds its field.
    menu.current!.showPopover();
    field.setAttribute('aria-controls', id);
    const pane = field.closest('[voxnik-ui-scrollpane]') ?? field;
    const follow = () => place(menu.current!, field, position);
    // Typing scrolls the pane, and a phone's keyboard resizes the window. Neither may close the menu.
    const ends = voxnikIsOnMobile
      ? [listen(visualViewport ?? window, ['resize', 'scroll'], follow)]
      : [
          listen(window, 'resize', close),
          listen(pane, 'wheel', close, { passive: true }),
          listen(pane, 'scroll', follow),
        ];
    return () => {
      ends.forEach(end => end());
      for (const name of ['aria-controls', 'aria-activedescendant']) field.removeAttribute(name);
    };
  }, []);

  useLayoutEffect(() => {
    place(menu.current!, field, position);
    field.setAttribute('aria-activedescendant', `${id}-${index}`);
  });

  return (
    <div
      ref={menu}
      id={id}
      popover="manual"
      role="listbox"
      aria-label={label}
      class="voxnik-ui-autocomplete-container voxnik-ui-autocomplete-menu voxnik-raised voxnik-ui-plain"
      onMouseDown={keepCurrentFocus}
    >
      {items.map((item, at) => (
        <div
          key={item.key}
          id={`${id}-${at}`}
          role="option"
          aria-selected={at === index}
          onMouseMove={() => at === index || setHighlight({ query, index: at })}
          onClick={event => {
            event.preventDefault();
            select(item);
          }}
        >
          <VoxnikUiListRow
            class={classNames(at === index && 'voxnik-ui-autocomplete-menu-row-selected')}
            title={<FormattedText text={item.key} searchWords={query} />}
          />
        </div>
      ))}
    </div>
  );
}
