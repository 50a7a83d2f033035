/** Texts under keys, which outlast the server. */
export interface Store {
  /** Nobody will ever read it: then nothing needs to be put into texts. */
  readonly isForgetful?: boolean;
  read(): Iterable<[key: string, text: string]>;
  /** All of the changes or none. A key without a text is removed. */
  write(changes: ReadonlyMap<string, string | undefined>): void;
}

/** Why a server does not start on a store, in words for whoever started it. */
export class StoreError extends Error {}

/** For pictures and figures: their world ends with its server. */
export class NoStore implements Store {
  readonly isForgetful = true;

  read(): Iterable<[string, string]> {
    return [];
  }

  write(): void {}
}

/** For tests: it lasts as long as somebody holds it. */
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
