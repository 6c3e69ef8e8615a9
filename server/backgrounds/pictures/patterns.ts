/*
 * Draws the repeating textures and the full-size theme pictures as SVG text. A texture is a small
 * square filled with a ground colour and overlaid with dots or lines, whose spacing has to divide
 * the edge for neighbouring tiles to join. The theme pictures layer gradients, strokes and glows
 * over the whole canvas. Irregular details come from fixed seeds, so they repeat on each drawing.
 */
import { disc, glow, height, picture, randomFrom, sky, times, width } from './svg';

/**
 * Divisible by the steps in use: 24 for dots and squares, 20 for rows of waves, 60 for a full wave
 * and 2 for threads.
 */
const edge = 240;

const tile = (ground: string, content: string) =>
  picture(`<rect width="${edge}" height="${edge}" fill="${ground}"/>${content}`, edge, edge);

const strokes = (path: string, ink: string, thickness = 1, opacity = 1) =>
  `<path d="${path}" fill="none" stroke="${ink}" stroke-width="${thickness}" stroke-opacity="${opacity}"/>`;

/** Squares that repeat without a seam. */
export const textures = {
  // Centres run from 12 to 228, half a step from either edge, so the gap across a seam is 24 as
  // well.
  dots: (ground: string, ink: string) =>
    tile(
      ground,
      times(100, index => disc(12 + (index % 10) * 24, 12 + Math.floor(index / 10) * 24, 1.6, ink)),
    ),
  // The half pixel lets a line one pixel wide fill a single row of pixels instead of blurring over
  // two.
  squares: (ground: string, ink: string) =>
    tile(
      ground,
      strokes(
        times(10, index => `M0 ${index * 24 + 0.5}H${edge}M${index * 24 + 0.5} 0V${edge}`),
        ink,
      ),
    ),
  // Each `t` mirrors the arc before it, so crests and troughs alternate. Twelve arcs of 30 run
  // from -60 to 300, past both edges, so no line ends inside the tile.
  waves: (ground: string, ink: string) =>
    tile(
      ground,
      strokes(
        times(14, row => `M-60 ${row * 20 - 10}q15 -10 30 0${' t30 0'.repeat(11)}`),
        ink,
        1.5,
      ),
    ),
  linen(ground: string, ink: string) {
    const random = randomFrom(3);
    // Random opacity up to 0.7 makes the weave uneven, yet each thread crosses the whole tile at
    // one strength and so meets itself at the seam.
    const thread = (path: string) => strokes(path, ink, 1, random() * 0.7);
    return tile(
      ground,
      times(edge / 2, index => thread(`M0 ${index * 2 + 0.5}H${edge}`) + thread(`M${index * 2 + 0.5} 0V${edge}`)),
    );
  },
};

/** The pictures of the themes that bring their own colours. */
export const themePictures = {
  lightGrid() {
    const horizon = 900;
    // Ray 30 is vertical. The others stand 46 apart at the horizon and 420 apart at the lower
    // edge, which gives the perspective.
    const rays = times(
      61,
      index => `M${width / 2 + (index - 30) * 46} ${horizon}L${width / 2 + (index - 30) * 420} ${height}`,
    );
    // The power crowds the rungs near the horizon: rung 0 lies at 900, rung 5 at about 950 and
    // rung 15 at 1600.
    const rungs = times(16, index => `M0 ${horizon + (index / 15) ** 2.4 * (height - horizon)}H${width}`);
    return picture(
      sky(['#060b12', '#0c141f', '#0d2432', '#0c141f']) +
        strokes(rays + rungs, '#127a8f', 2) +
        sky(['#0d2432', '#0c141f00'], horizon - 2) +
        glow(width / 2, horizon, 2200, '#18cae6', 0.45, 0.16) +
        glow(width / 2, horizon, 1700, '#b8f4ff', 0.9, 0.004),
    );
  },
  digitalRain() {
    const random = randomFrom(8);
    const bars = ['h12', 'v18', 'm12 0v18', 'm0 9h12', 'm0 18h12', 'l12 18', 'm6 0v18'];
    // Each of the seven strokes is drawn with a chance of 42%, which makes up a new sign on each
    // call.
    const sign = (x: number, y: number) => bars.map(bar => (random() < 0.42 ? `M${x} ${y}${bar}` : '')).join('');
    const drop = () => {
      // Columns are 28 apart and rows 30. Starting up to 14 rows above the picture lets some drops
      // enter it already under way.
      const [x, y] = [Math.floor(random() * 92) * 28, Math.floor(random() * 70 - 14) * 30];
      const [length, strength] = [8 + Math.floor(random() * 22), 0.2 + random() ** 2 * 0.7];
      return times(length, index => {
        const ink = index === length - 1 ? '#c8ffd0' : '#03d504';
        // Signs brighten down the drop, and the last one has the full strength and the pale ink.
        return strokes(sign(x, y + index * 30), ink, 2, (strength * (index + 1)) / length);
      });
    };
    return picture(sky(['#0d0e0e', '#11201a']) + times(150, drop));
  },
  embers() {
    const [x, y] = [1900, 1080];
    // Every third ring, from the first on, is thick and orange. Opacity falls from 0.8 to 0.15
    // over the eleven rings, and by a fourteenth it would be negative.
    const ring = (index: number) =>
      `<circle cx="${x}" cy="${y}" r="${170 + index ** 1.6 * 46}" fill="none" stroke="${index % 3 ? '#850319' : '#de5816'}"
        stroke-width="${index % 3 ? 3 : 10}" stroke-dasharray="${120 + index * 90} ${24 + index * 14}" stroke-opacity="${0.8 - index * 0.065}"/>`;
    return picture(
      sky(['#130402', '#171717']) +
        glow(x, y, 2000, '#850319', 0.65) +
        glow(x, y, 420, '#de5816', 0.8) +
        times(11, ring),
    );
  },
};
