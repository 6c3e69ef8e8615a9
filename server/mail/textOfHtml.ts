import { Refusal } from '../core/Refusal';
import { type Mail, parseMail } from './parseMail';

/** The library writes headings in capital letters, which cannot be undone. */
const withoutHeadings = (html: string) => html.replaceAll(/<(\/?)h[1-6](?=[\s/>])/gi, '<$1p');

const parseHtml = (html: string) => parseMail(Buffer.from(`Content-Type: text/html; charset=utf-8\r\n\r\n${html}`));

/** What a text says that came as HTML, with the addresses of its links. */
export async function textOfHtml(html: string): Promise<string> {
  const mail = await parseHtml(withoutHeadings(html));
  if (mail.textConversionError) throw new Refusal('BAD_REQUEST', 'REFUSALS.TEXT_IS_TOO_COMPLICATED');
  return mail.text ?? '';
}

/**
 * The library leaves out HTML that stands beside attachments. HTML that is all of a mail, or stands beside plain text
 * that says something else, is in its text already, with headings in capital letters.
 */
export async function textOfMail({ text, html }: Mail): Promise<string | undefined> {
  if (!html) return text;
  if (!text) return textOfHtml(html);
  if (withoutHeadings(html) === html) return text;
  const inCapitals = (await parseHtml(html)).text?.trim();
  if (!inCapitals || !text.includes(inCapitals)) return text;
  const inItsLetters = (await textOfHtml(html)).trim();
  return text.replace(inCapitals, () => inItsLetters);
}
