import { formatDate } from '@/shared/dates/dateDisplay';
import { addTime } from '@/shared/dates/zonedTime';

const titles = [
  'Build spaceship',
  'Establish mars colony',
  'Choose cool color for ship',
  'Fuel tanks',
  'Find crew',
  'Test hibernation boxes',
  'Choose flight menu',
  'Find a name for colony',
];

/** Dates are written in the reader's own format, because that is how the server reads an ambiguous date. */
export function exampleTable(dateFormat: string): string {
  const rows = titles.map((title, index) => [
    title,
    formatDate(addTime(Date.now(), index, 'day'), dateFormat),
    1 + Math.floor(Math.random() * 5),
  ]);
  return [['Title', 'Due Date', 'Estimation'], ...rows].map(row => row.join(',')).join('\n');
}
