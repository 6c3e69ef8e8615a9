import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ObservableValue } from '@/shell/ObservableValue';
import { mount } from '@/testing/mount';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { valueAt } from './sliderScale';
import { VoxnikUiRange } from './VoxnikUiRange';
import { VoxnikUiSwitch } from './VoxnikUiSwitch';
import { VoxnikUiTabs } from './VoxnikUiTabs';

test('a switch is worked and named by its row, and shows what its owner holds', async () => {
  const sound$ = new ObservableValue(false);
  const refuse = vi.fn();
  await mount(
    <>
      <VoxnikUiListRow tag="label" title="Sound" right={<VoxnikUiSwitch model={sound$} />} />
      <VoxnikUiSwitch label="Locked" value={false} onChange={refuse} />
    </>,
  );
  await page.getByText('Sound').click();
  await expect.element(page.getByRole('switch', { name: 'Sound' })).toBeChecked();
  await userEvent.keyboard(' ');
  expect(sound$.getValue()).toBe(false);

  await page.getByRole('switch', { name: 'Locked' }).click();
  expect(refuse.mock.calls).toEqual([[true]]);
  await expect.element(page.getByRole('switch', { name: 'Locked' })).not.toBeChecked();
});

test('tabs report only another tab, and arrows skip a disabled one', async () => {
  const onChange = vi.fn();
  await mount(<VoxnikUiTabs tabs={['All', 'Off', 'Mine']} isDisabled={tab => tab === 'Off'} onChange={onChange} />);
  await page.getByRole('tab', { name: 'All', selected: true }).click();
  await userEvent.keyboard('{ArrowRight}{ArrowRight}{ArrowLeft}');
  expect(onChange.mock.calls.flat()).toEqual(['Mine', 'All', 'Mine']);
});

test.each([
  [0.25, { minValue: 0, maxValue: 1 }, 0.25],
  [1.5, { minValue: 0, maxValue: 1 }, 1],
  [-0.25, { minValue: 0, maxValue: 1 }, 0],
  [0.46, { minValue: 0, maxValue: 10, integer: true }, 5],
  [0.46, { minValue: 0, maxValue: 10 }, 4.6],
  [0.5, { minValue: 0.3, maxValue: 1 }, 0.65],
])('a press at %d of %j sets %d', (ratio, scale, expected) => {
  expect(valueAt(ratio, scale)).toBe(expected);
});

test('the knobs of a range meet but never cross', async () => {
  const [lower$, upper$] = [new ObservableValue(20), new ObservableValue(60)];
  const values = () => [lower$.getValue(), upper$.getValue()];
  const { container } = await mount(<VoxnikUiRange lower={lower$} upper={upper$} labels={['From', 'To']} integer />);
  const bar = container.querySelector<HTMLElement>('.voxnik-ui-range__bar')!;
  const at = (value: number) => ({ x: (bar.offsetWidth * value) / 100, y: 2 });

  await userEvent.click(bar, { position: at(45) });
  expect(values()).toEqual([20, 45]);
  await userEvent.keyboard('{ArrowRight}{PageUp}');
  expect(values()).toEqual([20, 56]);
  await userEvent.keyboard('{Home}');
  expect(values()).toEqual([20, 20]);

  await userEvent.dragAndDrop(bar, bar, { sourcePosition: at(10), targetPosition: at(90), steps: 2 });
  expect(values()).toEqual([10, 90]);
});
