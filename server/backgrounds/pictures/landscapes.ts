/*
 * Composes the landscape and colour-blend pictures as SVG text. Each scene joins strings from the
 * helpers, and the order of joining is the order of painting, so what comes later covers what came
 * before: sky first, then lights, then land or water. Positions are pixels on the shared canvas,
 * with y growing downwards. Shapes vary through seeded random numbers, so a scene looks the same
 * each time, but another seed or another order of the calls to `random` gives a different picture.
 */
import {
  disc,
  fir,
  glow,
  height,
  land,
  mix,
  picture,
  randomFrom,
  shaded,
  sky,
  stars,
  terrain,
  times,
  width,
} from './svg';

/**
 * Settings for a stack of ridges. `top` and `bottom` are the mean heights of the farthest and the
 * nearest ridge.
 */
interface Layers {
  seed: number;
  /**
   * Must be at least 2, because the distance of a ridge is worked out by dividing by `count - 1`.
   */
  count: number;
  top: number;
  bottom: number;
  far: string;
  near: string;
  mist: string;
  /**
   * How far, in pixels, the ridge line swings about its mean height. The nearest ridge uses only
   * 60% of it.
   */
  relief: number;
  kind: 'mountains' | 'hills' | 'forest';
  /** Where the land ends, at a shore. */
  ground?: number;
}

/** Ridge behind ridge, each paler with distance and with mist at its foot. */
function layers({ seed, count, top, bottom, far, near, mist, relief, kind, ground = height }: Layers): string {
  // Index 0 is the farthest ridge and is painted first, so nearer ones overlap it. With `top` 760,
  // `bottom` 1450, `relief` 170 and six ridges, the second has closeness 0.2, a mean height of 898
  // and a swing of about 156. Taking the minimum with `ground` keeps the line from dipping below a
  // shore, as a larger y lies lower.
  return times(count, index => {
    const closeness = index / (count - 1);
    // The exponent holds the middle ridges nearer to the far colour: closeness 0.4 takes a share
    // of only about 0.32.
    const color = mix(far, near, closeness ** 1.25);
    const isJagged = kind === 'mountains';
    // Mountains get seven octaves and straight slopes, the other kinds two octaves and rounded
    // ones. Stepping the seed by 11 gives the ridges of one scene different outlines.
    const shape = terrain(seed + index * 11, isJagged ? 430 + closeness * 300 : 800, isJagged ? 7 : 2, isJagged);
    const heightAt = (x: number) =>
      Math.min(top + (bottom - top) * closeness + shape(x) * relief * (1 - closeness * 0.4), ground);
    const random = randomFrom(seed + index);
    // Trees grow from 46 at the back to 256 at the front, faster towards the viewer because of the
    // square.
    const size = 46 + closeness ** 2 * 210;
    // The number of trees falls as they grow, so the rows stay about equally dense: 278 on the
    // farthest ridge, 50 on the nearest.
    const trees = times(kind === 'forest' ? Math.round((width / size) * 5) : 0, () => {
      const x = random() * width;
      // The foot is sunk below the ridge line, where the land painted afterwards hides it.
      return fir(x, heightAt(x) + size * 0.15, size * (0.55 + random() * 0.65), color);
    });
    // The farthest ridge fades 75% of the way into the mist, while the nearest keeps its own
    // colour down to the foot.
    const foot = mix(color, mist, 0.75 * (1 - closeness));
    // Trees come before the land so that it covers their feet. Repeating `foot` ends the fade two
    // thirds of the way down and leaves the rest even.
    return trees + land(heightAt, [color, mix(color, foot, 0.6), foot, foot], ground);
  });
}

/**
 * Three layers from wide to narrow. A radius of 62 gives a halo of 868, an inner glow of 217 and
 * the disc on top.
 */
const sun = (x: number, y: number, radius: number, color: string, halo: string) =>
  glow(x, y, radius * 14, halo, 0.7) + glow(x, y, radius * 3.5, color, 0.6) + disc(x, y, radius, color);

