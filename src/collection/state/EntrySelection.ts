/**
 * A selection among a list's entries. It consists of the listed entries or, with `selectAll`, of all that pass the
 * filter except the listed ones.
 */
export class EntrySelection {
  selectAll = false;
  /** In the order in which they were chosen. */
  #listed = new Set<string>();
  /** Exceptions that the filtered count does not contain. They must not be subtracted from it. */
  readonly #uncounted = new Set<string>();

  get uuids(): string[] {
    return [...this.#listed];
  }

  get isAll(): boolean {
    return this.selectAll && this.#listed.size === this.#uncounted.size;
  }

  has(uuid: string): boolean {
    return this.#listed.has(uuid) !== this.selectAll;
  }

  count(filteredCount: number): number {
    return this.selectAll ? Math.max(0, filteredCount - this.#listed.size + this.#uncounted.size) : this.#listed.size;
  }

  replace(uuids: readonly string[], selectAll = false): void {
    this.selectAll = selectAll;
    this.#listed = new Set(uuids);
    this.#uncounted.clear();
  }

  reverse(): void {
    this.replace(
      this.uuids.filter(uuid => !this.#uncounted.has(uuid)),
      !this.selectAll,
    );
  }

  /** An entry that is selected again moves to the end of the order. */
  set(uuid: string, isSelected: boolean): void {
    this.#listed.delete(uuid);
    this.#uncounted.delete(uuid);
    if (isSelected !== this.selectAll) this.#listed.add(uuid);
  }

  /**
   * To be called for an entry that has appeared or disappeared without the person's doing. A new one must not become
   * selected, since nobody has chosen it, and one that is gone cannot stay selected. True when this has changed the
   * selection.
   */
  exclude(uuid: string, isCounted: boolean): boolean {
    if (!this.selectAll) return !isCounted && this.#listed.delete(uuid);
    this.set(uuid, false);
    if (!isCounted) this.#uncounted.add(uuid);
    return true;
  }
}
