/*
 * Works the dialog as a person would, by switch and keyboard, on views whose save is replaced by a
 * spy. The tests compare the complete settings at each save, so a superfluous save or a setting
 * for another field would fail them. They cover the default visibility in several types of view, a
 * save that fails on closing, and an aggregation that is stored beside the visibility of its
 * field.
 */
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { OpenList } from '@/collection/state/OpenList';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import { signInWith } from '@/localization/testing/signInWith';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { Element } from '@/shared/records/element';
import type { UserView } from '@/shared/records/view';
import { makeTodoList } from '@/shared/testing/lists';
import { CollectionService } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import { VoxnikAggregation } from './aggregation/VoxnikAggregation';
import { SwitchVisibleElementsDialog } from './SwitchVisibleElementsDialog';

const { list, elements, fields } = makeTodoList();

/** `saved` holds its settings at each save. */
function makeView(type: number) {
  const view = new ViewModel({ type, settings: {} } as UserView);
  const saved: object[] = [];
  // The real save does not run. The comma expression first records the settings and then yields
  // the view as the result.
  vi.spyOn(view, 'save').mockImplementation(async () => (saved.push(view.settings), view));
  return { view, saved };
}

// The last two columns are defaultToHidden and whether the switch is on at first. The gantt chart
// passes no default of its own, so there the type of the view hides the field.
test.each([
  ['table', viewTypes.TABLE, false, true],
  ['gantt chart', viewTypes.GANTT, false, false],
  ['view that hides by default', viewTypes.WIKI, true, false],
])(
  'in a %s a switch turns a field’s default around, says why it is missing, and Esc saves that alone',
  async (_, type, defaultToHidden, isOn) => {
    await mountWithDialogs(null);
    const { view, saved } = makeView(type);
    const whyMissing = ({ uuid }: Element) => (uuid === fields.dueDate.uuid ? 'No room' : undefined);
    const closed = SwitchVisibleElementsDialog({ view, elements, defaultToHidden, whyMissing }).open();
    const control = page.getByRole('switch', { name: fields.dueDate.name });
    await expect.element(control).toHaveProperty('checked', isOn);
    await control.click();
    await expect.element(control).toHaveProperty('checked', !isOn);
    // The reason is given only for a field that is switched on. In the table the click has
    // switched it off, so no reason is left; in the other two it has just appeared.
    expect(page.getByText('No room').elements().length).toBe(isOn ? 0 : 1);
    await userEvent.keyboard('{Escape}');
    // After the click the field is hidden exactly if it was shown before, so isHidden equals the
    // former isOn. A single save is expected, since the switch itself only changes the view and
    // closing saves it.
    expect([await closed, saved]).toEqual([view, [{ [fields.dueDate.uuid]: { isHidden: isOn } }]]);
  },
);

test('it closes although the view can no longer be saved, and says so', async () => {
  await mountWithDialogs(null);
  const { view } = makeView(viewTypes.TABLE);
  // Takes the place of the recording save from makeView.
  vi.spyOn(view, 'save').mockRejectedValue(new Error('It was deleted'));
  const closed = SwitchVisibleElementsDialog({ view, elements }).open();
  await page.getByRole('switch', { name: fields.dueDate.name }).click();
  await userEvent.keyboard('{Escape}');
  // The close handler catches the failure before it resolves, so the caller gets the view even
  // though an alert is shown.
  expect(await closed).toBe(view);
  await expect.element(page.getByRole('alert')).toBeVisible();
});

test('another aggregation is saved with the view, under its field', async () => {
  signInWith({});
  CollectionService.provide(() => new OpenList());
  const { view, saved } = makeView(viewTypes.TABLE);
  // The count is fixed at 3, so the choice of another aggregation changes only the word in the
  // title.
  const counts = { [`${fields.title.uuid}_agg`]: 3 };
  const aggregations = { aggregateBefore: counts, aggregateAfter: counts, aggregatePercent: {} };
  await mountWithDialogs(<VoxnikAggregation {...{ list, view, aggregations }} listElement={fields.title} />);
  await page.getByTitle('3 Filled Tasks').click();
  await page.getByRole('option', { name: 'Empty' }).click();
  await expect.element(page.getByTitle('3 Empty Tasks')).toBeVisible();
  // The visibility is stored along with the aggregation, although no switch was touched.
  expect(saved).toEqual([{ [fields.title.uuid]: { isHidden: false, aggregationId: 'empty' } }]);
});
