import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import type { RestClient } from '@/sdk/core/server/createRestClient';
import { eventBus } from '@/shared/eventBus';
import { ApiRestClient, ToastService } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { useTestServer } from '../../../server/testing/useTestServer';
import { createCsvPreview } from './createCsvPreview';

const csvString = 'Title;Price, net\nTea;3\nMilk;4';

/** A preview whose requests wait for `answer`. */
async function openPreview() {
  const server = await useTestServer();
  const ann = await server.register('Ann', { appType: 'base' });
  const { scope } = await provideTodosServices(server, ann);
  ToastService.provide(() => new Toasts());
  const waiting: ((outcome: 'works' | 'fails') => void)[] = [];
  ApiRestClient.provide(
    () =>
      (async (name: string, input: object) => {
        const outcome = await new Promise(resolve => waiting.push(resolve));
        if (outcome === 'fails') throw new Error('No answer');
        return ann.call(name as never, input as never);
      }) as unknown as RestClient,
  );
  const preview = createCsvPreview(scope, { workspace: ann.folder, csvString, previewName: 'Shop.csv' });
  const columns = () => preview.preview$.getValue()?.header.map(({ name }) => name);
  async function answer(outcome: 'works' | 'fails' = 'works') {
    await expect.poll(() => waiting.length).toBe(1);
    waiting.pop()!(outcome);
  }
  return { ann, scope, preview, columns, answer };
}

test('what is chosen while a preview is made is previewed before it can be imported', async () => {
  const { ann, preview, columns, answer } = await openPreview();
  expect(preview.canImport()).toBe(false);
  preview.selectDelimiter(',');
  preview.toggleHeader();
  await answer();
  expect(preview.canImport()).toBe(false);
  await answer();
  await expect.poll(preview.canImport).toBe(true);
  expect(columns()).toEqual(['Column 1', 'Column 2']);

  const making = preview.importCsv();
  await answer();
  const list = await making;
  expect(list).toMatchObject({ name: 'Shop', workspaceId: ann.folder.id });
  const fields = await ann.call('GET lists/:listAllId/elements', { params: { listAllId: list.id } });
  expect(fields.map(({ name }) => name)).toEqual(['Column 1', 'Column 2']);
});

test('after a failure, the choice is again that of the preview on show, and the placeholder goes', async () => {
  const { scope, preview, columns, answer } = await openPreview();
  await answer();
  await expect.poll(preview.canImport).toBe(true);
  expect(preview.choice$.getValue().delimiter).toBe(';');
  preview.selectDelimiter(',');
  await answer('fails');
  await expect.poll(preview.canImport).toBe(true);
  expect([preview.choice$.getValue().delimiter, columns()]).toEqual([';', ['Title', 'Price, net']]);

  const heard: string[] = [];
  for (const event of ['voxnik-list-added', 'voxnik-list-removed'] as const)
    scope.add(eventBus.on(event, ({ list }) => heard.push(`${event} ${list.name}`)));
  const making = preview.importCsv();
  await answer('fails');
  await expect(making).rejects.toThrow('No answer');
  expect(heard).toEqual(['voxnik-list-added Shop', 'voxnik-list-removed Shop']);
});
