import { landscapes } from './pictures/landscapes';
import { textures, themePictures } from './pictures/patterns';

/** With a dash, which no uploaded file's short id has. */
export const pictureId = (backgroundId: number) => `picture-${backgroundId}`;

const byBackground: Record<number, () => string> = {
  101: landscapes.alpineMorning,
  102: landscapes.mistyForest,
  103: landscapes.dunes,
  104: landscapes.meadows,
  105: landscapes.stillLake,
  106: landscapes.peach,
  107: landscapes.lagoon,
  151: landscapes.ridgesAtDusk,
  152: landscapes.northernLights,
  153: landscapes.moonlitSea,
  154: landscapes.nightForest,
  155: landscapes.desertNight,
  156: landscapes.afterglow,
  157: landscapes.deepWater,

  201: () => textures.dots('#f1eee6', '#cdc6b6'),
  202: () => textures.squares('#edf1f6', '#d5deea'),
  203: () => textures.waves('#e0eeee', '#c8dfe0'),
  204: () => textures.linen('#efe9df', '#dcd2c2'),
  251: () => textures.dots('#18191c', '#383b42'),
  252: () => textures.squares('#12233d', '#1e3658'),
  253: () => textures.waves('#112224', '#1b3437'),
  254: () => textures.linen('#1b1a1c', '#2b2a2e'),

  301: themePictures.lightGrid,
  302: themePictures.digitalRain,
  303: themePictures.embers,
};

/** The pictures that the catalogue begins with, as SVG, by the short id that stands for their file. */
export const drawings = new Map(Object.entries(byBackground).map(([id, draw]) => [pictureId(Number(id)), draw]));
