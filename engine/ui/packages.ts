import { insist } from "../host/line";
import { UIComponent } from "./UIComponent";
import type { UIObject } from "./UIObject";

/** What a package holds under a name: a component, a clip, a picture. */
export interface PackageItem {
  create(): UIObject;
}

/** For each package, how its module is fetched. */
export type PackageSources = Readonly<Record<string, () => Promise<unknown>>>;

const ADDRESS = /^ui:\/\/([^/]+)\/(.+)$/;

export function itemURL(packageName: string, item: string): string {
  return `ui://${packageName}/${item}`;
}

/** Nothing for an address that is no package item's. */
export function parseItemURL(url: string): { packageName: string; item: string } | undefined {
  const match = ADDRESS.exec(url);
  return match ? { packageName: match[1], item: match[2] } : undefined;
}

/** The UI packages. A package is a module; its items enter themselves when it is loaded. */
class Packages {
  private sources: PackageSources = {};
  private readonly items = new Map<string, PackageItem>();
  private readonly extensions = new Map<string, new () => UIComponent>();
  private readonly loaded = new Set<string>();
  private readonly loading = new Map<string, Promise<boolean>>();

  addSources(sources: PackageSources): void {
    this.sources = { ...this.sources, ...sources };
  }

  add<T extends PackageItem>(packageName: string, name: string, item: T): T {
    this.items.set(itemURL(packageName, name), item);
    return item;
  }

  find(url: string): PackageItem | undefined {
    return this.items.get(url);
  }

  isLoaded(name: string): boolean {
    return this.loaded.has(name);
  }

  /** False when one could not be fetched; the next call tries it again. An unknown package is empty. */
  async load(names: string | readonly string[]): Promise<boolean> {
    const results = await Promise.all([names].flat().map((name) => this.loadOne(name)));
    return results.every(Boolean);
  }

  /** It counts as not loaded again. Its declarations are code, and stay. */
  remove(name: string): void {
    this.loaded.delete(name);
  }

  /** Always a new object. One that no declaration names is an empty component. */
  createObject(packageName: string, name: string): UIObject {
    return this.createObjectFromURL(itemURL(packageName, name));
  }

  createObjectFromURL(url: string): UIObject {
    const item = this.items.get(url);
    if (item) return item.create();
    console.warn(`No declaration names ${url}`);
    const empty = new UIComponent();
    empty.resourceURL = url;
    empty.name = parseItemURL(url)?.item ?? url;
    return empty;
  }

  /** The class of a component, for all that are made from now on. The last one counts. */
  setExtension(url: string, kind: new () => UIComponent): void {
    this.extensions.set(url, kind);
  }

  extensionOf(url: string): (new () => UIComponent) | undefined {
    return this.extensions.get(url);
  }

  private loadOne(name: string): Promise<boolean> | boolean {
    if (this.loaded.has(name)) return true;
    let request = this.loading.get(name);
    if (!request) {
      request = this.fetch(name).finally(() => this.loading.delete(name));
      this.loading.set(name, request);
    }
    return request;
  }

  private async fetch(name: string): Promise<boolean> {
    try {
      const source = this.sources[name];
      if (source) await insist(source);
    } catch (error) {
      console.error(`The UI package ${name} did not load`, error);
      return false;
    }
    this.loaded.add(name);
    return true;
  }
}

export const packages = new Packages();
