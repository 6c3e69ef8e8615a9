import type { Checklist } from '../records/entry';
import { mergeOrder } from './mergeOrder';
import { mergeMap } from './mergeSettings';
import { Versions } from './Versions';

type Item = Checklist['items'][number];

/**
 * The held checklists with what an edit has changed since `base`. No text that somebody has typed is lost: a checklist
 * that one has deleted while the other wrote in it stays, with only the new items.
 */
export function mergeChecklists(held: Checklist[], edited: Checklist[], base: Checklist[]): Checklist[] {
  const versions = new Versions(held, edited, base, checklist => checklist.uuid);
  const merged = new Map<string, Checklist>();
  for (const key of new Set([...versions.held.keys(), ...versions.edited.keys()])) {
    const [theirs, mine, before] = [versions.held.get(key), versions.edited.get(key), versions.base.get(key)];
    const items = mergeItems(theirs?.items ?? [], mine?.items ?? [], before?.items ?? []);
    if (theirs && mine) merged.set(key, { ...mergeMap({ ...theirs }, { ...mine }, { ...before }), items });
    else if (!before || items.length) merged.set(key, { ...(theirs ?? mine!), items });
  }
  const staying = (version: Map<string, Checklist>) => [...version.keys()].filter(key => merged.has(key));
  const inBoth = staying(versions.base).filter(key => versions.held.has(key) && versions.edited.has(key));
  return mergeOrder(staying(versions.held), staying(versions.edited), inBoth).map(key => merged.get(key)!);
}

/**
 * An item is known by its text, so two who reword the same one both keep theirs. A tick that one has set follows the
 * other's rewording, by the item's position.
 */
function mergeItems(held: Item[], edited: Item[], base: Item[]): Item[] {
  const versions = new Versions(held, edited, base, item => item.text);
  const [rewordedByMe, rewordedByThem] = [
    formerKeys(versions.edited, versions.base),
    formerKeys(versions.held, versions.base),
  ];
  return versions.mergedKeys().map(key => {
    const formerKey = rewordedByMe.get(key) ?? rewordedByThem.get(key) ?? key;
    const [theirs, mine] = [versions.held, versions.edited].map(version => version.get(key) ?? version.get(formerKey));
    const wasChecked = versions.base.get(formerKey)?.checked ?? false;
    const { text } = versions.held.get(key) ?? versions.edited.get(key)!;
    return { text, checked: mine && mine.checked !== wasChecked ? mine.checked : (theirs ?? mine!).checked };
  });
}

/** For each new text that stands where one of `base` has gone, the key of that one. */
function formerKeys(version: Map<string, Item>, base: Map<string, Item>): Map<string, string> {
  const baseKeys = [...base.keys()];
  const places = new Map(baseKeys.map((key, place) => [key, place]));
  const former = new Map<string, string>();
  let next = 0;
  for (const key of version.keys()) {
    const [place, candidate] = [places.get(key), baseKeys[next]];
    if (place !== undefined) next = place + 1;
    else if (candidate !== undefined && !version.has(candidate)) former.set(key, baseKeys[next++]!);
  }
  return former;
}
