import { Handler, Point, type PointLike, type Skeleton } from "../../../../../engine";
import { WorldObjectDirEm, WorldObjectTypeEm } from "../FakeWorldDefines";
import { objects } from "../scope";
import type { BaseComp, Step } from "./BaseComp";
import { WorldObjectCompRegisterMgr } from "./WorldObjectCompRegisterMgr";
import type { WorldObjectData } from "./WorldObjectData";
import { type MessageKey, WorldObjectMessage } from "./WorldObjectMessage";

/** What a component answers to others. */
export interface CompValues {
  getSkinG(): Skeleton | undefined;
  /** Seconds, at the world's present speed. */
  getSkinActionDura(action: string): number;
}

const NO_DATA: WorldObjectData = Object.freeze({});

/**
 * Whatever lives in the scene: a place in a room, and a component for each entry of its record.
 * Objects are pooled, so whoever waits keeps the id, not the object.
 */
export class WorldObject {
  /** 0 while it lies in the pool. */
  id = 0;
  oid: number | undefined = undefined;
  /** -1 while it lies in the pool. */
  mapIndex = -1;
  data = NO_DATA;
  readonly messages = new WorldObjectMessage(this);
  readonly pos = new Point();
  dir = WorldObjectDirEm.LeftDown;
  alpha = 1;
  timeScale = 1;
  /** Off while it is far from the view. */
  isUpdate = true;
  isInteracting = false;
  /** Off: the package runner stops at this object. */
  isAutoNextStep = true;
  prosheticsOffsetY = 0;
  nextBattlePointInfo: PointLike | undefined = undefined;
  /** On a hero: his dog. */
  petObjId = 0;
  isInit = false;

  private _visible = true;
  private _scale = 1;
  private readonly _comps: BaseComp[] = [];
  private readonly steps: Step[] = [];
  private readonly refreshHandlers = new Map<MessageKey, Handler[]>();
  private valueHandlers = new Map<keyof CompValues, Handler>();

  get x(): number {
    return this.pos.x;
  }

  get y(): number {
    return this.pos.y;
  }

  get visible(): boolean {
    return this._visible;
  }
  set visible(visible: boolean) {
    this.setVisible(visible);
  }

  get scale(): number {
    return this._scale;
  }
  set scale(scale: number) {
    this._scale = scale;
    this.lookChanged();
  }

  get comps(): readonly BaseComp[] {
    return this._comps;
  }

  /** Without `makesComps` the caller runs `initComps` when it is ready. */
  init(id: number, data: WorldObjectData, makesComps = true): void {
    this.id = id;
    this.oid = data.oid;
    this.data = data;
    this._scale = data.skin?.scale ?? 1;
    if (makesComps) this.initComps(data);
  }

  /** May be called again with further entries. */
  initComps(data: WorldObjectData): void {
    if (data.skin) this._visible = !data.skin.hide;
    for (const [key, entry] of Object.entries(data)) {
      const Comp = WorldObjectCompRegisterMgr.getClz(key);
      if (!Comp || entry === undefined) continue;
      if (!(key in this.data)) Object.assign(this.data, { [key]: entry });
      const comp = new Comp();
      comp.ownerObjectId = this.id;
      comp.init(entry);
      this._comps.push(comp);
      if (this.isInit) comp.afterInit();
    }
    objects().pushSkinObj(this);
  }

  getComp<T extends BaseComp>(kind: abstract new () => T): T | undefined {
    return this._comps.find((comp) => comp instanceof kind) as T | undefined;
  }

  afterInit(): void {
    if (this.isInit) return;
    this.isInit = true;
    for (const comp of this._comps) comp.afterInit();
  }

  update(dt: number): void {
    const { id, _comps: comps } = this;
    // A component may remove the object, and the pool may hand it out again at once.
    for (let at = 0; at < comps.length && this.isUpdate && this.id === id; at++)
      comps[at].update(dt);
  }

  setPos(x: number, y: number): void {
    this.pos.setTo(x, y);
    this.messages.pos = [x, y];
  }

