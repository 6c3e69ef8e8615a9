import { afterEach, expect, test } from 'vitest';
import './app.css';

const themes = ['light', 'light-transparent', 'dark', 'dark-transparent', 'tron', 'matrix', 'iron-man'];
const texts = ['text', 'text-quiet', 'text-faint', 'accent-text', 'danger', 'warning', 'success'];
const surfaces = ['panel', 'card', 'raised'];
const washes = ['hover', 'field', 'accent-soft'];

const paint = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!;

/** The luminance of the theme's colours painted one over the other, on a picture of one colour. */
function luminance(picture: string, layers: string[]) {
  const style = getComputedStyle(document.body);
  for (const colour of [picture, ...layers.map(name => style.getPropertyValue(`--${name}`))]) {
    expect(CSS.supports('color', colour), layers.join()).toBe(true);
    paint.fillStyle = colour;
    paint.fillRect(0, 0, 1, 1);
  }
  const pixel = paint.getImageData(0, 0, 1, 1).data;
  return [0.2126, 0.7152, 0.0722].reduce((sum, weight, channel) => {
    const share = pixel[channel]! / 255;
    return sum + weight * (share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4);
  }, 0);
}

function tooWeak(least: number, inks: string[], grounds: string[][]) {
  return ['black', 'white'].flatMap(picture =>
    grounds.flatMap(ground =>
      inks.flatMap(ink => {
        const [a, b] = [luminance(picture, ground) + 0.05, luminance(picture, [...ground, ink]) + 0.05];
        const contrast = Math.max(a / b, b / a);
        return contrast < least ? [`${ink} on ${ground.join(' + ')} over ${picture}: ${contrast.toFixed(2)}`] : [];
      }),
    ),
  );
}

afterEach(() => document.body.removeAttribute('class'));

test.each(themes)('the %s theme can be read over any picture', theme => {
  document.body.className = `voxnik-${theme}-theme`;
  const plain = [...surfaces, 'canvas', 'ground'].map(surface => [surface]);
  const washed = surfaces.flatMap(surface => washes.map(wash => [surface, wash]));
  const tints = Array.from({ length: 8 }, (_, index) => [`tint-${index}`]);

  expect([
    ...tooWeak(4.5, texts, [...plain, ...washed]),
    ...tooWeak(
      4.5,
      ['text'],
      surfaces.map(surface => [surface, 'field', 'segment']),
    ),
    ...tooWeak(4.5, ['on-accent'], [['accent-strong']]),
    ...tooWeak(4.5, ['on-danger'], [['danger-strong']]),
    ...tooWeak(4.5, ['on-tint'], tints),
    ...tooWeak(3, ['line-strong', 'accent', 'star'], [['card'], ['raised']]),
  ]).toEqual([]);
});
