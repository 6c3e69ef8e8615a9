/*
 * Draws the page of a data type, and the rows that show a structure here and in the route dialog.
 * `ValueRows` and `ObjectDefinition` call each other: fields are drawn as value rows, and a value
 * that is an object draws its fields one level deeper. A `ref` ends this descent, since it becomes
 * a row that opens the type on click. Types that refer to each other therefore cause no endless
 * rendering.
 */
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import type {
  ApiDocumentationDataStructure,
  ApiDocumentationField,
  ApiDocumentationType,
} from './data/ApiDocumentation';
import { findType } from './data/apiDocumentationData';
import { documentationDialog, openAbove } from './documentationDialog';
import { Example } from './kit/Example';
import { Phrase } from './kit/Prose';
import { TextSection } from './kit/TextSection';

export function ApiDocumentationTypeDialog({ typeId }: { typeId: string }) {
  // Takes a title, as `TypeRow` passes it, or an id. An unknown word gives undefined in place of a
  // dialog.
  const type = findType(typeId);
  return type && documentationDialog(type.title, () => <TypeSections type={type} />);
}

/** Opens a type above the page that the row stands in. */
export function TypeRow({ typeId, title = typeId, subTitle }: { typeId: string; title?: string; subTitle?: string }) {
  return (
    <VoxnikUiListRow
      kind="action"
      multiline
      title={title}
      subTitle={subTitle && <Phrase text={subTitle} />}
      disclosure
      aria-haspopup="dialog"
      onClick={() => openAbove(ApiDocumentationTypeDialog({ typeId }))}
    />
  );
}

/**
 * Puts a structure into words: a list of strings becomes `array[string]`, a list of such lists
 * `array[array[string]]`, and a choice of two values `desc | asc`.
 */
function wordFor(structure: ApiDocumentationDataStructure): string {
  if (structure.type === 'array') return structure.content ? `array[${wordFor(structure.content)}]` : 'array';
  if (structure.type === 'enum') return structure.content.map(({ value }) => value).join(' | ');
  // The content of an object is a list of fields, so its type serves as the word. For the
  // `builtin` and `ref` that are left, the content is the word itself.
  return structure.type === 'object' ? structure.type : structure.content;
}

interface ValueRowsProps {
  value: ApiDocumentationDataStructure;
  /** Makes the first row's title of the words for the value. */
  titled?(words: string): string;
  description?: string;
  /**
   * The depth of this row. Fields written out beneath it get one more.
   */
  level?: number;
}

/** A value, and right beneath it the fields of an object that is written out in it. Types are only named. */
export function ValueRows({ value, titled = words => words, description, level = 0 }: ValueRowsProps) {
  // Looks through one level of list, so that a list of a type opens that type and a list of
  // objects shows their fields. A list within a list stays a plain row. An array without content
  // gives undefined, hence the `?.` below.
  const item = value.type === 'array' ? value.content : value;
  // Made from `value`, not from `item`, so the title keeps the `array[…]` around the type.
  const title = titled(wordFor(value));
  if (item?.type === 'ref') return <TypeRow typeId={item.content} title={title} subTitle={description} />;
  return (
    <>
      <VoxnikUiListRow multiline title={title} subTitle={description && <Phrase text={description} />} />
      {item?.type === 'object' && <ObjectDefinition content={item.content} level={level + 1} />}
    </>
  );
}

export function ObjectDefinition({ content, level = 0 }: { content: ApiDocumentationField[]; level?: number }) {
  // No-break spaces, since HTML collapses ordinary ones. At level 2 a field `size` reads as two
  // spaces, the corner and `size (number)`; at level 0 nothing is put before it.
  const indent = level > 0 ? `${'\u00a0'.repeat(level)}┕ ` : '';
  return (
    <>
      {content.map(({ key, value, description }) => (
        <ValueRows
          key={key}
          value={value}
          titled={words => `${indent}${key} (${words})`}
          description={description}
          level={level}
        />
      ))}
    </>
  );
}

function Content({ type }: { type: ApiDocumentationType }) {
  switch (type.type) {
    // Without fields this gives false, which renders nothing, so no header stands above an empty
    // section.
    case 'object':
      return (
        type.content.length > 0 && (
          <VoxnikUiListSection header="Fields">
            <ObjectDefinition content={type.content} />
          </VoxnikUiListSection>
        )
      );
    case 'enum':
      return (
        <VoxnikUiListSection header="Enum">
          {type.content.map(({ value, description }) => (
            <VoxnikUiListRow
              key={value}
              multiline
              title={value}
              subTitle={description && <Phrase text={description} />}
            />
          ))}
        </VoxnikUiListSection>
      );
    // Left for `builtin`, `array` and `ref`, which get a single row with their words.
    default:
      return (
        <VoxnikUiListSection header="Type">
          <VoxnikUiListRow title={wordFor(type)} />
        </VoxnikUiListSection>
      );
  }
}

const TypeSections = ({ type }: { type: ApiDocumentationType }) => (
  <>
    <TextSection header="Description" text={type.description} />
    <Content type={type} />
    <Example of={type} />
  </>
);
