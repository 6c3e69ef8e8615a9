/** What the catalogue's pictures are drawn with. Each comes out the same every time. */

export const width = 2560;
/**
 * Scenes place many things in fixed pixels of this canvas, so a new size would not rescale them.
 */
export const height = 1600;

/** Numbers from 0 to 1 that depend on the seed alone. */
export function randomFrom(seed: number): () => number {
  // A state of 0 would stay 0 for good, hence the fallback to 1. For whole seeds the results lie
  // strictly between 0 and 1.
  let state = (seed * 2_654_435_761) % 2_147_483_647 || 1;
  return () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647;
}

export const times = (count: number, draw: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

export const picture = (content: string, across = width, down = height): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${across}" height="${down}">${content}</svg>`;

/** `share` 0 gives the first colour, 1 the second. */
export function mix(from: string, to: string, share: number): string {
  // Reads two hexadecimal digits at a time, so both colours must have the form #rrggbb; opacity
  // digits would be dropped. Halfway from #000000 to #ffffff a channel is 127.5, rounded to 128,
  // which gives #808080.
  const channel = (at: number) => {
    const [a = 0, b = 0] = [from, to].map(color => Number.parseInt(color.slice(at, at + 2), 16));
    return Math.round(a + (b - a) * share).toString(16);
  };
  return `#${[1, 3, 5].map(at => channel(at).padStart(2, '0')).join('')}`;
}

/**
 * Shared by `shaded` and `glow`, so that gradients within a picture never take each other's paint.
 * It keeps counting from picture to picture, so the ids in the text differ between drawings while
 * the look does not.
 */
let lastId = 0;

/** `shape` gets the paint of a gradient that runs through the colours from its top to its bottom. */
export function shaded(colors: string[], shape: (fill: string) => string): string {
  const id = `g${++lastId}`;
  // Needs at least two colours, as one would divide 0 by 0. Three colours sit at 0, 0.5 and 1.
  const stops = colors.map((color, index) => `<stop offset="${index / (colors.length - 1)}" stop-color="${color}"/>`);
  return `<linearGradient id="${id}" x2="0" y2="1">${stops.join('')}</linearGradient>${shape(`url(#${id})`)}`;
}

/**
 * Also used for water and sand, by giving a `top` at the horizon.
 */
export const sky = (colors: string[], top = 0, bottom = height): string =>
  shaded(colors, fill => `<rect y="${top}" width="${width}" height="${bottom - top}" fill="${fill}"/>`);

/** A soft light without an edge. */
export function glow(x: number, y: number, radius: number, color: string, strength = 1, flatness = 1): string {
  const id = `g${++lastId}`;
  // Opacity follows a squared cosine curve: full strength in the centre, a quarter of it halfway
  // out and 0 at the rim, where it levels off so that no edge shows.
  const stop = (at: number) =>
    `<stop offset="${at}" stop-color="${color}" stop-opacity="${(strength * (1 + Math.cos(at * Math.PI)) ** 2) / 4}"/>`;
  return `<radialGradient id="${id}">${times(13, index => stop(index / 12))}</radialGradient>
    <ellipse cx="${x}" cy="${y}" rx="${radius}" ry="${radius * flatness}" fill="url(#${id})"/>`;
}

export const disc = (x: number, y: number, radius: number, color: string, opacity = 1): string =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${color}" fill-opacity="${opacity}"/>`;

/**
 * Stars thin out and fade towards the horizon. The eighth power keeps most of them near a radius
 * of 0.8, with a rare one close to 3.4.
 */
export function stars(seed: number, count: number, horizon: number): string {
  const random = randomFrom(seed);
  return times(count, () => {
    const depth = random() ** 1.3;
    return disc(
      random() * width,
      depth * horizon,
      0.8 + random() ** 8 * 2.6,
      '#fff',
      (1 - depth) * (0.3 + random() * 0.7),
    );
  });
}

/** A height between about -1 and 1 for every x. Each octave adds finer detail; `isJagged` gives it peaks. */
export function terrain(seed: number, wavelength: number, octaves: number, isJagged = false): (x: number) => number {
  const random = randomFrom(seed);
  const knots = Array.from({ length: 1024 }, () => random() * 2 - 1);
  // The mask wraps the index round the 1024 knots, so a long or fine line never runs off the
  // array.
  const knot = (index: number) => knots[index & 1023]!;
  return x => {
    let sum = 0;
    for (let octave = 0; octave < octaves; octave++) {
      // Each octave is 2.1 times finer than the last, and the shift of 37.3 keeps them from all
      // starting on the same knot.
      const at = (x / wavelength) * 2.1 ** octave + octave * 37.3;
      // Expects x to be 0 or more, since the remainder of a negative number is negative.
      const part = at % 1;
      // Straight interpolation leaves corners at the knots, which make the peaks, while the cosine
      // rounds them off.
      const share = isJagged ? part : (1 - Math.cos(part * Math.PI)) / 2;
      sum += (knot(Math.floor(at)) * (1 - share) + knot(Math.floor(at) + 1) * share) * 0.48 ** octave;
    }
    return sum;
  };
}

/**
 * Takes a point every 4 pixels; the extra one puts the last point exactly on the right edge.
 */
const line = (heightAt: (x: number) => number): string =>
  `M${times(width / 4 + 1, index => `${index * 4},${heightAt(index * 4).toFixed(1)} `)}`;

/** Everything below a line, down to `bottom`. */
export const land = (heightAt: (x: number) => number, colors: string[], bottom = height): string =>
  shaded(colors, fill => `<path d="${line(heightAt)}V${bottom}H0Z" fill="${fill}"/>`);

export function fir(x: number, y: number, size: number, color: string): string {
  const tiers = 7;
  const side = (sign: number) =>
    times(tiers, tier => {
      // Each tier reaches further out than the one above, and the point that follows pulls back to
      // 45% of it, which cuts the notches between branches.
      const reach = (sign * size * 0.2 * (tier + 1)) / tiers;
      const level = y - size + (size * 0.92 * (tier + 1)) / tiers;
      return `${x + reach},${level} ${x + reach * 0.45},${level - size * 0.015} `;
    });
  // Each half starts half a pixel beyond the middle, so the two overlap and no seam shows between
  // them.
  const half = (sign: number) => `M${x - sign * 0.5},${y - size} ${side(sign)}${x - sign * 0.5},${y + size * 0.3}Z`;
  return `<path d="${half(1)}${half(-1)}" fill="${color}"/>`;
}
