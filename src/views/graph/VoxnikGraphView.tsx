import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import type { GraphView } from './createGraphView';
import { DrawnChart } from './DrawnChart';
import { GraphMenus, IntervalMenu } from './GraphMenus';
import { chartTypes } from './graphSelection';
import './VoxnikGraphView.css';

function ChartHeader({ graph }: { graph: GraphView }) {
  const { type } = graph.selection$.getValue();
  return (
    <div class="voxnik-graph__header">
      <IntervalMenu graph={graph} />
      {chartTypes.map(({ name, displayName, icon }) => (
        <Button
          key={name}
          {...{ icon }}
          label={displayName}
          selected={name === type.name}
          onClick={() => graph.choose({ type: name })}
        />
      ))}
    </div>
  );
}

export function VoxnikGraphView({ controller: graph }: { controller: GraphView }) {
  const shown = graph.shown$.getValue();
  const isLoading = graph.isLoading$.getValue();
  return (
    <div class="voxnik-graph">
      <GraphMenus graph={graph} />
      <ChartHeader graph={graph} />
      <div class="voxnik-graph__area" aria-busy={isLoading}>
        {!shown && <Spinner block />}
        {shown && 'chart' in shown && <DrawnChart chart={shown.chart} />}
        {shown && 'message' in shown && !isLoading && (
          <div role="status">
            <ContentPlaceholder icon="vx vx-mode-graph" title={shown.message}>
              {shown.canRetry && (
                <Button kind="quiet" onClick={graph.reload}>
                  {t('BUTTONS.RETRY')}
                </Button>
              )}
            </ContentPlaceholder>
          </div>
        )}
      </div>
    </div>
  );
}