/**
 * Sixteen wide glows squashed to 7% of their width, which overlap into flat banks between `top`
 * and `bottom`.
 */
function clouds(seed: number, color: string, top: number, bottom: number): string {
  const random = randomFrom(seed);
  return times(16, () =>
    glow(random() * width, top + random() * (bottom - top), 300 + random() * 500, color, 0.5, 0.07),
  );
}

/** Streaks of light on water, widening towards the viewer. */
function glitter(seed: number, x: number, horizon: number, color: string): string {
  const random = randomFrom(seed);
  return times(420, () => {
    // Depth is 0 at the horizon and 1 at the lower edge. The power crowds the streaks towards the
    // horizon.
    const depth = random() ** 1.8;
    // The sum of three random numbers less 1.5 lies between -1.5 and 1.5 and is mostly near 0, so
    // the streaks gather below the light. The spread grows from 90 to 510.
    const offset = (random() + random() + random() - 1.5) * (90 + depth * 420);
    const size = `rx="${(14 + depth * 90) * (0.3 + random())}" ry="${0.9 + depth * 2.6}"`;
    const y = horizon + 4 + depth * (height - horizon);
    return `<ellipse cx="${x + offset}" cy="${y}" ${size} fill="${color}" fill-opacity="${(0.55 - depth * 0.4) * random()}"/>`;
  });
}

/** A scene above a lake that mirrors it. */
function mirrored(scene: string, shore: number, water: string): string {
  // The shore's height doubles as the seed, so moving the shore also changes the ripples.
  const random = randomFrom(shore);
  const ripples = times(160, () => {
    const depth = random() ** 1.5;
    const place = `cx="${random() * width}" cy="${shore + 6 + depth * (height - shore)}"`;
    return `<ellipse ${place} rx="${60 + random() * 300}" ry="${1 + depth * 2}" fill="#fff" fill-opacity="${random() * 0.08}"/>`;
  });
  // The matrix turns y into `shore * 2 - y`: with a shore at 1040, a sun at 640 is mirrored at
  // 1440. The scenes here end their land at the same height, which makes it meet its reflection.
  // `water` must be a six-digit colour, because two digits of opacity are added to it, letting the
  // reflection fade with depth.
  return `<g id="scene">${scene}</g><use href="#scene" transform="matrix(1 0 0 -1 0 ${shore * 2})"/>
    ${sky([`${water}55`, `${water}dd`], shore)}${ripples}`;
}

function curtains(seed: number, level: number, colors: string[]): string {
  // `sway` bends the lower edge in long waves, and `reach` varies length and brightness over short
  // distances.
  const [sway, reach] = [terrain(seed, 900, 2), terrain(seed + 1, 260, 4)];
  const ray = (x: number, fill: string) => {
    const length = 480 + reach(x) * 150;
    // The sine lets the curtain die away at both sides of the picture. Reading `reach` 3000
    // further on keeps brightness independent of length, and the lower limit of 0 is needed
    // because four octaves can sum to about -1.8.
    const opacity = Math.max(0.12 + reach(x + 3000) * 0.07, 0) * Math.sin((x / width) * Math.PI) ** 0.6;
    return `<rect x="${x}" y="${level + sway(x) * 190 - x * 0.08 - length}" width="22" height="${length}" fill="${fill}" fill-opacity="${opacity}"/>`;
  };
  // The rays stand 4 apart but are 22 wide, so they overlap into a veil. The gradient is fitted to
  // each rectangle, so a ray runs through all the colours over its own length, and transparent end
  // colours give it soft ends.
  return shaded(colors, fill => times(width / 4, index => ray(index * 4, fill)));
}

