export type StorageBackend = Pick<Storage, "getItem" | "setItem" | "removeItem">;

/** Written and taken away again to try the storage. */
const TRIAL = "trial";

/** Texts by key on the device. What a full or blocked storage refuses is kept for the session. */
class TextStorage {
  /** The page's own storage unless one is set; without a page there is none. */
  backend: StorageBackend | undefined;
  private readonly unsaved = new Map<string, string | null>();

  /** Whether what is written now will be there in the next session. */
  get isLasting(): boolean {
    try {
      const { store } = this;
      store?.setItem(TRIAL, TRIAL);
      store?.removeItem(TRIAL);
      return true;
    } catch {
      return false;
    }
  }

  /** Null for a key that is not set. */
  getItem(key: string): string | null {
    if (this.unsaved.has(key)) return this.unsaved.get(key) ?? null;
    try {
      return this.store?.getItem(key) ?? null;
    } catch (error) {
      console.warn(`Cannot read "${key}" from the local storage:`, error);
      return null;
    }
  }

  setItem(key: string, text: string): void {
    this.write(key, text);
  }

  removeItem(key: string): void {
    this.write(key, null);
  }

  /** Forgets the backend that was set and all that is kept for the session. */
  reset(): void {
    this.backend = undefined;
    this.unsaved.clear();
  }

  // Even asking for the page's storage throws where it is blocked.
  private get store(): StorageBackend | undefined {
    return this.backend ?? globalThis.window?.localStorage;
  }

  private write(key: string, text: string | null): void {
    this.unsaved.set(key, text);
    try {
      const { store } = this;
      if (!store) return;
      if (text === null) store.removeItem(key);
      else store.setItem(key, text);
      this.unsaved.delete(key);
    } catch (error) {
      console.warn(`Cannot write "${key}" to the local storage:`, error);
    }
  }
}

export const storage = new TextStorage();
