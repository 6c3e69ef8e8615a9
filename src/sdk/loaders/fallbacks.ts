import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';

type Source<Answer> = () => Answer | Promise<Answer>;

export function notFound(): never {
  throw VoxnikErrorCodes.NOT_FOUND;
}

/** Asks one source and, if it fails, the other, whose failure is then the caller's. */
export async function fromEither<Answer>(
  first: 'copy' | 'server',
  sources: Record<'copy' | 'server', Source<Answer>>,
): Promise<Answer> {
  try {
    return await sources[first]();
  } catch {
    return sources[first === 'copy' ? 'server' : 'copy']();
  }
}

/** A write shows in `data` at once; no answer waits until it is stored. */
export const storeInBackground = (write: Promise<unknown>): void => void write.catch(console.error);

/** How the server's answer to a read is taken in. */
export const asAnswer = { publish: 'known' } as const;
