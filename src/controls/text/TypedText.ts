import { textTypes, type TextType } from '@/shared/constants/formats';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry } from '@/shared/records/entry';

export interface TypedText {
  text: string;
  textType: TextType;
}

/** A text without a type is plain: nobody has said that its "<" begins markup. */
export function storedTextOf(entry: Entry, element: Pick<Element, 'uuid'>): TypedText {
  const type = valueOf(entry, element, 'textType');
  const textType = Object.values(textTypes).find(known => known === type) ?? textTypes.PLAIN;
  return { text: valueOf(entry, element, 'text') ?? '', textType };
}
