export interface ArrayDiff<T> {
  addedArrayElements: T[];
  removedArrayElements: T[];
  /** By identifier, the elements that stand at another index now. */
  changedPositionMap: Record<string, { fromIndex: number; toIndex: number }>;
}

/** What was added, removed and moved. Elements without an identifier (0 and "" are none) are left out. */
export function diffArrayWithObjects<T extends object>(
  newArray: readonly (T | null | undefined)[],
  oldArray: readonly (T | null | undefined)[],
  getIdentifier: keyof T | ((element: T) => unknown) = 'id' as keyof T,
): ArrayDiff<T> {
  const identified = (array: typeof newArray) =>
    array.flatMap((element, index) => {
      const id = element && (typeof getIdentifier === 'function' ? getIdentifier(element) : element[getIdentifier]);
      return element && id ? [{ element, id, index }] : [];
    });
  const [now, before] = [identified(newArray), identified(oldArray)];
  const firstNewIndex = new Map(now.toReversed().map(({ id, index }) => [id, index]));
  const oldIds = new Set(before.map(({ id }) => id));

  return {
    addedArrayElements: now.filter(({ id }) => !oldIds.has(id)).map(({ element }) => element),
    removedArrayElements: before.filter(({ id }) => !firstNewIndex.has(id)).map(({ element }) => element),
    changedPositionMap: Object.fromEntries(
      before.flatMap(({ id, index: fromIndex }) => {
        const toIndex = firstNewIndex.get(id) ?? fromIndex;
        return toIndex === fromIndex ? [] : [[String(id), { fromIndex, toIndex }]];
      }),
    ),
  };
}

/** In place; the element stands at `toIndex` afterwards. */
export function moveInArray<T>(array: T[], fromIndex: number, toIndex: number): T[] {
  if (fromIndex !== toIndex) array.splice(toIndex, 0, ...array.splice(fromIndex, 1));
  return array;
}

/** In place; the anchor ends up directly before the moved element. With -1, null or an unknown anchor it goes first. */
export function moveObjectInArrayInFrontOfAnchor<T extends object>(
  array: T[],
  objectToSortIdentifier: unknown,
  beforeAnchorIdentifier: unknown,
  identifier: keyof T = 'id' as keyof T,
): void {
  const indexOf = (id: unknown) => array.findIndex(element => element[identifier] === id);
  const index = indexOf(objectToSortIdentifier);
  if (index < 0) return;
  const moved = array.splice(index, 1);
  const hasAnchor = beforeAnchorIdentifier !== -1 && beforeAnchorIdentifier != null;
  array.splice(hasAnchor ? indexOf(beforeAnchorIdentifier) + 1 : 0, 0, ...moved);
}
