const withCode = (text: string) =>
  text.split('`').map((part, index) => (index % 2 ? <code key={index}>{part}</code> : part));

/** The inside of a paragraph, where `…` makes code. */
export const Phrase = ({ text }: { text: string }) => <>{withCode(text)}</>;

/** Paragraphs, parted by empty lines. */
export const Prose = ({ text }: { text: string }) => (
  <>
    {text.split('\n\n').map((paragraph, index) => (
      <p key={index}>{withCode(paragraph)}</p>
    ))}
  </>
);
