import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import { ApiRestClient, ToastService, VoxnikMobileFileService, VoxnikStore } from '@/shell/services';
import { mountWithDialogs } from '../dialogs/testing/mountWithDialogs';
import { fetchDisplayableUrl } from './fetchDisplayableUrl';
import { uploadFiles } from './uploadFiles';
import { VoxnikFileUploadDragAndDropOverlay } from './VoxnikFileUploadDragAndDropOverlay';
import { VoxnikUiFileUpload } from './VoxnikUiFileUpload';
import { VoxnikUiFileUploadActionSheet } from './VoxnikUiFileUploadActionSheet';
import { webAddressOf } from './webAddressOf';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

const place = { list: { id: 7 }, element: { id: 9 } };
const toastTexts = () =>
  ToastService()
    .getAll()
    .map(toast => [toast.content$.getValue().title, toast.content$.getValue().message].filter(Boolean).join(' | '));

/** A signed-in page whose uploads wait until the test answers them. */
async function signIn() {
  let token = 'first';
  const { voxnik, publish } = await scriptedFacade({ loaders: { ACCESS_TOKEN: { load: () => token } } });
  VoxnikStore.provide(() => voxnik);

  const uploads: Upload[] = [];
  class Upload extends EventTarget {
    readonly upload = new EventTarget();
    readonly headers: Record<string, string> = {};
    url = '';
    fileName = '';
    open = (_: string, url: string) => (this.url = url);
    setRequestHeader = (name: string, value: string) => (this.headers[name] = value);
    abort = vi.fn(() => this.answer(0, null));
    send(form: FormData) {
      this.fileName = (form.get('file') as File).name;
      uploads.push(this);
    }
    answer(status = 200, response: unknown = [{ fileName: this.fileName }]) {
      Object.assign(this, { status, response }).dispatchEvent(new Event('loadend'));
    }
  }
  vi.stubGlobal('XMLHttpRequest', Upload);
  const renewToken = () => publish('ACCESS_TOKEN', {}, { token: (token = 'second') });
  return { uploads, renewToken, awaitUploads: (count: number) => expect.poll(() => uploads.length).toBe(count) };
}

function transferOf(...names: string[]) {
  const transfer = new DataTransfer();
  for (const name of names)
    transfer.items.add(new File(['x'], name, { type: name.endsWith('.png') ? 'image/png' : '' }));
  return transfer;
}
const mayClose = () => window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
const drag = (type: string, target: Element, dataTransfer: DataTransfer) =>
  target.dispatchEvent(new DragEvent(type, { dataTransfer, bubbles: true, cancelable: true }));

test('dropped files are counted together, and go where they were dropped although one is refused', async () => {
  const { uploads, awaitUploads } = await signIn();
  const [outer, inner, later] = [vi.fn(), vi.fn(), vi.fn()];
  const zones = (onInner: () => void) => (
    <div>
      <VoxnikFileUploadDragAndDropOverlay getUploadUrl={() => '/outer'} onUploadComplete={outer} />
      <VoxnikUiFileUpload {...place} onFilesUploaded={onInner} />
    </div>
  );
  const { container, rerender } = await mountWithDialogs(zones(inner));
  const target = page.getByText('Select file').element();
  const files = transferOf('a.txt', 'b.txt', 'c.txt');
  drag('dragenter', target, files);
  await expect.poll(() => container.querySelectorAll('.file-over').length).toBe(1);
  drag('drop', target, files);
  await awaitUploads(3);
  expect(uploads[0]!.url).toBe(`${location.origin}/api/v1/lists/7/elements/9/files`);

  rerender(zones(later));
  uploads[2]!.answer();
  await expect.poll(toastTexts).toEqual(['Uploading 2/3...']);
  uploads[1]!.answer(400, { error: { code: 'X', description: 'Too large.' } });
  expect(mayClose()).toBe(false);
  uploads[0]!.answer();
  await expect.poll(() => inner.mock.calls).toEqual([[[{ fileName: 'a.txt' }, { fileName: 'c.txt' }]]]);
  expect(toastTexts()).toEqual(['2 upload complete', '1 upload failed | b.txt: Too large.']);
  expect(mayClose()).toBe(true);
  expect([...outer.mock.calls, ...later.mock.calls]).toEqual([]);
});

test('a paste passes the filter, goes only to our server, and its failure is told without the shared toast', async () => {
  const { uploads, awaitUploads } = await signIn();
  await mountWithDialogs(
    <VoxnikFileUploadDragAndDropOverlay
      imageOnly
      showInToast={false}
      getUploadUrl={() => 'https://elsewhere.example/files'}
      onUploadComplete={() => {}}
    />,
  );
  document.dispatchEvent(new ClipboardEvent('paste', { clipboardData: transferOf('notes.txt', 'me.png', 'plan.pdf') }));
  await awaitUploads(1);
  expect(new URL(uploads[0]!.url).origin).toBe(location.origin);
  uploads[0]!.answer(0, null);
  await expect
    .poll(toastTexts)
    .toEqual([
      'The filetype of "notes.txt, plan.pdf" is not supported in this context.',
      '1 upload failed | Something went wrong when uploading "me.png". Please try again.',
    ]);
});

test('cells copied from a spreadsheet are pasted into a field as text, without the picture of them', async () => {
  const { awaitUploads, uploads } = await signIn();
  await mountWithDialogs(
    <div>
      <input />
      <VoxnikFileUploadDragAndDropOverlay getUploadUrl={() => '/files'} onUploadComplete={() => {}} />
    </div>,
  );
  const paste = (clipboardData: DataTransfer) =>
    page
      .getByRole('textbox')
      .element()
      .dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true }));
  const cells = transferOf('cells.png');
  cells.setData('text/plain', 'Apples\t3');
  cells.setData('text/html', '<td>Apples<td>3');
  paste(cells);
  paste(transferOf('photo.png'));
  await awaitUploads(1);
  expect(uploads[0]!.fileName).toBe('photo.png');
});

