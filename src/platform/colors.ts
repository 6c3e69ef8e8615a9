const rgbForm = /^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*(?:,\s*([\d.]+)\s*)?\)$/i;
const hexForm = /^#?([\da-f]{3}|[\da-f]{6})$/i;

/** Answers in the form that it was given; a colour in any other form than hex or rgb comes back as it is. */
function shiftChannels(color: string, difference: number) {
  const shift = (channel: number) => Math.min(255, Math.max(0, channel + difference));

  const rgb = rgbForm.exec(color.trim());
  if (rgb) {
    const channels = rgb.slice(1, 4).map(Number).map(shift).join(', ');
    return rgb[4] ? `rgba(${channels}, ${rgb[4]})` : `rgb(${channels})`;
  }
  const digits = hexForm.exec(color.trim())?.[1];
  if (!digits) return color;
  const pairs = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  return `#${pairs.replace(/../g, pair => shift(Number.parseInt(pair, 16)).toString(16).padStart(2, '0'))}`;
}

export const getLighterColor = (color: string, ratio: number) => shiftChannels(color, Math.round(256 * ratio));
export const getDarkerColor = (color: string, ratio: number) => shiftChannels(color, -Math.round(256 * ratio));
