import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { valueKey } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { mount } from '@/testing/mount';
import { VoxnikTaskProgressBar } from './VoxnikTaskProgressBar';

const { list, elements, fields, todo, done } = makeTodoList();
const tasks = [[done], [todo], [done, todo]].map((labels, id) =>
  makeEntry(id + 1, { [valueKey(fields.stage, 'categories')]: labels.map(label => label.id) }),
);

test('the bar fills by the share of done tasks, and is absent without tasks or in a list that has no stages', async () => {
  await mount(
    <>
      <VoxnikTaskProgressBar list={list} listElements={elements} listEntries={tasks} />
      <VoxnikTaskProgressBar list={list} listElements={elements} listEntries={[]} />
      <VoxnikTaskProgressBar list={list} listElements={[fields.title]} listEntries={tasks} />
    </>,
  );
  const line = page.getByRole('progressbar').element();
  expect(line.parentElement!.textContent).toBe('1/333%');
  expect(line.firstElementChild!.clientWidth / line.clientWidth).toBeCloseTo(0.33, 1);
});
