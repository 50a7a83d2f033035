import { callGuarded, Handler, timer } from "../../../../engine/core";
import { inTurn } from "../../../../engine/host/turns";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGamePlayTbl, VQPresentGroupTbl, VQRankTbl } from "../../tbl";
import { ReddotType } from "./ReddotType";
import { SeenDots } from "./SeenDots";
import { BY_LAND, FURTHER_PARENTS, IMPROVEMENTS, NEWS, VQReddotConst } from "./VQReddotConst";
import type { VQReddotData } from "./VQReddotData";
import { typeOfAll, type VQIReddot, VQReddotNode } from "./VQReddotNode";

type DataClass = new () => VQReddotData;

/** The tree of red dots. Features set its leaves, and views bind their badges to any node. */
export class VQReddotManager {
  static get ins(): VQReddotManager {
    return single(VQReddotManager);
  }

  readonly rootDic = new Map<string, VQReddotNode>();
  readonly nodeDic = new Map<string, VQReddotNode>();
  readonly dataDic = new Map<DataClass, VQReddotData>();
  /** Bindings that wait for `init`. */
  readonly bindReddotDic = new Map<string, { reddot: VQIReddot; type: ReddotType }[]>();
  readonly localKey = "reddotLocalData";
  isInited = false;
  readonly gamePlayRedHandler = new Handler(this, this.gamePlayRedFunc);

  private seenDots: SeenDots | undefined = undefined;
  /** What the badge of a row shows that has no dot. */
  private readonly noDot = new VQReddotNode("");

