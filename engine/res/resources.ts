import { callGuarded, faults } from "../core";
import { pauseAfter } from "../host/line";
import { type AnyPicture, sizeOfPicture, type Still, stillsOf } from "./drawing";
import { manifest, type Versions } from "./manifest";
import { track } from "./pending";
import type { Puppet } from "./puppet";
import { Lost, readers, type ResourceType, type ResourceTypes, spelled, typeOf } from "./readers";
import { textures } from "./textures";

export type LoadEntry = string | { url: string; type?: ResourceType };

type Outcome = "loaded" | "failed" | "cancelled";

interface Resource {
  url: string;
  type: ResourceType;
  state: "loading" | Outcome;
  value?: unknown;
  /** Of its file when it was asked for; nothing for what is drawn. */
  version: Versions[string] | undefined;
  /** Those who hold it, each told once when it arrives. */
  holders: Set<() => void>;
  /** The calls of `load` that wait for it. */
  askers: Set<(outcome: Outcome) => void>;
}

/** Those that nodes hold, and that can be had again by their address alone. */
const TRANSIENT: readonly ResourceType[] = ["picture", "atlas", "skeleton"];

/** So many that nobody holds are kept for whoever comes back; each is a drawing of some kilobytes. */
const MOST_IDLE = 20;

/** Those that were let go last come last. */
const byUrl = new Map<string, Resource[]>();

/** The pictures that stayed away, and in whose place a stand-in is shown. */
const lost = new Set<Resource>();

/** The loader and what it has loaded. Two loads of one address are one request. */
export const resources = {
  /** How often a failed load is tried again. */
  retries: 6,

  /** The sum of the bytes of all textures, those of texts too. */
  get memoryBytes(): number {
    return textures.bytes;
  },

  /** The address of everything that is loaded, with its version where it has one. */
  get loadedList(): string[] {
    return loaded().map(({ url }) => manifest.resolve(url));
  },

  /** The same for pictures, with their sizes. */
  get pictureList(): { key: string; width: number; height: number }[] {
    return loaded()
      .filter(({ type }) => type === "picture" || type === "atlas")
      .map(({ url, value }) => ({
        key: manifest.resolve(url),
        ...sizeOfPicture(value as AnyPicture),
      }));
  },

  /** Calls back once, later, when all are in: with false if one of them stayed away. */
  load(wanted: LoadEntry | readonly LoadEntry[], done?: (ok: boolean) => void): void {
    void track(
      outcomesOf(wanted).then((outcomes) => {
        if (outcomes.length > 0 && outcomes.every((outcome) => outcome === "cancelled")) return;
        done?.(outcomes.every((outcome) => outcome === "loaded"));
      }),
    ).catch((error: unknown) => faults.report(error, "load"));
  },

  /** `load` to be awaited; a cancelled one answers false. */
  async fetch(wanted: LoadEntry | readonly LoadEntry[]): Promise<boolean> {
    return (await outcomesOf(wanted)).every((outcome) => outcome === "loaded");
  },

  /** What has been loaded from an address, or nothing. */
  get<T = unknown>(url: string): T | undefined {
    return find(url).find(({ state }) => state === "loaded")?.value as T | undefined;
  },

  /**
   * Loads a resource and keeps it from being released until the answered function is called.
   * `arrived` runs at once if it is there, and with nothing if it stays away.
   */
  hold<T extends ResourceType>(
    url: string,
    type: T,
    arrived: (value: ResourceTypes[T] | undefined) => void,
  ): () => void {
    const resource = request(url, type);
    const holder = () => arrived(resource.value as ResourceTypes[T] | undefined);
    resource.holders.add(holder);
    if (resource.state !== "loading") holder();
    return () => {
      resource.holders.delete(holder);
      if (!isUnused(resource)) return;
      if (resource.state === "loading") forget(resource);
      else moveToEnd(resource);
    };
  },

  /** After a long outage: whoever shows a stand-in gets his picture. */
  fetchLost(): void {
    const wanted = [...lost].filter(({ holders }) => holders.size > 0);
    lost.clear();
    for (const resource of wanted) {
      resource.state = "loading";
      attempt(resource, resources.retries);
    }
  },

  /** Ends the waiting `load` calls of an address. A node that waits to show it still gets it. */
  cancel(url: string): void {
    for (const resource of find(url)) {
      if (resource.state !== "loading") continue;
      answer(resource, "cancelled");
      if (isUnused(resource)) forget(resource);
    }
  },

  /** Frees the textures of a resource, but for those that are being shown. */
  releaseTexture(url: string): void {
    for (const resource of find(url)) {
      for (const { key } of picturesOf(resource)) textures.release(key);
    }
  },

  /** Forgets a resource. Whoever shows it goes on showing it. */
  release(url: string): void {
    this.cancel(url);
    this.releaseTexture(url);
    for (const resource of find(url)) if (resource.state === "loaded") forget(resource);
  },

  /** Frees every picture, skeleton and texture that nothing refers to. Data and fonts stay. */
  releaseUnused(): void {
    idle().forEach(forget);
    textures.trim(0);
  },

  /** Frees unused textures, and spares so many bytes of those that were shown last. */
  trimTextures(spareBytes: number): void {
    idle().slice(0, -MOST_IDLE).forEach(forget);
    textures.trim(spareBytes);
  },

  /** Forgets all that is loaded, as a new page would. */
  reset(): void {
    lost.clear();
    loaded().forEach(forget);
    textures.trim(0);
  },
};

