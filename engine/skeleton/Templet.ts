import { EventDispatcher } from "../core";
import type { Puppet } from "../res/puppet";
import { spelled } from "../res/readers";
import { resources } from "../res/resources";
import { performanceOf } from "./animations";
import type { Skeleton } from "./Skeleton";

type Builder = (templet: Templet) => Skeleton;

/** What all players of one address share. It stays in memory while one of them refers to it. */
export class Templet extends EventDispatcher {
  /** With the templet. */
  static readonly COMPLETE = "complete";
  static readonly ERROR = "error";

  /** Nothing until it is loaded. */
  puppet: Puppet | undefined;
  hasFailed = false;
  private references = 0;
  private letGo: (() => void) | undefined;

  constructor(
    readonly url: string,
    private readonly build: Builder,
  ) {
    super();
    this.letGo = resources.hold(url, "skeleton", (puppet) => this.arrived(puppet));
    this.holdWhileNeeded();
  }

  get isLoading(): boolean {
    return !this.puppet && !this.hasFailed;
  }

  get referenceCount(): number {
    return this.references;
  }

  get animationNames(): string[] {
    return this.puppet?.animations.map(({ name }) => name) ?? [];
  }

  /** In seconds: what a single play really takes, also of a name that is not in the list. */
  durationOf(animation: string | number): number {
    return this.puppet ? performanceOf(this.puppet, animation, false).seconds : 0;
  }

  /** A new player. The mode changes nothing: every player has slots of its own. */
  buildArmature(_mode = 0): Skeleton {
    return this.build(this);
  }

  addReference(): void {
    this.references++;
    this.holdWhileNeeded();
  }

  removeReference(): void {
    this.references--;
    this.holdWhileNeeded();
  }

  private arrived(puppet: Puppet | undefined): void {
    this.puppet = puppet;
    this.hasFailed = !puppet;
    this.event(puppet ? Templet.COMPLETE : Templet.ERROR, this);
    this.offAll();
    this.holdWhileNeeded();
  }

  private holdWhileNeeded(): void {
    if (this.isLoading) return;
    if (this.references > 0 && this.puppet) {
      this.letGo ??= resources.hold(this.url, "skeleton", () => {});
    } else {
      this.letGo?.();
      this.letGo = undefined;
    }
  }
}

/** The templets by address. A loaded one lives as long as the loader keeps its puppet. */
export class TempletCache {
  private readonly loading = new Map<string, Templet>();
  private readonly loaded = new WeakMap<Puppet, Templet>();

  constructor(private readonly build: Builder) {}

  /** The shared templet, whose load begins with the first call. After a failure it is tried anew. */
  getOrCreateTemplet(address: string): Templet {
    const url = spelled(address, "skeleton");
    const known = this.loading.get(url) ?? this.findLoaded(url);
    if (known) return known;
    const templet = new Templet(url, this.build);
    if (templet.isLoading) {
      this.loading.set(url, templet);
      templet.on(Templet.COMPLETE, this, this.settle).on(Templet.ERROR, this, this.settle);
    } else this.settle(templet);
    return templet;
  }

  isTempletLoaded(templet: Templet): boolean {
    return templet.puppet !== undefined;
  }

  private findLoaded(url: string): Templet | undefined {
    const puppet = resources.get<Puppet>(url);
    return puppet && this.loaded.get(puppet);
  }

  private settle(templet: Templet): void {
    this.loading.delete(templet.url);
    if (templet.puppet) this.loaded.set(templet.puppet, templet);
  }
}
