import { Handler } from "../../../../../engine";
import type { Listener } from "../../../../../engine/core/callbacks";
import { objects } from "../scope";
import type { WorldObject } from "./WorldObject";
import type { MessageKey } from "./WorldObjectMessage";

/** A truthy result of `method` is awaited before the next step. */
export interface Step {
  method: () => unknown;
  caller: object;
  args: [];
  /** It only tidies up after the steps before it, and nobody waits for that. */
  isDeferred: boolean;
}

/** One side of a world object. Components never call each other: they write the owner's messages. */
export class BaseComp<Data = unknown> {
  ownerObjectId = 0;
  /** The component's own entry of the object's record, from `init` on. */
  data!: Data;

  /** Gone already when `clear` runs. */
  get owner(): WorldObject {
    const owner = objects().getOneObjectById(this.ownerObjectId);
    if (!owner) throw new Error(`World object ${this.ownerObjectId} has been removed`);
    return owner;
  }

  /** What resumes after a wait asks this first. */
  get hasOwner(): boolean {
    return objects().getOneObjectById(this.ownerObjectId) !== undefined;
  }

  init(data: Data): void {
    this.data = data;
  }

  /** Once, when the object is first shown. */
  afterInit(): void {}

  update(_dt: number): void {}

  /** Scale, alpha or time scale of the owner has changed. */
  lookChanged(): void {}

  clear(): void {}

  getSteps(): Step[] | null | undefined {
    return undefined;
  }

  createOneStep(method: () => unknown, isDeferred = false): Step {
    return { method, caller: this, args: [], isDeferred };
  }

  getHeroObject(): WorldObject | undefined {
    return objects().getFirstHeroObj();
  }

  getWorldObjectById(id: number): WorldObject | undefined {
    return objects().getOneObjectById(id);
  }

  getWorldObjectByOid(oid: number): WorldObject | undefined {
    return objects().getWorldObjectByOid(oid);
  }

  /** Hears a key of the owner's messages until the owner is cleared. */
  protected listen(key: MessageKey, method: Listener, once = false): void {
    this.owner.registerRefreshCompHandler(key, Handler.create(this, method, null, once));
  }
}
