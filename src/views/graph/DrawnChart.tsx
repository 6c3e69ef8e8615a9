import {
  BarController,
  BarElement,
  CategoryScale,
  Chart,
  Filler,
  Legend,
  LinearScale,
  LineController,
  LineElement,
  PointElement,
  Tooltip,
  type ChartConfiguration,
} from 'chart.js';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { formatSettings } from '@/localization/formatSettings';
import { decimalFormats } from '@/shared/constants/formats';
import type { ChartDescription } from './describeChart';

Chart.register(BarController, BarElement, CategoryScale, Filler, Legend, LinearScale);
Chart.register(LineController, LineElement, PointElement, Tooltip);

function configurationOf(chart: ChartDescription, canvas: HTMLCanvasElement): ChartConfiguration<'bar' | 'line'> {
  const { type, labels, labelEvery, series } = chart;
  const hasLines = type !== 'ColumnChart';
  const stacked = type !== 'LineChart';
  const { color, fontFamily } = getComputedStyle(canvas);
  Chart.defaults.font.family = fontFamily;
  const locale = formatSettings().decimalFormat === decimalFormats.DECIMAL_COMMA ? 'de-DE' : 'en-GB';
  const grid = { color: getComputedStyle(canvas).getPropertyValue('--line-soft') };
  return {
    type: hasLines ? 'line' : 'bar',
    data: {
      labels,
      datasets: series.map(({ name, color: ofSeries, values }) => ({
        label: name,
        data: values,
        borderColor: ofSeries,
        backgroundColor: type === 'AreaChart' ? `${ofSeries}66` : ofSeries,
        fill: type === 'AreaChart' && 'stack',
        pointRadius: labels.length > 60 ? 0 : 3,
        maxBarThickness: 64,
        borderRadius: 3,
      })),
    },
    options: {
      locale,
      color,
      animation: false,
      maintainAspectRatio: false,
      interaction: { mode: 'index', intersect: false },
      scales: {
        x: {
          stacked,
          grid: { display: false },
          ticks: {
            color,
            autoSkip: false,
            callback: (_, at) => (at % labelEvery === 0 ? labels[at] : null),
          },
        },
        y: { stacked, grid, beginAtZero: true, ticks: { color } },
      },
      plugins: {
        tooltip: {
          callbacks: {
            label: ({ dataset, raw }) =>
              `${dataset.label}: ${(raw as number | null)?.toLocaleString(locale, { maximumFractionDigits: 20 }) ?? ''}`,
          },
        },
      },
    },
  };
}

export function DrawnChart({ chart }: { chart: ChartDescription }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  useLayoutEffect(() => {
    const element = canvas.current!;
    const drawn = new Chart(element, configurationOf(chart, element));
    let { color } = getComputedStyle(element);
    const themes = new MutationObserver(() => {
      if (getComputedStyle(element).color === color) return;
      ({ color } = getComputedStyle(element));
      drawn.options = configurationOf(chart, element).options!;
      drawn.update();
    });
    themes.observe(document.body, { attributeFilter: ['class'] });
    return () => {
      themes.disconnect();
      drawn.destroy();
    };
  }, [chart]);
  const name = `${chart.series.map(each => each.name).join(', ')}: ${chart.xName}`;
  return <canvas ref={canvas} role="img" aria-label={name} />;
}
