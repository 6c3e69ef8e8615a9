/**
 * The held items with what an edit has added, removed and moved since `base`. What others have removed stays away, and
 * what they have added at the same place comes first. No list may name an item twice.
 */
export function mergeOrder<Item>(held: readonly Item[], edited: readonly Item[], base: readonly Item[]): Item[] {
  const [inHeld, inEdited, inBase] = [new Set(held), new Set(edited), new Set(base)];
  const unmoved = longestRunInOrder(edited, base);
  const placed = new Set(
    edited.filter(item => (inBase.has(item) ? inHeld.has(item) && !unmoved.has(item) : !inHeld.has(item))),
  );

  const atTop: Item[] = [];
  const atEnd: Item[] = [];
  const below = new Map<Item, Item[]>();
  let run = atTop;
  for (const item of edited) {
    if (placed.has(item)) run.push(item);
    else if (item === base.at(-1) && item === edited.findLast(each => !placed.has(each))) run = atEnd;
    else if (inHeld.has(item)) below.set(item, (run = []));
  }

  const runs: Item[][] = [];
  let waiting = atTop;
  for (const item of held.filter(each => !placed.has(each))) {
    const isTheirs = !inBase.has(item) && !inEdited.has(item);
    if (!isTheirs) {
      runs.push(waiting);
      waiting = below.get(item) ?? [];
    }
    if (isTheirs || inEdited.has(item)) runs.push([item]);
  }
  return [...runs, waiting, atEnd].flat() as Item[];
}

/** The most items that still stand in the order of `base`; the others were moved. It takes n log n steps. */
function longestRunInOrder<Item>(edited: readonly Item[], base: readonly Item[]): Set<Item> {
  type Link = { place: number; previous?: Link };
  const places = new Map(base.map((item, place) => [item, place]));
  /** For each length, the run of that length which ends earliest in `base`. */
  const ends: Link[] = [];
  for (const place of edited.flatMap(item => places.get(item) ?? [])) {
    let [low, high] = [0, ends.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (ends[middle]!.place < place) low = middle + 1;
      else high = middle;
    }
    ends[low] = { place, previous: ends[low - 1] };
  }
  const run = new Set<Item>();
  for (let link = ends.at(-1); link; link = link.previous) run.add(base[link.place]!);
  return run;
}
