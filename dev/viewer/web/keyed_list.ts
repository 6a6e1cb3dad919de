/** Keeps one part for each item that has an id, so that an update leaves focus, typing and pictures alone. */
export class KeyedList<Item extends { readonly id: number }, Part extends { readonly element: Element }> {
  private readonly parts = new Map<number, Part>();
  private readonly create: (item: Item) => Part;

  constructor(create: (item: Item) => Part) {
    this.create = create;
  }

  get(id: number): Part | undefined {
    return this.parts.get(id);
  }

  find(matches: (part: Part) => boolean): Part | undefined {
    return this.parts.values().find(matches);
  }

  /** Removes the elements of items that are gone, and gives each item's part. */
  update(items: readonly Item[]): [Item, Part][] {
    for (const [id, { element }] of this.parts) {
      if (items.some((item) => item.id === id)) continue;
      element.remove();
      this.parts.delete(id);
    }
    return items.map((item) => {
      const part = this.parts.get(item.id) ?? this.create(item);
      this.parts.set(item.id, part);
      return [item, part];
    });
  }
}
