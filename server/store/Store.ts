/** Texts under keys, which outlast the server. */
export interface Store {
  read(): Iterable<[key: string, text: string]>;
  /** All of the changes or none. A key without a text is removed. */
  write(changes: ReadonlyMap<string, string | undefined>): void;
}

/** Why a server does not start on a store, in words for whoever started it. */
export class StoreError extends Error {}

/** For tests and pictures: it lasts as long as somebody holds it. */
export class MemoryStore implements Store {
  private readonly texts = new Map<string, string>();

  read(): Iterable<[string, string]> {
    return this.texts;
  }

  write(changes: ReadonlyMap<string, string | undefined>): void {
    for (const [key, text] of changes) {
      if (text === undefined) this.texts.delete(key);
      else this.texts.set(key, text);
    }
  }
}
