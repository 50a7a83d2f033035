export type Versions = Record<string, string | number>;

let versions: Versions = {};

/** The files that the game was published with, each with its version. */
export const manifest = {
  get versions(): Readonly<Versions> {
    return versions;
  },

  /** Replaces the whole map from path to version. */
  set(all: Versions): void {
    versions = all;
  },

  /** Whether a file stands behind the address. What is not listed is drawn instead. */
  has(url: string): boolean {
    return /^(https?:|data:|blob:|\/\/)/.test(url) || Object.hasOwn(versions, pathOf(url));
  },

  /** Nothing for what is not listed. */
  versionOf(url: string): Versions[string] | undefined {
    const path = pathOf(url);
    return Object.hasOwn(versions, path) ? versions[path] : undefined;
  },

  /** The address to ask the network for. One that already carries a version keeps it. */
  resolve(url: string): string {
    return url.includes("?") || !Object.hasOwn(versions, url) ? url : `${url}?v=${versions[url]}`;
  },
};

/** An address without its query. */
export const pathOf = (url: string): string => url.split("?", 1)[0];
