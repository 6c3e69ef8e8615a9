/*
 * Shows what one report has answered, with a spinner while it runs. The report lives as long as
 * the mounted block and holds both the answers and the count of running calls, which each render
 * reads anew. Without `onDemand` the first call starts on mount, otherwise the button starts it.
 */
import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { Button } from '@/ui/buttons/Button';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { createReport } from './createReport';

interface Props<Answer> {
  header: string;
  load(): Promise<Answer>;
  failure: string;
  /** Costs the server much, so it is asked only by a button. */
  onDemand?: boolean;
  children(answer: Answer): ComponentChildren;
}

/** One block of figures. */
export function Ranking<Answer>({ header, load, failure, onDemand, children }: Props<Answer>) {
  // The initializer runs on the first render alone, so a `load` or `failure` passed later is not
  // taken up.
  const [report] = useState(() => createReport(load, failure));
  useLayoutEffect(() => {
    if (!onDemand) void report.load();
  }, []);
  const isLoading = report.isLoading();
  // Holds at most one answer, since `load` replaces the list. It is still empty after a failed
  // first call, which brings up the button for another try.
  const answers = report.answers$.getValue();
  return (
    <VoxnikUiListSection header={header}>
      <div class="voxnik-admin__block">
        {isLoading ? <Spinner label="Loading" /> : answers.map(children)}
        {!isLoading && (onDemand || !answers.length) && (
          <Button kind="quiet" onClick={() => void report.load()}>
            Load
          </Button>
        )}
      </div>
    </VoxnikUiListSection>
  );
}
