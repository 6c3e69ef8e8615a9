interface Stack {
  host?: Element;
  /** Bottom first. */
  contents: Element[];
}

/** For each name, keeps the topmost content inside the host. Hosts and contents may come in either order. */
export class PortalStacks {
  readonly #stacks = new Map<string, Stack>();

  add(name: string, content: Element, place: 'top' | 'bottom'): () => void {
    this.#change(name, ({ contents }) => (place === 'top' ? contents.push(content) : contents.unshift(content)));
    return () => this.#change(name, ({ contents }) => contents.splice(contents.indexOf(content), 1));
  }

  showIn(name: string, host: Element): () => void {
    this.#change(name, stack => (stack.host = host));
    return () =>
      this.#change(name, stack => {
        if (stack.host === host) stack.host = undefined;
      });
  }

  #change(name: string, edit: (stack: Stack) => unknown) {
    const stack = this.#stacks.get(name) ?? { contents: [] };
    this.#stacks.set(name, stack);
    edit(stack);
    const top = stack.contents.at(-1);
    // Putting the same element in again would take the focus from it.
    if (stack.host && stack.host.firstChild !== top) stack.host.replaceChildren(...(top ? [top] : []));
  }
}
