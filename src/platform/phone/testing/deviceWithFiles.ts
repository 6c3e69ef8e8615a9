import { vi } from 'vitest';
import type { PhoneFileComponents, PhoneTransfer, PhoneUpload } from '../PhoneFiles';

interface Held {
  type: string;
  bytes: Buffer;
}

/** A phone's files, in memory. Its transfers really reach the server. */
export function deviceWithFiles() {
  const held = new Map<string, Held>();
  const openFile = vi.fn(async (_uri: string, _type: string) => null);

  function find(uri: string): Held {
    const file = held.get(uri);
    if (!file) throw new Error(`There is no ${uri}.`);
    return file;
  }

  const components = {
    files: {
      getFolders: async () => ({ cache: 'file:///cache', documents: 'file:///documents' }),
      async getFile(uri: string) {
        const { type, bytes } = find(uri);
        return { uri, name: uri.split('/').pop()!, type, size: bytes.length };
      },
      read: async (uri: string) => find(uri).bytes.toString('base64'),
      write: async (uri: string, content: string) =>
        void held.set(uri, { type: 'text/plain', bytes: Buffer.from(content, 'base64') }),
      async removeFolder(uri: string) {
        for (const each of held.keys()) if (each.startsWith(`${uri}/`)) held.delete(each);
      },
    },
    transfers: {
      download: vi.fn(async ({ url, headers, uri }: PhoneTransfer) => {
        const answer = await fetch(url, { headers });
        if (!answer.ok) throw new Error(`The server answered with the status ${answer.status}.`);
        const type = answer.headers.get('content-type')!.split(';')[0]!;
        held.set(new URL(uri).href, { type, bytes: Buffer.from(await answer.arrayBuffer()) });
      }),
      async upload({ url, headers, uri, fileName, mimeType }: PhoneUpload) {
        const body = new FormData();
        body.append('file', new File([new Uint8Array(find(uri).bytes)], fileName, { type: mimeType }));
        const answer = await fetch(url, { method: 'POST', headers, body });
        return { status: answer.status, headers: Object.fromEntries(answer.headers), body: await answer.text() };
      },
      abort: vi.fn((_id: string) => {}),
    },
    openFile,
  } satisfies Partial<PhoneFileComponents>;

  return {
    components,
    openFile,
    put: (uri: string, type: string, content: string | Buffer) =>
      void held.set(uri, { type, bytes: Buffer.from(content) }),
    /** The addresses of all files on it. */
    held: () => [...held.keys()],
  };
}
