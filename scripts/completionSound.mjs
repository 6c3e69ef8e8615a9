// Writes the sound of a completed task: two soft bell notes, a fourth apart.
import { writeFileSync } from 'node:fs';

const RATE = 22_050;
const SECONDS = 0.45;
const notes = [
  { start: 0, hertz: 987.77, volume: 0.22 },
  { start: 0.075, hertz: 1318.51, volume: 0.28 },
];

function bell(time, hertz) {
  if (time < 0) return 0;
  const partial = (multiple, decay) => Math.sin(2 * Math.PI * hertz * multiple * time) * Math.exp(-decay * time);
  return Math.min(time / 0.004, 1) * (partial(1, 11) + 0.25 * partial(2, 22) + 0.08 * partial(3, 35));
}

const samples = Int16Array.from({ length: RATE * SECONDS }, (_, index) => {
  const time = index / RATE;
  const fadeOut = Math.min((SECONDS - time) / 0.08, 1);
  return 32_767 * fadeOut * notes.reduce((sum, note) => sum + note.volume * bell(time - note.start, note.hertz), 0);
});

const text = value => Buffer.from(value);
const u16 = (...values) => Buffer.from(Uint16Array.from(values).buffer);
const u32 = (...values) => Buffer.from(Uint32Array.from(values).buffer);
const chunk = (name, ...parts) => Buffer.concat([text(name), u32(Buffer.concat(parts).length), ...parts]);

// Uncompressed, one channel, 16 bits.
const format = chunk('fmt ', u16(1, 1), u32(RATE, RATE * 2), u16(2, 16));
writeFileSync(
  new URL('../public/sounds/task-complete.wav', import.meta.url),
  chunk('RIFF', text('WAVE'), format, chunk('data', Buffer.from(samples.buffer))),
);
