import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { VoxnikBadge } from '@/entries/card/VoxnikBadge';
import { provideCardServices } from '@/entries/card/testing/provideCardServices';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { mount } from '@/testing/mount';
import './ganttChart.css';

test('a bar keeps its menu beside a title that is longer than the bar', async () => {
  const { list, elements } = makeTodoList();
  provideCardServices({ list, elements, roleId: 'listOwner' });
  await mount(
    <div class="voxnik-gantt-view__badge-container" style="width: 150px">
      <VoxnikBadge
        {...{ list, listEntry: makeEntry(1, { displayString: 'Photograph the workshop and its people' }) }}
        checkboxPosition="none"
        oneLine
      />
    </div>,
  );
  await page.getByRole('link').hover();
  const menu = page.getByRole('button', { name: 'Actions' });
  await expect.element(menu).toBeInTheDocument();
  const { x, y, width, height } = menu.element().getBoundingClientRect();
  expect(menu.element().contains(document.elementFromPoint(x + width / 2, y + height / 2))).toBe(true);
});