  /** The named nodes are there from the start: a feature may count while the login's records come. */
  constructor() {
    for (const name of Object.values(VQReddotConst)) if (name) this.makeNode(name);
    for (const [parent, children] of Object.entries(FURTHER_PARENTS)) {
      for (const child of children) this.addParentNode(child, parent);
    }
    for (const name of IMPROVEMENTS) this.setReddotType(name, ReddotType.GreenArrow);
    for (const name of NEWS) this.setReddotType(name, ReddotType.News);
    E.ins.on(EventName.ON_EVERY_DAY, this, this.recount);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.recount);
    E.ins.on(EventName.OTHER_GUILD, this, this.recount);
  }

  init(): void {
    if (this.isInited) return;
    this.seenDots = new SeenDots(this.localKey);
    for (const { name, count, isSetCount } of this.nodeDic.values()) {
      if (isSetCount) this.setReddotCount(name, count);
    }
    const { rank } = VQReddotConst;
    for (const { id } of VQRankTbl.getAllCfg()) this.enter(`${rank}${id}`, `${rank}.${id}`);
    this.gamePlayRed();
    this.isInited = true;
    for (const [name, waiting] of this.bindReddotDic) {
      for (const { reddot, type } of waiting) this.bindReddot(reddot, name, type);
    }
    this.bindReddotDic.clear();
  }

  /** After `VQFunctionOpenMgr.init`, which they ask for their gates. */
  addCounters(kinds: readonly DataClass[]): void {
    for (const kind of kinds) {
      const data = new kind();
      this.dataDic.set(kind, data);
      data.init();
      data.addEvent();
    }
    this.recount();
  }

  /** Counts in turns what would all count in the next frame, which is a long task at a login. */
  async countInTurns(): Promise<void> {
    const waiting = [...this.dataDic.values()].filter((data) => timer.has(data, data.realRefresh));
    for (const data of waiting) timer.clear(data, data.realRefresh);
    for (const data of waiting)
      await inTurn("first", () => callGuarded(data.constructor.name, data.realRefresh, data));
  }

  findNode(name: string | null | undefined): VQReddotNode | null {
    if (!name) return null;
    const node = this.lookUp(name);
    if (!node) console.warn(`---- 找不到红点节点：${name} ----`);
    return node ?? null;
  }

  /**
   * The binding ends with the badge. Without a name the badge goes dark, also that of a reused cell.
   * A type other than the general one becomes the node's.
   */
  bindReddot(reddot: VQIReddot, name = "", type = ReddotType.General): void {
    if (!this.isInited) {
      this.bindReddotDic.set(name, [...(this.bindReddotDic.get(name) ?? []), { reddot, type }]);
      return;
    }
    const node = name ? this.findNode(name) : this.noDot;
    if (node && type !== ReddotType.General) node.type = type;
    node?.bindReddot(reddot);
  }

  /** There is nothing to undo: a binding releases itself. */
  unbindReddot(_names: string | readonly string[], _parent?: unknown): void {}

  unbindReddotOne(_name: string, _reddot: VQIReddot): void {}

  getReddotCount(name: string | null | undefined): number {
    return this.findNode(name)?.count ?? 0;
  }

  /** With `isSeen`, the player has looked at what the dot stood for: see `SeenDots`. */
  setReddotCount(name: string, count: number, isSeen = false): void {
    const node = this.findNode(name);
    if (!node) return;
    if (isSeen) this.seenDots?.mark(name, node.count);
    node.setCount(isSeen ? count : (this.seenDots?.unseen(name, count) ?? count));
  }

  setReddotType(name: string, type: ReddotType): void {
    const node = this.findNode(name);
    if (node) node.type = type;
  }

  /** A new parent follows from the child's next change on. */
  addParentNode(name: string, parentNames: string | readonly string[]): void {
    const child = this.lookUp(name);
    if (!child) return console.warn(`---- 添加父节点失败，找不到子节点：${name} ----`);
    for (const parentName of [parentNames].flat()) {
      const parent = this.lookUp(parentName);
      if (parent) child.addParent(parent);
      else console.warn(`---- 添加父节点失败，找不到父节点：${parentName} ----`);
    }
  }

  /** The nodes of a system's gift pages, in the order of the pages. */
  getPresentRedArr(parentName: string, system: number): string[] {
    return VQPresentGroupTbl.getCfgBySys(system, true).map(({ reddot }) =>
      this.enter(reddot, `${parentName}.${reddot}`),
    );
  }

  gamePlayRed(): void {
    for (const type of Object.keys(VQGamePlayTbl.dataByType)) {
      for (const node of this.nodesOfPlayGroup(Number(type))) {
        node.registerCountChangedCallback(this.gamePlayRedHandler);
        // What has been claimed may leave an improvement: the sign changes, and the count stays.
        node.bindReddot({
          ...{ isDisposed: false, parent: null },
          reddotCountChanged() {},
          setType: ({ count, name }) => this.gamePlayRedFunc(count, name),
        });
      }
    }
  }

  private gamePlayRedFunc(_count: number, name: string): void {
    for (const type of Object.keys(VQGamePlayTbl.dataByType).map(Number)) {
      const nodes = this.nodesOfPlayGroup(type);
      if (!nodes.some((node) => node.name === name)) continue;
      const sum = nodes.reduce((total, node) => total + node.count, 0);
      const button = this.nodeDic.get(VQReddotConst[`playBtn${type - 1}`] ?? "");
      if (!button) return;
      button.type = typeOfAll(nodes);
      button.setCount(sum);
      return;
    }
  }

  private nodesOfPlayGroup(type: number): VQReddotNode[] {
    return (VQGamePlayTbl.dataByType[type] ?? []).flatMap(({ red }) =>
      red ? (this.nodeDic.get(VQReddotConst[red] ?? red) ?? []) : [],
    );
  }

  /** On a new day, when the record has come anew, and with another guild or none. */
  private recount(): void {
    for (const [kind, data] of this.dataDic) callGuarded(kind.name, data.refreshReddot, data);
  }

  private lookUp(name: string): VQReddotNode | undefined {
    const isOfLand = () => BY_LAND.some((start) => name.startsWith(start));
    return this.nodeDic.get(name) ?? (isOfLand() ? this.makeNode(name) : undefined);
  }

  private enter(key: string, name: string): string {
    VQReddotConst[key] = this.makeNode(name).name;
    return name;
  }

  private makeNode(name: string): VQReddotNode {
    let node = this.nodeDic.get(name);
    if (node) return node;
    node = new VQReddotNode(name);
    this.nodeDic.set(name, node);
    const dot = name.lastIndexOf(".");
    if (dot < 0) this.rootDic.set(name, node);
    else node.addParent(this.makeNode(name.slice(0, dot)));
    return node;
  }
}
