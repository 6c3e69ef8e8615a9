import { Refusal } from '../core/Refusal';
import { parseMail } from './parseMail';

/** What a text says that came as HTML, with the addresses of its links. */
export async function textOfHtml(html: string): Promise<string> {
  const mail = await parseMail(Buffer.from(`Content-Type: text/html; charset=utf-8\r\n\r\n${html}`));
  if (mail.textConversionError) throw new Refusal('BAD_REQUEST', 'REFUSALS.TEXT_IS_TOO_COMPLICATED');
  return mail.text ?? '';
}