  setDir(dir: WorldObjectDirEm): void {
    if (dir === this.dir) return;
    if (this.data.skin?.type === WorldObjectTypeEm.Monster) {
      const looksLeft = dir === WorldObjectDirEm.LeftUp || dir === WorldObjectDirEm.LeftDown;
      dir = looksLeft ? WorldObjectDirEm.LeftDown : WorldObjectDirEm.RightDown;
    }
    this.dir = dir;
    this.messages.dir = dir;
  }

  setVisible(visible: boolean): void {
    if (visible) this.afterInit();
    if (visible === this._visible) return;
    this._visible = visible;
    this.messages.visible = visible;
  }

  setAlpha(alpha: number): void {
    this.alpha = alpha;
    this.lookChanged();
  }

  setTimeScale(timeScale: number): void {
    this.timeScale = timeScale;
    this.lookChanged();
  }

  registerRefreshCompHandler(key: MessageKey, handler: Handler): void {
    const handlers = this.refreshHandlers.get(key);
    if (handlers) handlers.push(handler);
    else this.refreshHandlers.set(key, [handler]);
  }

  /** Answers whether it was there. */
  removeRefreshCompHandler(key: MessageKey, handler: Handler): boolean {
    const handlers = this.refreshHandlers.get(key) ?? [];
    const at = handlers.indexOf(handler);
    return at >= 0 && handlers.splice(at, 1).length > 0;
  }

  /** The next write of a key. It never comes once the object has been removed. */
  next(key: MessageKey): Promise<void> {
    return new Promise((resolve) =>
      this.registerRefreshCompHandler(
        key,
        Handler.create(null, () => resolve()),
      ),
    );
  }

  /** The newest handler runs first; one that is added meanwhile waits for the next write. */
  runRefreshCompHandler(key: MessageKey, value: unknown): void {
    const handlers = this.refreshHandlers.get(key);
    if (!handlers?.length) return;
    // A handler may write the same key again, and that walk shortens the list under this one.
    for (const handler of handlers.toReversed()) {
      handler.runWith(value);
      const at = handler.method ? -1 : handlers.indexOf(handler);
      if (at >= 0) handlers.splice(at, 1);
    }
  }

  registerCompValHandler(key: keyof CompValues, handler: Handler): void {
    this.valueHandlers.set(key, handler);
  }

  getCompValByCompFuncKey<Key extends keyof CompValues>(
    key: Key,
    args?: Parameters<CompValues[Key]>,
  ): ReturnType<CompValues[Key]> | undefined {
    return this.valueHandlers.get(key)?.runWith(args) as ReturnType<CompValues[Key]> | undefined;
  }

  /** The same list every time: who awaits between its steps works on a copy. */
  getAllSteps(): Step[] {
    this.steps.length = 0;
    for (const comp of this._comps) this.steps.push(...(comp.getSteps() ?? []));
    return this.steps;
  }

  clear(): void {
    this.id = 0;
    this.oid = undefined;
    this.messages.removed = true;
    this.messages.clear();
    for (const comp of this._comps.splice(0)) comp.clear();
    for (const handlers of this.refreshHandlers.values())
      for (const handler of handlers.splice(0)) handler.recover();
    this.refreshHandlers.clear();
    for (const handler of this.valueHandlers.values()) handler.recover();
    this.valueHandlers = new Map();

    this.mapIndex = -1;
    this.data = NO_DATA;
    this.pos.setTo(0, 0);
    this.dir = WorldObjectDirEm.LeftDown;
    this.alpha = this._scale = this.timeScale = 1;
    this._visible = this.isUpdate = this.isAutoNextStep = true;
    this.isInteracting = this.isInit = false;
    this.prosheticsOffsetY = this.petObjId = 0;
    this.nextBattlePointInfo = undefined;
    this.steps.length = 0;
  }

  private lookChanged(): void {
    for (const comp of this._comps) comp.lookChanged();
  }
}