const loaded = (): Resource[] => [...byUrl.values()].flat().filter((r) => r.state === "loaded");

const isUnused = ({ holders, askers }: Resource): boolean => holders.size + askers.size === 0;

const idle = (): Resource[] =>
  loaded().filter((resource) => TRANSIENT.includes(resource.type) && isUnused(resource));

const versionOf = (url: string, type: ResourceType) =>
  manifest.versionOf(type === "skeleton" ? `${url}.sk` : url);

const find = (url: string): Resource[] =>
  current(spelled(url, "skeleton")) ?? current(spelled(url, "picture")) ?? [];

/** Art that was drawn, or came in another version, gives way to the file of a later manifest. */
function current(url: string): Resource[] | undefined {
  for (const resource of byUrl.get(url) ?? []) {
    const { state, type, version } = resource;
    if (state === "loaded" && TRANSIENT.includes(type) && version !== versionOf(url, type))
      forget(resource);
  }
  return byUrl.get(url);
}

function outcomesOf(wanted: LoadEntry | readonly LoadEntry[]): Promise<Outcome[]> {
  return Promise.all(
    [wanted].flat().map((entry) => {
      const { url, type = typeOf(url) } = typeof entry === "string" ? { url: entry } : entry;
      const resource = request(url, type);
      if (resource.state !== "loading") return resource.state;
      return new Promise<Outcome>((resolve) => resource.askers.add(resolve));
    }),
  );
}

function request(address: string, asked: ResourceType): Resource {
  const type = asked === "atlas" ? "picture" : asked;
  const url = spelled(address, type);
  const known = current(url) ?? [];
  let resource = known.find((one) => one.type === type);
  if (!resource) {
    const version = versionOf(url, type);
    resource = { url, type, version, state: "loading", holders: new Set(), askers: new Set() };
    byUrl.set(url, [...known, resource]);
    attempt(resource, resources.retries);
  }
  return resource;
}

/** What the painter has at hand is there when this returns. */
function attempt(resource: Resource, retriesLeft: number): void {
  const fail = async (error: unknown): Promise<void> => {
    const isLost = error instanceof Lost;
    const pause = isLost ? pauseAfter(resources.retries - retriesLeft + 1) : undefined;
    if (pause) await pause;
    if (resource.state !== "loading") return;
    if (retriesLeft > 0 && (pause || !isLost)) return attempt(resource, retriesLeft - 1);
    console.warn(`${resource.url} cannot be loaded: ${String(error)}`);
    // Forgotten, so that whoever asks next tries again.
    forget(resource);
    if (resource.type === "picture" && resource.holders.size > 0) lost.add(resource);
    settle(resource, "failed");
  };
  const succeed = (value: unknown): void => {
    if (resource.state !== "loading") return;
    resource.value = value;
    settle(resource, "loaded");
  };
  let value: unknown;
  try {
    value = readers[resource.type](resource.url);
  } catch (error) {
    return void fail(error);
  }
  if (value instanceof Promise) void track(value.then(succeed, fail));
  else succeed(value);
}

function settle(resource: Resource, outcome: Outcome): void {
  resource.state = outcome;
  answer(resource, outcome);
  for (const holder of Array.from(resource.holders)) {
    if (resource.holders.has(holder)) callGuarded(resource.url, holder, null);
  }
}

function answer({ askers }: Resource, outcome: Outcome): void {
  for (const asker of askers) asker(outcome);
  askers.clear();
}

function forget(resource: Resource): void {
  if (resource.state === "loading") resource.state = "cancelled";
  const others = (byUrl.get(resource.url) ?? []).filter((one) => one !== resource);
  if (others.length > 0) byUrl.set(resource.url, others);
  else byUrl.delete(resource.url);
}

function moveToEnd({ url }: Resource): void {
  const same = byUrl.get(url);
  if (!same) return;
  byUrl.delete(url);
  byUrl.set(url, same);
}

function picturesOf({ type, value, state }: Resource): Still[] {
  if (state !== "loaded" || !TRANSIENT.includes(type)) return [];
  const art = value as AnyPicture | Puppet;
  if (!("views" in art)) return stillsOf(art);
  return Object.values(art.views)
    .flat()
    .flatMap(({ picture }) => picture ?? []);
}
