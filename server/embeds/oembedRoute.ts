import { attempt, escape } from 'es-toolkit';
import { Refusal } from '../core/Refusal';
import { filledText } from '../core/shapes';
import { fetchGivenAddress } from '../http/fetchGivenAddress';
import { countUse } from '../http/rateLimit';
import { slowRoute } from '../http/route';
import { oembedAddressFor } from './oembedProviders';

const MOST_PER_MINUTE = 120;
const limits = { timeLimit: 5000, sizeLimit: 100_000 };

/** Of a photo, a provider gives the address in place of markup. */
function snippetOf(body: Buffer): string | undefined {
  const [, answer] = attempt(() => JSON.parse(body.toString()) as Record<string, unknown> | null);
  if (typeof answer?.html === 'string') return answer.html;
  if (answer?.type === 'photo' && typeof answer.url === 'string') return `<img src="${escape(answer.url)}" alt="">`;
}

/** The snippet is another site's markup, handed on as it is: the page shows it in a sandbox. */
export const oembedRoute = slowRoute('POST oembed', async c => {
  const address = oembedAddressFor(c.body({ url: filledText(2000) }).url);
  if (!address) throw new Refusal('BAD_REQUEST', 'REFUSALS.CANNOT_BE_EMBEDDED');
  if (countUse(c, `oembed ${c.user.id}`, MOST_PER_MINUTE).remaining < 0) throw new Refusal('API_LIMIT_EXCEEDED');
  const { status, body } = await fetchGivenAddress(c, address, { ...limits, headers: { 'user-agent': 'Voxnik' } });
  const html = status === 200 ? snippetOf(body) : undefined;
  if (!html) throw new Refusal('BAD_REQUEST', 'REFUSALS.CANNOT_BE_EMBEDDED');
  return { html };
});