test('a file chosen after the sheet has closed goes out with the token of that moment', async () => {
  const { uploads, awaitUploads, renewToken } = await signIn();
  const onFilesUploaded = vi.fn();
  await mountWithDialogs(
    <VoxnikUiFileUploadActionSheet onFilesUploaded={onFilesUploaded}>
      {toggle => <button {...toggle}>Add</button>}
    </VoxnikUiFileUploadActionSheet>,
  );
  const openChooser = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementationOnce(() => {});
  await page.getByRole('button').click();
  await page.getByRole('menuitem').click();
  await expect.element(page.getByRole('menu')).not.toBeInTheDocument();
  await renewToken();

  const input = openChooser.mock.contexts[0] as HTMLInputElement;
  Object.assign(input, { files: transferOf('me.png').files }).dispatchEvent(new Event('change'));
  await awaitUploads(1);
  expect(uploads[0]!.headers.authorization).toBe('Bearer second');
  uploads[0]!.answer();
  await expect.poll(() => onFilesUploaded.mock.calls).toEqual([[[{ fileName: 'me.png' }]]]);
});

test.each([
  [' https://example.org/a ', 'https://example.org/a'],
  ['example.org:8080/a', 'https://example.org:8080/a'],
  ['  ', undefined],
  ['notes', undefined],
  ['javascript:alert(document.cookie)', undefined],
  ['data:text/html,a.b', undefined],
])('the link "%s" is %s', (text, address) => expect(webAddressOf(text)).toBe(address));

test('a link that cannot be stored keeps its text; a configured cloud picker stores its choice', async () => {
  await signIn();
  const rest = vi.fn(async (_, { body }) => body.files).mockRejectedValueOnce(new Error('offline'));
  ApiRestClient.provide(() => rest as never);
  vi.stubEnv('VITE_DROPBOX_APP_KEY', 'key');
  const script = `window.Dropbox = { choose: o => o.success([{ link: 'https://a.example/b', name: 'b', bytes: 3 }]) }`;
  vi.stubEnv('VITE_DROPBOX_SCRIPT_URL', `data:text/javascript,${encodeURIComponent(script)}`);
  const stored: unknown[] = [];
  await mountWithDialogs(<VoxnikUiFileUpload {...place} onFilesUploaded={files => stored.push(...files)} />);
  await expect.element(page.getByText('Google Drive')).not.toBeInTheDocument();

  await page.getByRole('button', { name: 'Enter a link' }).click();
  await page.getByRole('textbox').fill('example.org');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('alert')).toHaveTextContent('Something went wrong');
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: 'Dropbox' }).click();
  await expect
    .poll(() => stored)
    .toEqual([
      { fileUrl: 'https://example.org', fileName: 'https://example.org', provider: 'link' },
      { fileUrl: 'https://a.example/b', fileName: 'b', size: 3, provider: 'dropbox' },
    ]);
});

test('pictures are fetched with the token from our server alone, twice at most, and no drawing gets our origin', async () => {
  await signIn();
  const answer = (type: string) => new Response('x', { headers: { 'content-type': type } });
  const fetch = vi.fn().mockRejectedValueOnce(new Error('lost'));
  fetch.mockResolvedValueOnce(answer('image/png')).mockResolvedValueOnce(answer('image/svg+xml'));
  vi.stubGlobal('fetch', fetch);
  const load = (src: string) => fetchDisplayableUrl(src, new AbortController().signal);

  expect(await load('/api/v1/files/1')).toMatch(/^blob:/);
  expect(await load('/api/v1/files/2')).toMatch(/^data:image\/svg/);
  expect(await load('//elsewhere.example/a.png')).toBe('//elsewhere.example/a.png');
  expect(fetch.mock.calls.map(([, { headers }]) => headers.authorization)).toEqual(Array(3).fill('Bearer first'));
});

// Last, since a service that was provided stays.
test('inside the phone shell, its choosers replace the browser’s', async () => {
  const uploadFile = vi.fn(({ fileName }) => ({
    promise: Promise.resolve({ data: [{ fileName }] }),
    onProgress() {},
  }));
  const openCamera = async () => ({ uri: 'file:///a', name: 'a.jpg', type: 'image/jpeg' });
  VoxnikMobileFileService.provide(() => ({ canUploadFile: () => true, openCamera, uploadFile }) as never);
  const onFilesUploaded = vi.fn();
  const { container } = await mountWithDialogs(
    <VoxnikUiFileUpload {...place} imageOnly onFilesUploaded={onFilesUploaded} />,
    'phone',
  );
  expect(container.textContent).toBe('Take photoPhoto Library');
  await page.getByText('Take photo').click();
  await expect.poll(() => onFilesUploaded.mock.calls).toEqual([[[{ fileName: 'a.jpg' }]]]);
});

test('an upload may be slow, but one that stops moving ends in words', async () => {
  const { uploads, awaitUploads } = await signIn();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const stored = uploadFiles([new File(['x'], 'a.txt')], '/files');
  await awaitUploads(1);
  for (const loaded of [1, 2, 3]) {
    vi.advanceTimersByTime(50_000);
    uploads[0]!.upload.dispatchEvent(new ProgressEvent('progress', { loaded, total: 9 }));
  }
  expect(uploads[0]!.abort).not.toHaveBeenCalled();

  vi.advanceTimersByTime(60_000);
  expect(await stored).toEqual([]);
  expect(uploads[0]!.abort).toHaveBeenCalled();
  expect(toastTexts()).toContain('1 upload failed | a.txt: The request took too long to complete. Please try again.');
});
