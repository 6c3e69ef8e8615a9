import { t } from '@/localization/t';
import type { Element } from '@/shared/records/element';
import { Button } from '@/ui/buttons/Button';
import { VoxnikUiListRow as Row } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection as Section } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import type { GraphView } from './createGraphView';
import { aggregations, chartTypes, intervals, type Choice, type Series } from './graphSelection';

interface ChoiceMenuProps {
  label: string;
  choices: readonly Choice[];
  value: string | undefined;
  onChoose(name: string): void;
  icon?: string;
  showsLabel?: boolean;
}

function ChoiceMenu({ label, choices, value, onChoose, icon, showsLabel }: ChoiceMenuProps) {
  const chosen = choices.find(({ name }) => name === value);
  const rows = () =>
    choices.map(({ name, displayName, icon: ofRow }) => (
      <Row key={name} icon={ofRow} title={displayName} checked={name === value} onClick={() => onChoose(name)} />
    ));
  return (
    <VoxnikUiActionSheet title={label} mode="dropdown" rows={rows}>
      {toggle => (
        <Button {...toggle} icon={icon ?? chosen?.icon} aria-label={`${label}: ${chosen?.displayName ?? ''}`}>
          {showsLabel && <span class="voxnik-graph__menu-label">{label}</span>}
          {chosen?.displayName}
        </Button>
      )}
    </VoxnikUiActionSheet>
  );
}

export function IntervalMenu({ graph, ...look }: { graph: GraphView } & Pick<ChoiceMenuProps, 'showsLabel'>) {
  const { hasInterval, interval } = graph.selection$.getValue();
  if (!hasInterval) return null;
  const onChoose = (name: string) => graph.choose({ interval: name });
  return (
    <ChoiceMenu
      {...look}
      {...{ onChoose }}
      label={t('GRAPH_VIEW.INTERVAL')}
      icon="vx vx-time"
      choices={intervals}
      value={interval.name}
    />
  );
}

function SeriesMenu({ graph }: { graph: GraphView }) {
  const { series, yOptions } = graph.selection$.getValue();
  const replace = (at: number, ...by: Series[]) => graph.setSeries(series.toSpliced(at, 1, ...by));

  const rowsOf = (each: Series, at: number) => () => (
    <>
      <Section>
        {aggregations.map(aggregation => (
          <Row
            key={aggregation.name}
            icon={aggregation.icon}
            title={aggregation.displayName}
            checked={aggregation === each.aggregation}
            onClick={() => replace(at, { ...each, aggregation })}
          />
        ))}
      </Section>
      <Section>
        <Row kind="destructive-action" icon="vx vx-delete" title={t('BUTTONS.REMOVE')} onClick={() => replace(at)} />
      </Section>
    </>
  );
  const fieldRows = () =>
    yOptions.map(listElement => (
      <Row
        key={listElement.uuid}
        title={listElement.name}
        onClick={() => graph.setSeries([...series, { listElement, aggregation: aggregations[0] }])}
      />
    ));

  const rows = () => (
    <>
      <Section>
        {series.map((each, at) => (
          <VoxnikUiActionSheet key={at} title={each.listElement.name} rows={rowsOf(each, at)}>
            {toggle => <Row {...toggle} icon={each.aggregation.icon} title={each.listElement.name} disclosure />}
          </VoxnikUiActionSheet>
        ))}
      </Section>
      <Section>
        <VoxnikUiActionSheet title={t('TABLE_VIEW.ADD_ELEMENT')} rows={fieldRows} disabled={yOptions.length === 0}>
          {toggle => (
            <Row
              {...toggle}
              kind="action"
              icon="vx vx-add"
              title={t('TABLE_VIEW.ADD_ELEMENT')}
              disabled={yOptions.length === 0}
              disclosure
            />
          )}
        </VoxnikUiActionSheet>
      </Section>
    </>
  );
  return (
    <VoxnikUiActionSheet title="Y" mode="dropdown" rows={rows}>
      {toggle => (
        <Button {...toggle}>
          <span class="voxnik-graph__menu-label">Y</span>
          {t('GRAPH_VIEW.FIELD_COUNT', { count: series.length })}
        </Button>
      )}
    </VoxnikUiActionSheet>
  );
}

const choiceOf = ({ shortId, name }: Element): Choice => ({ name: shortId, displayName: name });

/** What the chart shows, and how. */
export function GraphMenus({ graph }: { graph: GraphView }) {
  const { x, xOptions, type } = graph.selection$.getValue();
  return (
    <div class="voxnik-graph__menus" role="toolbar" aria-label={t('GRAPH_VIEW.CHART')}>
      <ChoiceMenu
        label="X"
        showsLabel
        choices={xOptions.map(choiceOf)}
        value={x?.shortId}
        onChoose={shortId => graph.choose({ x: shortId })}
      />
      <SeriesMenu graph={graph} />
      <ChoiceMenu
        label={t('GRAPH_VIEW.CHART_TYPE')}
        showsLabel
        choices={chartTypes}
        value={type.name}
        onChoose={name => graph.choose({ type: name })}
      />
      <IntervalMenu graph={graph} showsLabel />
    </div>
  );
}
