import { clamp } from 'es-toolkit';
import { useRef, useState } from 'preact/hooks';
import { useKeysWhileFocused } from '@/shell/input/useKeys';
import { classNames } from '../classNames';
import { movesKnob, ratioOf, valueAfterKey, valueAt, type SliderScale } from './sliderScale';
import './SliderBar.css';

interface Knob {
  value: number;
  set: (value: number) => void;
  label: string;
}

interface SliderBarProps {
  name: 'voxnik-ui-slider' | 'voxnik-ui-range';
  /** One, or a lower and an upper one, which meet but never cross. */
  knobs: [Knob] | [Knob, Knob];
  scale: SliderScale;
  readonly?: boolean;
}

const percent = (ratio: number) => `${ratio * 100}%`;

export function SliderBar({ name, knobs, scale, readonly }: SliderBarProps) {
  const bar = useRef<HTMLDivElement>(null);
  const [active, setActive] = useState<number | null>(null);
  const keys = useKeysWhileFocused({ accepts: event => movesKnob(event.key) });
  const ratios = knobs.map(knob => ratioOf(knob.value, scale));
  const [from, to] = (knobs.length === 1 ? [0, ...ratios] : ratios) as [number, number];

  const limitsOf = (index: number) =>
    [knobs[index - 1]?.value ?? scale.minValue, knobs[index + 1]?.value ?? scale.maxValue] as const;

  function activate(index: number) {
    setActive(index);
    bar.current!.querySelectorAll<HTMLElement>('[role=slider]')[index]!.focus({ preventScroll: true });
  }

  function pointedRatio({ clientX }: PointerEvent) {
    const { left, width } = bar.current!.getBoundingClientRect();
    return width > 0 ? (clientX - left) / width : undefined;
  }

  /** When one knob is dragged past the other, the drag goes on with the other knob. */
  function drag(index: number, ratio: number | undefined) {
    if (ratio === undefined) return;
    const value = valueAt(ratio, scale);
    const [least, most] = limitsOf(index);
    if (value < least || value > most) activate(1 - index);
    else if (value !== knobs[index]!.value) knobs[index]!.set(value);
  }

  function press(event: PointerEvent & { currentTarget: HTMLElement }) {
    const ratio = pointedRatio(event);
    if (readonly || event.button !== 0 || ratio === undefined) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    const index = knobs.length === 2 && ratio > (from + to) / 2 ? 1 : 0;
    activate(index);
    drag(index, ratio);
  }

  function step(index: number, event: KeyboardEvent) {
    if (readonly || !movesKnob(event.key)) return;
    event.preventDefault();
    knobs[index]!.set(clamp(valueAfterKey(knobs[index]!.value, event.key, scale), ...limitsOf(index)));
  }

  return (
    <div
      class={classNames(name, readonly && `${name}--readonly`)}
      onPointerDown={press}
      onMouseDown={event => event.preventDefault()}
      onPointerMove={event => active !== null && drag(active, pointedRatio(event))}
      onLostPointerCapture={event => event.target === event.currentTarget && setActive(null)}
    >
      <div ref={bar} class={`${name}__bar`}>
        <div
          class={`${name}__bar__${knobs.length === 1 ? 'left-of-knob' : 'highlighted'}`}
          style={{ left: percent(from), width: percent(to - from) }}
        />
        {knobs.map((knob, index) => (
          <div
            key={index}
            class={classNames(`${name}__knob`, index === active && `${name}__knob--active`)}
            style={{ left: percent(ratios[index]!) }}
            role="slider"
            tabIndex={0}
            aria-label={knob.label}
            aria-valuenow={knob.value}
            aria-valuemin={limitsOf(index)[0]}
            aria-valuemax={limitsOf(index)[1]}
            aria-readonly={readonly}
            onKeyDown={event => step(index, event)}
            {...keys}
          />
        ))}
      </div>
    </div>
  );
}
