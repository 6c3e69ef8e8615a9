import { textTypes, type TextType } from '../constants/formats';
import type { Element } from '../records/element';
import { valueOf, type Entry } from '../records/entry';

export interface TypedText {
  text: string;
  textType: TextType;
}

type TextField = Pick<Element, 'uuid'> & Partial<Pick<Element, 'businessData'>>;

/** A stored text without a type is plain, whatever "<" it holds. An empty one has the type of the field's new texts. */
export function storedTextOf(entry: Entry, element: TextField): TypedText {
  const text = valueOf(entry, element, 'text') ?? '';
  const type = valueOf(entry, element, 'textType') ?? (text ? undefined : element.businessData?.textType);
  return { text, textType: Object.values(textTypes).find(known => known === type) ?? textTypes.PLAIN };
}