/** Each dune has a sharp crest, from which its shaded side winds down. */
function dunes(seed: number, far: string, near: string, shade: string): string {
  const random = randomFrom(seed);
  return times(9, index => {
    // Steps of 0.62, wrapped at 1, scatter the dunes across the width instead of lining them up:
    // 0.15, 0.77, 0.39, 0.01 and so on.
    const x = ((index * 0.62 + 0.15) % 1) * width + random() * 200;
    // From the first dune to the ninth the crest sinks from 800 to 1328, the reach grows from 800
    // to 1680 and the rise from 190 to 462, so nearer dunes are larger.
    const [y, reach, rise] = [800 + index * 66, 800 + index * 110, 190 + index * 34];
    const slope = (sign: number) =>
      `M${x},${y}c${sign * reach * 0.25},${rise * 0.1} ${sign * reach * 0.45},${rise * 0.8} ${sign * reach * 1.6},${rise}V${height}`;
    // Both sides close along this same winding edge, which leaves no gap between the lit side and
    // the shaded one.
    const crest = `H${x + reach * 0.1}L${x - reach * 0.22},${y + rise * 1.5}C${x - reach * 0.3},${y + rise * 0.8} ${x + reach * 0.22},${y + rise * 0.6} ${x},${y}`;
    const side = (sign: number, color: string) => `<path d="${slope(sign)}${crest}" fill="${color}"/>`;
    const color = mix(far, near, index / 8);
    return side(1, color) + side(-1, mix(color, shade, 0.2 + index * 0.03));
  });
}

/**
 * Lights are placed in shares of the picture and may lie outside it. A y of 1.1 means 1760, below
 * the lower edge, so only the upper part of that light shows.
 */
const blend = (ground: string[], ...lights: [x: number, y: number, color: string][]) =>
  picture(sky(ground) + lights.map(([x, y, color]) => glow(x * width, y * height, 2100, color, 0.95)).join(''));

