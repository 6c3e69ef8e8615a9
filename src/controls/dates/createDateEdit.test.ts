import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { signInWith } from '@/localization/testing/signInWith';
import { dateFormats, timeFormats } from '@/shared/constants/formats';
import { toInstant } from '@/shared/dates/zonedTime';
import { Scope } from '@/shell/Scope';
import { clearedDate, createDateEdit, type DateEdit } from './createDateEdit';
import type { DateEditParams } from './DateEditResult';

beforeEach(() => {
  signInWith({ dateFormat: dateFormats.DMY_DOT, timeFormat: timeFormats.CLOCK_24 });
  vi.useFakeTimers({ now: toInstant('2027-03-10T15:20:30') });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => void vi.useRealTimers().restoreAllMocks());

/** The tests run in the time zone of Berlin. */
const at = (wallClock: string) => new Date(toInstant(wallClock)).toISOString();
const open = (params: Omit<DateEditParams, 'title'>) => createDateEdit(new Scope(), { title: 'Due', ...params });
const meeting = { date: at('2027-03-12T10:00'), endDate: at('2027-03-12T11:00') };
const trip = { date: at('2027-03-26'), endDate: at('2027-03-28'), hasTime: false };

function close(edit: DateEdit, reasonToClose: string) {
  let outcome: unknown = 'stays open';
  const isCancel = ['clickOutside', 'escKeyPress'].includes(reasonToClose);
  const [resolve, reject] = [(result: unknown) => void (outcome = result), () => void (outcome = 'nothing')];
  edit.onClose({ reasonToClose, isSubmit: !isCancel, isCancel, resolve, reject });
  return outcome;
}

type Case = [
  name: string,
  params: Omit<DateEditParams, 'title'>,
  act: (edit: DateEdit) => unknown,
  outcome: object | null,
];
const nothing = () => {};

test.each<Case>([
  ['no date opens on this minute', {}, nothing, { date: at('2027-03-10T15:20'), hasTime: true, endDate: null }],
  ['a day written in Tokyo', { date: '2027-03-11T15:00:00.000Z', hasTime: false }, nothing, { date: at('2027-03-12') }],
  [
    'a time in the hour that comes twice',
    { date: '2027-10-31T01:30:00.000Z' },
    nothing,
    { date: '2027-10-31T01:30:00.000Z' },
  ],
  [
    'a time that the clocks skip',
    { date: at('2027-03-20T02:30') },
    edit => edit.type('startDate', '28.03.2027'),
    { date: at('2027-03-28T03:30') },
  ],
  ['a start past the end', meeting, edit => edit.type('startTime', '12:00'), { endDate: at('2027-03-12T12:01') }],
  ['a start before the end', meeting, edit => edit.type('startTime', '08:00'), { endDate: meeting.endDate }],
  [
    'a day past the end, at the clock change',
    trip,
    edit => edit.type('startDate', '28.03.2027'),
    { endDate: at('2027-03-29') },
  ],
  ['an end at the start', meeting, edit => edit.type('endTime', '10:00'), null],
  ['an end on the first day', trip, edit => edit.type('endDate', '26.03.2027'), null],
  ['the time switched off', meeting, edit => edit.toggleTime(), { date: at('2027-03-12'), endDate: at('2027-03-13') }],
  ['an end switched on', { date: meeting.date }, edit => edit.toggleEnd(), { endDate: meeting.endDate }],
  ['a duration beside an end', meeting, edit => edit.toggleDuration(), { duration: null }],
  [
    'both stored, one switched off',
    { ...meeting, duration: '3 week' },
    edit => edit.toggleEnd(),
    { endDate: null, duration: '3 week' },
  ],
  ['a duration in months', { duration: '2 month' }, nothing, null],
  ['a fraction', { duration: '1 day' }, edit => edit.setDuration({ number: '1.5', unit: 'day' }), null],
  [
    'a time typed in short',
    meeting,
    edit => [edit.type('startTime', '9'), edit.completeTime('startTime')],
    { date: at('2027-03-12T09:00') },
  ],
  ['nonsense', meeting, edit => edit.type('startDate', '31.02.2027'), null],
  ['a day before the minimum', { minDate: at('2027-03-10T18:00') }, edit => edit.type('startDate', '09.03.2027'), null],
  ['an emptied date', meeting, edit => edit.type('startDate', ''), clearedDate],
  ['a new reminder', meeting, edit => edit.toggleReminder(), { reminder: { offset: '1 day' } }],
  ['a new reminder whose time has passed', {}, edit => edit.toggleReminder(), null],
  [
    'an old reminder whose time has passed',
    { reminder: { offset: '1 day' } },
    nothing,
    { reminder: { offset: '1 day' } },
  ],
  ['a reminder without a number', { reminder: { offset: '1 day' } }, edit => edit.setOffset(null), null],
  ['a hidden reminder', { reminder: { offset: '1 day' }, showReminder: false }, nothing, { reminder: null }],
])('%s', (_, params, act, outcome) => {
  const edit = open(params);
  act(edit);
  expect(close(edit, 'submitButtonClicked')).toEqual(outcome ? expect.objectContaining(outcome) : 'stays open');
});

test.each(['clickOutside', 'backButtonClicked', 'toggleButtonClicked'])(
  '%s saves a change or a first pick, but no date that nobody chose',
  reason => {
    const edit = open(meeting);
    expect(close(edit, reason)).toBe('nothing');
    edit.type('startTime', '9');
    expect(close(edit, reason)).toBe('stays open');
    edit.type('startTime', '09:00');
    expect(close(edit, 'escKeyPress')).toBe('nothing');
    expect(close(edit, reason)).toMatchObject({ date: at('2027-03-12T09:00') });

    const empty = open({ hasTime: false });
    expect(close(empty, reason)).toBe('nothing');
    empty.picker().onChange(toInstant('2027-03-10'));
    expect(close(empty, reason)).toMatchObject({ date: at('2027-03-10') });
  },
);
