import { useMemo } from 'preact/hooks';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { textTypes, type TextType } from '@/shared/constants/formats';
import { valueOf } from '@/shared/records/entry';
import { lazyComponent } from '@/shell/components/lazyComponent';
import { loader } from '@/shell/loader';
import { CellLine } from '../cells/CellLine';
import type { CellProps } from '../FieldType';

/** Longer texts are cut: no column is so wide, and a note may have a million characters. */
const LONGEST_LINE = 500;
const LONGEST_SOURCE = 10_000;

const loadConverter = loader(() => import('./convertRichText'));

function PlainCell({ text, list, listElement, listEntry, searchWords }: CellProps & { text: string }) {
  const line = text.slice(0, LONGEST_LINE);
  if (!listElement.isPrimary) return <CellLine text={line} searchWords={searchWords} />;
  const { displayString, isDefault } = getDisplayStringContainer(line, listEntry.id, { list });
  const className = isDefault ? 'voxnik-displaystring-default' : 'voxnik-bold-text';
  return <CellLine class={className} text={displayString} searchWords={isDefault ? undefined : searchWords} />;
}

function RichAsPlain({ text, textType, ...props }: CellProps & { text: string; textType: TextType }) {
  const plain = useMemo(
    () => loadConverter.loaded!.convertRichText(text.slice(0, LONGEST_SOURCE), textType, textTypes.PLAIN, false).trim(),
    [text, textType],
  );
  return <PlainCell {...props} text={plain} />;
}

const RichCell = lazyComponent(loadConverter, () => RichAsPlain);

export function TextCell(props: CellProps) {
  const text = valueOf(props.listEntry, props.listElement, 'text') ?? '';
  const textType = valueOf(props.listEntry, props.listElement, 'textType');
  if (text && (textType === textTypes.HTML || textType === textTypes.MARKDOWN))
    return <RichCell {...props} {...{ text, textType }} />;
  return <PlainCell {...props} text={text} />;
}