export const landscapes = {
  alpineMorning: () =>
    picture(
      sky(['#a9c8ea', '#d9e0f0', '#fbe3d6', '#fdebd3'], 0, 1100) +
        sun(1820, 560, 62, '#fffaf0', '#ffe9d2') +
        clouds(3, '#ffffff', 160, 600) +
        layers({
          seed: 12,
          count: 6,
          top: 760,
          bottom: 1450,
          far: '#c3c9e4',
          near: '#41608f',
          mist: '#f6e6e2',
          relief: 170,
          kind: 'mountains',
        }),
    ),
  mistyForest: () =>
    picture(
      sky(['#cfe3df', '#eef2e4', '#fbf5dc'], 0, 1100) +
        sun(760, 470, 56, '#fffdf2', '#fff6d6') +
        layers({
          seed: 5,
          count: 6,
          top: 760,
          bottom: 1560,
          far: '#c5dbd0',
          near: '#28564f',
          mist: '#eef3e4',
          relief: 110,
          kind: 'forest',
        }),
    ),
  // The second sky, from 930 down, is the sand behind the dunes. The call to `dunes` reaches the
  // function above, not this property.
  dunes: () =>
    picture(
      sky(['#b9d4e2', '#efe2d6', '#fbdcbc'], 0, 1000) +
        sun(1900, 590, 74, '#fff8e8', '#ffe6c2') +
        sky(['#f5d5b2', '#e0a070'], 930) +
        dunes(8, '#f5d3ab', '#e29a5c', '#8f4f4a'),
    ),
  meadows: () =>
    picture(
      sky(['#93c6ec', '#c9e4f3', '#f6f6dd'], 0, 1100) +
        clouds(9, '#ffffff', 120, 720) +
        clouds(4, '#ffffff', 300, 700) +
        layers({
          seed: 31,
          count: 6,
          top: 900,
          bottom: 1450,
          far: '#c2dcc8',
          near: '#4f9556',
          mist: '#e9efae',
          relief: 100,
          kind: 'hills',
        }),
    ),
  stillLake: () =>
    picture(
      mirrored(
        sky(['#b4c6ec', '#e6d3ea', '#fddbd0', '#feebcf'], 0, 1040) +
          sun(1280, 640, 58, '#fffaf0', '#ffe4cc') +
          layers({
            seed: 44,
            count: 4,
            top: 790,
            bottom: 1000,
            far: '#d3c3df',
            near: '#6f77ab',
            mist: '#f8dcd8',
            relief: 130,
            kind: 'mountains',
            ground: 1040,
          }),
        1040,
        '#a9b6e0',
      ),
    ),
  peach: () => blend(['#fbe3d4', '#e6d6f2'], [0.95, 0, '#ffc9a3'], [0, 0.35, '#f8c4d6'], [0.7, 1.1, '#b9c8f5']),
  lagoon: () => blend(['#e2f3ee', '#cfe3f6'], [0, 0, '#b4e8d5'], [1, 0.3, '#f7f1cf'], [0.35, 1.15, '#9cc6ee']),

  ridgesAtDusk: () =>
    picture(
      sky(['#1c2150', '#4c3a78', '#b85f80', '#f6a571'], 0, 1000) +
        stars(2, 160, 520) +
        sun(1700, 790, 70, '#ffe2b0', '#ff9d6b') +
        layers({
          seed: 21,
          count: 6,
          top: 880,
          bottom: 1470,
          far: '#9a5a86',
          near: '#121330',
          mist: '#c9718a',
          relief: 150,
          kind: 'mountains',
        }),
    ),
  northernLights: () =>
    picture(
      mirrored(
        sky(['#050a1c', '#0a1c38', '#12424f'], 0, 1180) +
          stars(7, 700, 1100) +
          glow(1300, 800, 1500, '#2fd6a0', 0.25, 0.45) +
          curtains(6, 900, ['#7a4ce000', '#7a5ce055', '#35d8c0aa', '#5cf7b0', '#5cf7b000']) +
          curtains(19, 640, ['#b04ce000', '#8a5ce044', '#35b8d066', '#4ce7b899', '#4ce7b800']) +
          layers({
            seed: 9,
            count: 3,
            top: 1010,
            bottom: 1140,
            far: '#16384c',
            near: '#050d18',
            mist: '#1d5560',
            relief: 120,
            kind: 'mountains',
            ground: 1180,
          }),
        1180,
        '#040a16',
      ),
    ),
  // The sea is painted after the clouds and covers what hangs below the horizon at 980. The glow
  // and the glitter share the moon's x of 1780, so all three have to be moved together.
  moonlitSea: () =>
    picture(
      sky(['#080f26', '#14264d', '#35527f'], 0, 980) +
        stars(11, 520, 900) +
        sun(1780, 430, 58, '#f3f1e4', '#4a6aa3') +
        clouds(14, '#56719f', 560, 920) +
        sky(['#223d66', '#0f2042', '#060d20'], 980) +
        glow(1780, 1080, 620, '#7c9acb', 0.3, 0.9) +
        glitter(4, 1780, 980, '#e8eefc'),
    ),
  nightForest: () =>
    picture(
      sky(['#06141f', '#0f2f3d', '#2c6264'], 0, 1050) +
        stars(15, 560, 850) +
        sun(700, 400, 46, '#eef6ea', '#2f6a70') +
        layers({
          seed: 17,
          count: 5,
          top: 900,
          bottom: 1560,
          far: '#245459',
          near: '#040f14',
          mist: '#35706e',
          relief: 100,
          kind: 'forest',
        }),
    ),
  desertNight: () =>
    picture(
      sky(['#0c0d26', '#26214d', '#6b4470'], 0, 1000) +
        glow(900, 330, 1300, '#6a5cb0', 0.3, 0.25) +
        stars(23, 1100, 900) +
        sky(['#553a66', '#2a1f44'], 930) +
        dunes(14, '#5c406e', '#33264f', '#07061a'),
    ),
  afterglow: () => blend(['#6d5590', '#22384c'], [0.95, -0.05, '#e89a7c'], [0.2, 0.2, '#8a5f92'], [0, 1.1, '#1f3d52']),
  deepWater: () => blend(['#0d2440', '#080f22'], [0.1, 0, '#14606e'], [1, 0.55, '#2c2a70'], [0.3, 1.2, '#0a1830']),
};
