import { Refusal } from '../core/Refusal';
import { parseMail } from './parseMail';

/** The library writes headings in capital letters, which cannot be undone. */
const withoutHeadings = (html: string) => html.replaceAll(/<(\/?)h[1-6](?=[\s/>])/gi, '<$1p');

/** What a text says that came as HTML, with the addresses of its links. */
export async function textOfHtml(html: string): Promise<string> {
  const source = `Content-Type: text/html; charset=utf-8\r\n\r\n${withoutHeadings(html)}`;
  const mail = await parseMail(Buffer.from(source));
  if (mail.textConversionError) throw new Refusal('BAD_REQUEST', 'REFUSALS.TEXT_IS_TOO_COMPLICATED');
  return mail.text ?? '';
}
