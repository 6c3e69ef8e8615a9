import { useState } from 'preact/hooks';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { signInWith } from '@/localization/testing/signInWith';
import { timeFormats } from '@/shared/constants/formats';
import { formatDate } from '@/shared/dates/dateDisplay';
import { toInstant } from '@/shared/dates/zonedTime';
import { mount } from '@/testing/mount';
import { BrolixUiDateTimePicker, type DateTimePickerProps } from './BrolixUiDateTimePicker';

function Owner({ from, ...props }: Pick<DateTimePickerProps, 'kind' | 'minDate'> & { from: string }) {
  const [value, setValue] = useState(toInstant(from));
  return (
    <>
      <BrolixUiDateTimePicker {...props} value={value} onChange={setValue} />
      <output>{formatDate(value, 'YYYY-MM-DD HH:mm:ss')}</output>
    </>
  );
}

const holds = (text: string) => expect.element(page.getByRole('status')).toHaveTextContent(text);
const button = (name: string) => page.getByRole('button', { name });
const option = (column: string, name: string) =>
  page.getByRole('listbox', { name: column }).getByRole('option', { name, exact: true });

test('the keys take the focus across pages, never before the minimum, and only Enter picks', async () => {
  signInWith({});
  await mount(<Owner kind="date" from="2027-01-30T15:00" minDate="2027-01-20T18:00" />);
  await expect.element(button('January 19, 2027')).toBeDisabled();
  button('January 30, 2027').element().focus();
  await userEvent.keyboard('{ArrowDown}{PageDown}');
  await expect.element(button('March 6, 2027')).toHaveFocus();
  await holds('2027-01-30 15:00:00');
  await userEvent.keyboard('{Enter}');
  await holds('2027-03-06 00:00:00');
  await userEvent.keyboard('{Shift>}{PageUp}{/Shift}{Enter}');
  await holds('2027-01-20 00:00:00');
});

test('a far day is reached through the months, and keeps the time', async () => {
  signInWith({});
  await mount(<Owner from="2027-01-30T15:20" />, 'phone');
  for (const name of ['January 2027', 'Next year', 'July 2028', 'July 4, 2028']) await button(name).click();
  await holds('2028-07-04 15:20:00');
});

test('the clock of twelve hours stops at the minimum, and moves along when that rises', async () => {
  signInWith({ timeFormat: timeFormats.CLOCK_12 });
  const clock = (minDate: string) => <Owner kind="time" from="2027-01-30T15:20:45" minDate={minDate} />;
  const { rerender } = await mount(clock('2027-01-30T09:30'));
  await option('Hour', '12').click();
  await holds('2027-01-30 12:20:00');
  await option('AM or PM', 'AM').click();
  await holds('2027-01-30 09:30:00');
  await expect.element(option('Hour', '8')).toBeDisabled();
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{ArrowDown}');
  await holds('2027-01-30 09:31:00');
  rerender(clock('2027-01-30T22:00'));
  await holds('2027-01-30 22:00:00');
});
