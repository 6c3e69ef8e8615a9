import { useMemo } from 'preact/hooks';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { valueOf } from '@/shared/records/entry';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import type { CardValueProps } from '../FieldType';
import { CardText } from './CardText';

const LONGEST = 250;
/**
 * Longer texts are cut before they are converted: a note may have a million characters, and a screen shows dozens of
 * cards.
 */
const LONGEST_SOURCE = 10_000;

const shortened = (text: string) => (text.length > LONGEST ? `${text.slice(0, LONGEST - 3)}...` : text);

/** Large, so it is loaded only with the first card that needs it. */
const loadConverter = loader(() => import('../text/convertRichText'));

function RichAsPlain({ text, textType, ...props }: CardValueProps & { text: string; textType: TextType }) {
  const { convertRichText } = loadConverter.loaded!;
  const plain = useMemo(
    () => convertRichText(text.slice(0, LONGEST_SOURCE), textType, textTypes.PLAIN, false).trim(),
    [text, textType],
  );
  return <CardText {...props} text={shortened(plain)} />;
}

const RichCardValue = lazyComponent(loadConverter, () => RichAsPlain);

export function TextCardValue(props: CardValueProps) {
  const text = valueOf(props.listEntry, props.listElement, 'text')!;
  const textType = valueOf(props.listEntry, props.listElement, 'textType');
  if (textType === textTypes.HTML || textType === textTypes.MARKDOWN)
    return <RichCardValue {...props} {...{ text, textType }} />;
  return <CardText {...props} text={shortened(text)} />;
}
