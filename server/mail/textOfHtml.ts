import { Refusal } from '../core/Refusal';

/** In characters: turning HTML into text holds everybody else up. */
export const LONGEST_HTML = 2_000_000;

/** What a text says that came as HTML, with the addresses of its links. */
export async function textOfHtml(html: string): Promise<string> {
  const { simpleParser } = await import('mailparser');
  const options = { keepCidLinks: true, skipTextToHtml: true, maxHtmlLengthToParse: LONGEST_HTML };
  const mail = await simpleParser(`Content-Type: text/html; charset=utf-8\r\n\r\n${html}`, options);
  if (mail.textConversionError) throw new Refusal('BAD_REQUEST', 'REFUSALS.TEXT_IS_TOO_COMPLICATED');
  return mail.text ?? '';
}
