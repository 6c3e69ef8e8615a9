import { expect, onTestFinished, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { hasTodoTag } from '@/shared/todoTags';
import { globals } from '@/shell/globals';
import { VoxnikMobileService, VoxnikStore } from '@/shell/services';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createMobileFileService } from './createMobileFileService';
import { createMobileService } from './createMobileService';
import type { PhoneShell } from './PhoneShell';
import { deviceWithFiles } from './testing/deviceWithFiles';

/** Node has none. */
class FileReader extends EventTarget {
  result = '';
  async readAsDataURL(blob: Blob) {
    this.result = `data:;base64,${Buffer.from(await blob.arrayBuffer()).toString('base64')}`;
    this.dispatchEvent(new Event('loadend'));
  }
}

async function setUp(others: Partial<PhoneShell> = {}) {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const { serverUrl } = globals;
  onTestFinished(() => void (globals.serverUrl = serverUrl));
  globals.serverUrl = (await server.listen()).replace(/\/$/, '');

  const device = deviceWithFiles();
  let isOnline = true;
  const listeners: Record<string, () => void> = {};
  const on = (event: string, listener: () => void) => void (listeners[event] = listener);
  const shell = { platform: 'Android', on, ...device.components, ...others } as Partial<PhoneShell>;
  VoxnikStore.provide(
    () => ({ accessToken: () => ({ load: async () => ann.token }), isOnline: () => isOnline }) as never,
  );
  VoxnikMobileService.provide(() => createMobileService(shell));
  VoxnikMobileService();
  const service = createMobileFileService(shell);

  const elements = await ann.call('GET lists/:listAllId/elements', { params: { listAllId: ann.inbox.id } });
  const field = elements.find(element => hasTodoTag(element, 'files'))!;
  const uploadUrl = `/api/v1/lists/${ann.inbox.id}/elements/${field.id}/files`;
  device.put('content://7', 'text/plain', 'hello');
  const upload = (fileName: string, url = uploadUrl) =>
    service.uploadFile({ fileUri: 'content://7', fileName, mimeType: '', uploadUrl: url }).promise;
  const setOnline = (value: boolean) => void (isOnline = value);
  return { server, ann, device, service, upload, setOnline, pause: () => listeners.pause!() };
}

test('a file is fetched once, whatever its name stays in its folder, opens offline and leaves with its owner', async () => {
  const { service, device, upload, setOnline } = await setUp();
  const [file] = (await upload('notes.txt')).data;
  const hostile = { ...file!, fileName: '..' };
  const place = `file:///cache/files/${file!.uuid}`;
  await service.downloadFile(hostile).promise;
  await service.downloadFile({ ...file!, fileName: '../../Ümit.txt' }).promise;
  expect(device.held()).toEqual(['content://7', `${place}/_`, `${place}/__.._mit.txt`]);

  setOnline(false);
  await service.downloadFile(hostile).promise;
  expect(device.components.transfers.download).toHaveBeenCalledTimes(2);
  expect(device.openFile).toHaveBeenLastCalledWith(`${place}/_`, 'text/plain');

  await service.forgetFiles();
  expect(device.held()).toEqual(['content://7']);
  await expect(service.downloadFile(hostile).promise).rejects.toBe(VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE);
});

test('a download that is stopped, also by a sign-out, opens nothing; nor does one behind another app', async () => {
  const { service, device, upload, pause } = await setUp();
  const [file] = (await upload('notes.txt')).data;
  const stopped = service.downloadFile(file!);
  stopped.abort();
  const left = service.downloadFile(file!);
  await service.forgetFiles();
  await expect(stopped.promise).rejects.toThrow(expect.objectContaining({ name: 'AbortError' }));
  await expect(left.promise).rejects.toThrow(expect.objectContaining({ name: 'AbortError' }));
  expect(device.components.transfers.download).not.toHaveBeenCalled();

  pause();
  await expect(service.downloadFile(file!).promise).rejects.toThrow("Can't open file when app is paused");
  expect(device.openFile).not.toHaveBeenCalled();
});

test('a refused upload fails with the server’s error record', async () => {
  const { ann, upload } = await setUp();
  await expect(upload('a.txt', `/api/v1/lists/${ann.inbox.id}/elements/1/files`)).rejects.toMatchObject({
    status: expect.toSatisfy(status => status >= 400),
    data: { error: { code: expect.any(String) } },
  });
});

test('a picture that could not be fetched is tried again, and is fetched once', async () => {
  const { service, device, upload, setOnline } = await setUp({ platform: 'iOS' });
  const fileId = (await upload('notes.txt')).data[0]!.shortId;
  setOnline(false);
  await expect(service.getBackgroundFileSrc({ fileId })).rejects.toBe(VoxnikErrorCodes.NOT_AVAILABLE_OFFLINE);
  setOnline(true);
  const source = await service.getBackgroundFileSrc({ fileId });
  expect(await (await fetch(source)).text()).toBe('hello');
  expect(await service.getUserImageSrc({ imageLink: fileId })).toBe(source);
  expect(device.components.transfers.download).toHaveBeenCalledTimes(1);
});

test.each([
  ['Android', '/storage/a.jpg', 'pictures'],
  ['iOS', 'file:///storage/a.jpg', 'picturesAndVideos'],
] as const)('on %s the photo library answers with %s', async (platform, answer, media) => {
  const device = deviceWithFiles();
  device.put('file:///storage/a.jpg', 'image/jpeg', 'x');
  const getPicture = vi.fn(async () => answer);
  const service = createMobileFileService({ platform, ...device.components, camera: { getPicture } });
  expect(await service.openPhotoLibrary()).toMatchObject({ uri: 'file:///storage/a.jpg', type: 'image/jpeg' });
  expect(getPicture).toHaveBeenCalledWith({ source: 'photoLibrary', media });
});

test('a document is printed on an iPhone; Android saves and opens it, also over an earlier one', async () => {
  const printDocument = vi.fn(async () => null);
  const iPhone = await setUp({ platform: 'iOS', printDocument });
  const document = (text: string) => ({ blob: new Blob([text]), filename: 'list.txt' });
  vi.stubGlobal('FileReader', FileReader);
  onTestFinished(() => void vi.unstubAllGlobals());
  await iPhone.service.printBlob(document('tasks'));
  expect(printDocument).toHaveBeenCalledWith({ name: 'list.txt', content: btoa('tasks') });
  await expect(iPhone.service.printBlob(document(''))).rejects.toThrow('Can not print empty blob.');

  const { service, device } = await setUp({ printDocument });
  for (const text of ['tasks', 'more']) await service.printBlob(document(text));
  expect(await device.components.files.read('file:///documents/list.txt')).toBe(btoa('more'));
  expect(device.openFile).toHaveBeenCalledTimes(2);
});
