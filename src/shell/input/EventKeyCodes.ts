/** The names are also what the shortcut help shows on the keys. */
export const EventKeyCodes = {
  ESC: 27,
  Enter: 13,
  Tabulator: 9,
  Space: 32,
  Backspace: 8,
  Delete: 46,
  LeftArrow: 37,
  UpArrow: 38,
  RightArrow: 39,
  DownArrow: 40,
  PageUp: 33,
  PageDown: 34,
  End: 35,
  Home: 36,
  A: 65,
  F: 70,
  K: 75,
  M: 77,
  F1: 112,
  F2: 113,
  F3: 114,
  F4: 115,
  F5: 116,
  F6: 117,
  F7: 118,
  F8: 119,
  F9: 120,
  F10: 121,
  F11: 122,
  F12: 123,
} as const;

export type KeyName = keyof typeof EventKeyCodes;

export function keyCodeOf(event: { keyCode?: number; which?: number }): number {
  return event.keyCode || event.which || 0;
}

/**
 * Whether the key belongs to a word that is still being composed, as in Korean and Chinese. Safari ends the composition
 * before it reports the Enter that did so, and marks that only by the key code 229.
 */
export const isComposing = (event: Pick<KeyboardEvent, 'isComposing' | 'keyCode'>): boolean =>
  event.isComposing || event.keyCode === 229;

/** Whether the event is one of these keys, with whatever modifiers. */
export function isKey(event: { keyCode?: number; which?: number }, ...names: KeyName[]): boolean {
  return names.some(name => EventKeyCodes[name] === keyCodeOf(event));
}
