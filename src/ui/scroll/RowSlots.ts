type Key = string | number;

/** Tells which element shows which row. A row keeps its slot for as long as it is drawn. */
export class RowSlots {
  #slots = new Map<Key, number>();
  #nextSlot = 0;

  /**
   * Gives each of these rows a slot; all other rows are no longer drawn. With `handOn`, new rows take over slots of
   * rows that have gone, unless an element would have to move for it: a move costs a layout, and may cost the focus.
   */
  assign(keys: readonly Key[], handOn: boolean): number[] {
    const before = [...this.#slots];
    const staying = new Set(keys);
    let next = 0;
    const slots = keys.map(key => {
      const own = this.#slots.get(key);
      if (!handOn) return own ?? this.#nextSlot++;
      if (own !== undefined) {
        next = Math.max(next, before.findIndex(([other]) => other === key) + 1);
        return own;
      }
      const free = before[next];
      if (!free || staying.has(free[0])) return this.#nextSlot++;
      next++;
      return free[1];
    });
    this.#slots = new Map(keys.map((key, at) => [key, slots[at]!]));
    return slots;
  }
}
