import { render } from 'preact';
import '@/css/app.css';
import { seededRandom } from '@/shared/testing/seededRandom';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VirtualList } from '@/ui/scroll/VirtualList';

export interface Frame {
  /**
   * From the scroll event to the frame's end. Rows are also drawn in resize observers, so layout and paint count too.
   */
  scripting: number;
  rows: number;
  hasGap: boolean;
}

declare global {
  /** Scrolls for `seconds`, starting at a share of the list's length; a negative speed goes up. */
  var scrollList: (run: { from: number; speed: number; seconds: number }) => Promise<Frame[]>;
  /** The time of each of 200 changes of one row in a list of that length. */
  var changeRows: (length: number) => Promise<number[]>;
}

const random = seededRandom(1);
const makeTasks = (length: number) =>
  Array.from({ length }, (_, id) => ({
    id,
    title: `Task ${id} ${'with a few more words '.repeat(random.below(4) ** 3)}`,
    note: random.below(3) ? undefined : 'Tomorrow',
  }));
type Task = ReturnType<typeof makeTasks>[number];

const keyOf = (task: Task) => task.id;
const drawTask = (task: Task) => (
  <VoxnikUiListRow
    icon="vx vx-edit"
    title={task.title}
    subTitle={task.note}
    right={task.id}
    multiline
    onClick={() => {}}
  />
);
const show = (tasks: Task[]) =>
  render(
    <VirtualList id="pane" style="height:100vh" rows={tasks} keyOf={keyOf} rowHeight={38}>
      {drawTask}
    </VirtualList>,
    document.body,
  );
const nextFrame = () => new Promise<number>(requestAnimationFrame);
const frameEnd = () =>
  new Promise(resolve => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = resolve;
    port2.postMessage(null);
  });
const getPane = () => document.getElementById('pane')!;

globalThis.scrollList = async ({ from, speed, seconds }) => {
  show(makeTasks(20_000));
  const pane = getPane();
  pane.scrollTop = from * pane.scrollHeight;
  await nextFrame();

  // Scroll events are the first thing in a frame.
  let scrolledAt: number | undefined;
  const noteScroll = () => (scrolledAt ??= performance.now());
  addEventListener('scroll', noteScroll, true);
  const frames: Frame[] = [];
  let last = await nextFrame();
  for (const end = last + seconds * 1000; last < end;) {
    scrolledAt = undefined;
    const now = await nextFrame();
    const boxes = [...pane.querySelectorAll('[role=listitem]')].map(row => row.getBoundingClientRect());
    const hasGap =
      !(boxes[0]!.top <= 0 && boxes.at(-1)!.bottom >= innerHeight) ||
      boxes.some((box, at) => at > 0 && Math.abs(box.top - boxes[at - 1]!.bottom) > 0.5);
    pane.scrollTop += (speed * (now - last)) / 1000;
    last = now;
    await frameEnd();
    if (scrolledAt !== undefined)
      frames.push({ scripting: performance.now() - scrolledAt, rows: boxes.length, hasGap });
  }
  removeEventListener('scroll', noteScroll, true);
  return frames;
};

globalThis.changeRows = async length => {
  let tasks = makeTasks(length);
  render(null, document.body);
  show(tasks);
  getPane().scrollTop = (length / 2) * 38;
  const times: number[] = [];
  for (let round = 0; round < 200; round++) {
    await nextFrame();
    tasks = tasks.toSpliced(length / 2 + 5, 0, { id: length + round, title: 'New', note: undefined });
    const start = performance.now();
    show(tasks);
    await Promise.resolve();
    times.push(performance.now() - start);
  }
  return times;
};
