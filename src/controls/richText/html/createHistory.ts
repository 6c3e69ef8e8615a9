interface Snapshot {
  content: Node;
  /** The path to the caret: the index of a child on each level, and the offset at the end. */
  caret: number[];
}

const MOST_STEPS = 100;
/** In ms. Changes of the same kind that follow each other within this time are undone together. */
const PAUSE = 800;

/** Undo and redo for an editable element. The browser's own do not know what scripts have inserted. */
export function createHistory(surface: HTMLElement) {
  const past: Snapshot[] = [];
  let future: Snapshot[] = [];
  let last: { kind?: string; time: number } = { time: 0 };

  function take(): Snapshot {
    const { focusNode, focusOffset } = getSelection()!;
    const isInside = surface.contains(focusNode);
    const caret = [isInside ? focusOffset : surface.childNodes.length];
    for (let node = isInside ? focusNode! : surface; node !== surface; node = node.parentNode!)
      caret.unshift([...node.parentNode!.childNodes].indexOf(node as ChildNode));
    return { content: surface.cloneNode(true), caret };
  }

  function step(from: Snapshot[], to: Snapshot[]) {
    const snapshot = from.pop();
    if (!snapshot) return false;
    to.push(take());
    last = { time: 0 };
    surface.replaceChildren(...snapshot.content.childNodes);
    const node = snapshot.caret.slice(0, -1).reduce<Node>((parent, index) => parent.childNodes[index]!, surface);
    getSelection()!.collapse(node, snapshot.caret.at(-1));
    return true;
  }

  return {
    /**
     * To be called before each change. Successive changes of the same kind become one step. A change without a kind is
     * always a step of its own.
     */
    remember(kind?: string) {
      const goesOn = kind && kind === last.kind && Date.now() - last.time < PAUSE;
      last = { kind, time: Date.now() };
      future = [];
      if (!goesOn && past.push(take()) > MOST_STEPS) past.shift();
    },
    /** False when there was nothing to undo. */
    undo: () => step(past, future),
    redo: () => step(future, past),
  };
}
