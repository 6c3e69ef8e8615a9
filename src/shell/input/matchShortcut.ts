import { isKey } from './EventKeyCodes';
import { shortcutsByView, type ShortcutScopeName } from './shortcutsByView';
import { matchesVariant, type Heading, type ShortcutVariant, type Step } from './ShortcutVariant';

export type ShortcutActionType<Name extends ShortcutScopeName> = ReturnType<
  typeof shortcutsByView
>[Name]['shortcuts'][number]['action'];

export type ShortcutAction<Name extends ShortcutScopeName = ShortcutScopeName> = {
  type: ShortcutActionType<Name>;
} & ShortcutVariant<Name extends `mindmap${string}` ? Step | Heading : Step>;

const pressable =
  'button, a[href], summary, input[type=button], input[type=submit], input[type=checkbox], input[type=radio], [role=button], [role=link], [role=menuitem], [role=tab]';

/** A plain Enter or Space presses the button or link that has the focus. */
function pressesFocusedControl(event: KeyboardEvent): boolean {
  if (!isKey(event, 'Enter', 'Space') || event.ctrlKey || event.metaKey || event.altKey) return false;
  return (event.target as Partial<Element> | null)?.matches?.(pressable) ?? false;
}

/** What the key means in this scope, if anything. `takesPressOf` names focused controls that the key does not press. */
export function matchShortcut<Name extends ShortcutScopeName>(
  name: Name,
  event: KeyboardEvent,
  takesPressOf?: (control: Element) => boolean,
): ShortcutAction<Name> | undefined {
  if (event.isComposing) return;
  if (pressesFocusedControl(event) && !takesPressOf?.(event.target as Element)) return;
  for (const { action, variants } of shortcutsByView()[name].shortcuts) {
    const variant = variants.find(variant => matchesVariant(variant, event));
    if (variant) return { type: action, ...variant } as ShortcutAction<Name>;
  }
}
