/*
 * Draws two questions about users, one on activity and one on lost users, each with number fields,
 * a Check button and its answers. createChecks provides an object for each question with the field
 * values, the check and the answers, so the two run apart from each other. The component reads
 * them while rendering and keeps nothing itself.
 */
import type { ObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createChecks } from './createChecks';

/**
 * The model holds the text of the field as a string, not a number. The label goes only into
 * aria-label, because the sentence around the field already tells sighted readers what is asked.
 * The min of 0 bounds the browser's stepper and validation, not what can be typed.
 */
const NumberField = ({ label, model }: { label: string; model: ObservableValue<string> }) => (
  <VoxnikUiInput class="voxnik-field voxnik-admin__number" type="number" min={0} aria-label={label} model={model} />
);

/** Takes clicks also while it spins: each is a question of its own. */
const CheckButton = ({ check, isLoading }: { check: (() => void) | undefined; isLoading: boolean }) => (
  <Button kind="quiet" label="Check" disabled={!check} onClick={check}>
    {isLoading ? <Spinner /> : 'Check'}
  </Button>
);

export function Checks() {
  // For each question getCheck() returns either the function to run or undefined, and undefined
  // disables the button. A running check changes only what the button shows, so another can be
  // started meanwhile.
  const { activity, lostUsers } = useController(createChecks);
  // Each loss carries the params that Export hands back, so the export follows the answer in that
  // row and not what the fields hold by now. The count in an answer is also called lostUsers, and
  // is renamed below so that it doesn't hide the controller's object, which the Export button
  // needs.
  const [activities, losses] = [activity.answers$.getValue(), lostUsers.answers$.getValue()];
  // A list is drawn only once it has an answer. Its aria-live="polite" asks screen readers to read
  // out entries that are added later, without interrupting.
  return (
    <>
      <VoxnikUiListSection header="User Activity">
        <div class="voxnik-admin__block">
          <p>
            How many users were inactive for the last{' '}
            <NumberField label="Days without activity" model={activity.days$} /> days?{' '}
            <CheckButton check={activity.getCheck()} isLoading={activity.isLoading()} />
          </p>
          {activities.length > 0 && (
            <>
              <h4>Results</h4>
              <ul aria-live="polite">
                {activities.map(({ days, active, inactive, deprecated }, index) => (
                  <li key={index}>
                    Within the last {days} days, {active} users where active. {inactive} users where not active during
                    that time. {deprecated} users deleted their account.
                  </li>
                ))}
              </ul>
            </>
          )}
        </div>
      </VoxnikUiListSection>
      <VoxnikUiListSection header="Lost Users">
        <div class="voxnik-admin__block">
          <p>
            How many users have at least <NumberField label="Least activities" model={lostUsers.minActivities$} />{' '}
            activities but were not activie within the last{' '}
            <NumberField label="Days since the last activity" model={lostUsers.days$} /> days?{' '}
            <CheckButton check={lostUsers.getCheck()} isLoading={lostUsers.isLoading()} />
          </p>
          {losses.length > 0 && (
            <ul aria-live="polite">
              {losses.map(({ days, minActivities, lostUsers: count, params }, index) => (
                <li key={index}>
                  We lost {count} users with more than {minActivities} activities (they were not active for the last{' '}
                  {days} days).{' '}
                  <Button kind="link" size="small" onClick={() => void lostUsers.export(params).catch(console.error)}>
                    Export
                  </Button>
                </li>
              ))}
            </ul>
          )}
        </div>
      </VoxnikUiListSection>
    </>
  );
}
