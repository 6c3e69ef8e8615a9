/** Some of a list's entries: the listed ones or, with `selectAll`, all that pass the filter except the listed ones. */
export class EntrySelection {
  selectAll = false;
  /** In the order of choosing. */
  #listed = new Set<string>();
  /** Exceptions that the filtered count does not hold, and that therefore take nothing from it. */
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

  /** An entry that is listed again moves to the end. */
  set(uuid: string, isSelected: boolean): void {
    this.#listed.delete(uuid);
    this.#uncounted.delete(uuid);
    if (isSelected !== this.selectAll) this.#listed.add(uuid);
  }

  /**
   * For an entry that has come or gone by itself: nobody chose it, and one that is gone can no longer be acted on.
   * Says whether that concerned the selection.
   */
  exclude(uuid: string, isCounted: boolean): boolean {
    if (!this.selectAll) return !isCounted && this.#listed.delete(uuid);
    this.set(uuid, false);
    if (!isCounted) this.#uncounted.add(uuid);
    return true;
  }
}
