import { type Callback, runCallback, timer, UIObject } from "../../../../engine";
import { CustomIndexEm, CustomKey, FunctionConditionType, PopupType } from "../../../message/enums";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQFunctionOpenTbl, type VQNoviceGuideTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { noteOwed } from "../popup/ledger";
import { PopupCtrl } from "../popup/PopupCtrl";
import type { IPopupData, IPopupExecutor } from "../popup/PopupExecutor";
import type { VQFunctionOpenData } from "../Tips/records/gains";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { OpenRewards } from "./OpenRewards";
import { conditionClasses, type VQFunctionOpenCondition } from "./VQFunctionOpenCondition";
import {
  type IVQFunctionOpenNode,
  isGone,
  tell,
  VQFunctionOpenExecutor,
  VQOpenExecutorDefault,
} from "./VQFunctionOpenExecutor";

/** In the stored list: all was opened in one step, and nothing is tested again. */
const ALL_AT_ONCE = 0;

type Ids = number | null | undefined | readonly (number | null | undefined)[];

/** What waits for a function, as a handler of red dots does. */
interface Gated {
  open: boolean;
  functionOpenRefresh(): void;
}

/** What a window announces: one function, or all those that have opened together. */
export type Opening = Pick<VQFunctionOpenData, "id" | "callBack"> & { ids?: readonly number[] };

interface Registration {
  id: number;
  uuid: number;
  node: IVQFunctionOpenNode;
}

declare module "../../game" {
  interface Game {
    VQFunctionOpenMgr: typeof VQFunctionOpenMgr;
  }
}

/** Which functions the player may use. One is open as soon as it is earned; only its window waits for its turn. */
export class VQFunctionOpenMgr implements IPopupExecutor {
  static get ins(): VQFunctionOpenMgr {
    return single(VQFunctionOpenMgr);
  }

  static notOpenHint(row: VQFunctionOpenTbl | null | undefined): string {
    return row ? row.error || `${row.desc}还没有开启` : "";
  }

  static showNotOpenHint(row: VQFunctionOpenTbl | null | undefined): void {
    FloatEffect.upItems(VQFunctionOpenMgr.notOpenHint(row));
  }

  static showNotOpenHint2(id: number): void {
    VQFunctionOpenMgr.showNotOpenHint(VQFunctionOpenTbl.getCfg(id));
  }

  readonly startsTogether = true;
  readonly executorDic = {
    0: new VQFunctionOpenExecutor(this),
    1: new VQOpenExecutorDefault(this),
  };
  readonly conditionDic = new Map<number, VQFunctionOpenCondition>();
  private _openIdArr: readonly number[] = [];
  /** By function id + "_" + node identifier. */
  readonly nodeDic = new Map<string, Registration>();
  /** The same for those that wait for `init`. */
  readonly bindNodeDic = new Map<string, Registration>();
  readonly reddotDic = new Map<number, Gated[]>();
  openQueue: VQFunctionOpenTbl[] = [];
  /** Active openings that were asked for before `init`. */
  readonly preOpenQueue: VQFunctionOpenTbl[] = [];
  /** What the last window has announced. A lesson about one of them belongs to it. */
  readonly justAnnounced: number[] = [];
  isInited = false;
  startExecute = false;
  private readonly _registerUUIDMap = new WeakMap<IVQFunctionOpenNode, number>();
  private _functionUUID = 0;
  executor: VQOpenExecutorDefault | undefined = undefined;

  private readonly rewards = new OpenRewards();
  /** Of the functions whose window is still to come: what shows their entrances after it. */
  private readonly announced = new Map<number, Callback[]>();
  /** Of these, those that have been asked for at once. */
  private readonly atOnce = new Set<number>();

  get openIdArr(): readonly number[] {
    return this._openIdArr;
  }
  /** The server keeps the list. */
  set openIdArr(ids: readonly number[]) {
    this._openIdArr = ids;
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.openFunctionIdArr, [...ids]);
  }

  /** When the player's record and the server's time are known. */
  init(): void {
    if (this.isInited) return;
    E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [PopupType.VQFunctionOpen, this]);
    this._openIdArr = storedIds(CustomKey.openFunctionIdArr);
    this.createCondition();
    // Before the conditions get their rows: what closes here is watched again.
    this.recheckOpenIdArr();
    this.initCondition();
    this.checkOpenArr();
    this.resumeActiveOpenings();
    this.claimOwedRewards();
    this.isInited = true;
    for (const registration of this.bindNodeDic.values()) this.bind(registration);
    this.bindNodeDic.clear();
    E.ins.event(EventName.FUNCTION_OPEN_INITED);
    this.rewards.listen();
    E.ins.on(EventName.NOVICE_GUIDE_STEP_COMPLETE, this, this.onGuideStepComplete);
    // The server has replaced the record, or some of its fields.
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.checkOpenArr);
    E.ins.on(EventName.ExporeChapterDataMsg, this, this.checkOpenArr);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.claimOwedRewards);
  }

  /** No id is no gate. With `recheck`, an open function must still meet its conditions. */
  isOpen(id: number | null | undefined, showHint = false, recheck = false): boolean {
    if (!id) return true;
    const row = VQFunctionOpenTbl.getCfg(id);
    if (!row) return false;
    if (this.openIdArr.includes(row.id) && (!recheck || this.checkOpenByConfig(row, true)))
      return true;
    if (showHint) VQFunctionOpenMgr.showNotOpenHint(row);
    return false;
  }

  /** `isGuided`: the guide has done its part, which no test can tell. */
  checkOpenByConfig(row: VQFunctionOpenTbl | null | undefined, isGuided = false): boolean {
    if (!row) return false;
    if (!row.require?.length) {
      console.warn(`---- gongnengkaiqi 表id: ${row.id} require 参数配置错误 ----`);
      return false;
    }
    return row.require.every(([type, param]) => {
      const condition = this.conditionDic.get(Number(type));
      if (!condition) console.warn(`---- 未知的功能开启条件: ${type} ----`);
      if (isGuided && condition?.type === FunctionConditionType.NoviceGuide) return true;
      return condition?.isMeetCondition(param, row.id) ?? true;
    });
  }

  /** Opens a closed function whose conditions hold. */
  checkOpen(row: VQFunctionOpenTbl | null | undefined): boolean {
    if (!row || this.isOpen(row.id) || !this.checkOpenByConfig(row)) return false;
    this.openFunction(row);
    return true;
  }

  /** Opens what no condition can decide. */
  readyOpen(ids: Ids): void {
    const ready = storedIds(CustomKey.readyOpenFunctionIdArr);
    const rows = new Set(rowsOf(ids).filter(({ id }) => !ready.includes(id)));
    if (rows.size === 0) return;
    ready.push(...Array.from(rows, ({ id }) => id));
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.readyOpenFunctionIdArr, ready);
    if (!this.isInited) return void this.preOpenQueue.push(...rows);
    for (const row of rows) this.openFunction(row);
  }

  /** Plays an opening at once, beside the queue. */
  openNow(param: number | VQFunctionOpenTbl): void {
    const row = this.parseParam(param);
    if (!row) return;
    this.openDefault(row);
    this.atOnce.add(row.id);
    this.play(row);
  }

  saveOpenId(id: number): void {
    this.removeFromReadyOpenIdArr(id);
    if (!this.openIdArr.includes(id)) this.openIdArr = [...this.openIdArr, id];
  }

  removeFromReadyOpenIdArr(id: number): void {
    const ready = storedIds(CustomKey.readyOpenFunctionIdArr);
    if (!ready.includes(id)) return;
    const rest = ready.filter((other) => other !== id);
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.readyOpenFunctionIdArr, rest);
  }

  /** The node is told each function's state now, or at `init`, and again when it opens. */
  registerFunctionOpenNode(node: IVQFunctionOpenNode, ids: Ids): void {
    const uuid = this._registerUUIDMap.get(node) ?? ++this._functionUUID;
    this._registerUUIDMap.set(node, uuid);
    for (const old of this.nodeDic.values()) {
      if (isGone(old.node)) this.unRegisterFunctionOpenNode(old.node, old.id);
    }
    for (const { id } of rowsOf(ids)) {
      if (this.isInited) this.bind({ id, uuid, node });
      else this.bindNodeDic.set(`${id}_${uuid}`, { id, uuid, node });
    }
  }

  unRegisterFunctionOpenNode(node: IVQFunctionOpenNode | null | undefined, ids: Ids): void {
    const uuid = node && this._registerUUIDMap.get(node);
    if (!uuid) return;
    for (const row of rowsOf(ids)) {
      const key = `${row.id}_${uuid}`;
      this.bindNodeDic.delete(key);
      if (this.nodeDic.delete(key)) this.getExecutor(row).unBindNode(row.id, uuid);
    }
  }

  /** The controls that lead into a function, of all the views that have registered for it. */
  getEntrances(id: number): UIObject[] {
    return rowsOf(id)
      .flatMap((row) => this.getExecutor(row).nodesOf(id))
      .flatMap((node) => node.getEntrance?.(id) ?? (node instanceof UIObject ? node : []));
  }

  bindReddot(id: number, handler: Gated | null | undefined): void {
    const waiting = this.reddotDic.get(id) ?? [];
    if (handler && !this.isOpen(id) && !waiting.includes(handler))
      this.reddotDic.set(id, [...waiting, handler]);
  }

  activeReddot(id: number): void {
    const waiting = this.reddotDic.get(id) ?? [];
    this.reddotDic.delete(id);
    for (const handler of waiting) {
      handler.open = true;
      handler.functionOpenRefresh();
    }
  }

  claimReward(id: number): void {
    this.rewards.claim(id);
  }

  /** Queues the new-function window if the row asks for it; `done` runs after it, or at once. */
  showOpening(id: number, done?: Callback | null): void {
    const tips = game.FGUITipsManager?.ins;
    if (!tips || VQFunctionOpenTbl.getCfg(id)?.switch !== 1) return void runCallback(done);
    const record = tips.getData(EventName.VQ_FUNCTION_OPEN_VIEW);
    record.id = id;
    record.callBack = done;
    E.ins.event(EventName.START_POPUP, [PopupType.VQFunctionOpen, record]);
    this.openBeside();
  }

  /** The functions are open already. */
  canWait(): boolean {
    return this.atOnce.size === 0;
  }

  /** Its window is still to come: whoever explains it waits for that. */
  isToAnnounce(id: number): boolean {
    const isWaiting = this.announced.has(id) && PopupCtrl.ins.isToCome(PopupType.VQFunctionOpen);
    return isWaiting || this.openQueue.some((row) => row.id === id);
  }

  owes(data: IPopupData): [number, number] {
    const { id, callBack } = data as VQFunctionOpenData;
    this.announced.set(id, [...(this.announced.get(id) ?? []), ...(callBack ? [callBack] : [])]);
    return [id, id];
  }

  /** One that is held back comes when its turn has. */
  mayCome(id: unknown): boolean {
    return !this.openQueue.some((row) => row.id === id);
  }

  isPointless(id: unknown): boolean {
    return !this.isOpen(Number(id));
  }

  /** All that have opened while others were still to be announced share a window. */
  join(owed: readonly unknown[]): Opening {
    const ids = owed.map(Number);
    return { id: ids[0], ids, callBack: () => this.endAnnounced(ids) };
  }

  executePopup(type: PopupType, data: IPopupData): void {
    if (type !== PopupType.VQFunctionOpen) return;
    const record = data as Opening;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFunctionOpenView, {
      args: record,
      isAwaited: false,
      openErrorBack: () => this.endPopup(record),
    });
  }

  getPriority(type: PopupType): number {
    return type;
  }

  /**
   * The window has closed, or will not come. By then the next opening waits in the queue, so that no
   * offer comes between them.
   */
  endPopup({ callBack }: Opening): void {
    try {
      runCallback(callBack);
      while (this.executor?.isCompleted) this.poll();
    } finally {
      E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    }
  }

  private endAnnounced(ids: readonly number[]): void {
    this.justAnnounced.splice(0, Infinity, ...ids);
    const callBacks = ids.flatMap((id) => this.announced.get(id) ?? []);
    for (const id of ids) {
      this.announced.delete(id);
      this.atOnce.delete(id);
    }
    for (const callBack of callBacks) runCallback(callBack);
  }

  /** What has a window too does not wait for the end of the one that is on its way. */
  private openBeside(): void {
    for (const row of this.openQueue.filter(({ switch: hasWindow }) => hasWindow === 1))
      // Each comes back to here, and opens those behind it.
      if (this.openQueue.includes(row)) this.play(row);
  }

  private play(row: VQFunctionOpenTbl): void {
    this.openQueue = this.openQueue.filter((other) => other !== row);
    const executor = new VQFunctionOpenExecutor(this);
    executor.init(row);
    executor.nodeDic = this.getExecutor(row).nodeDic;
    executor.execute();
  }

  private createCondition(): void {
    for (const kind of conditionClasses) {
      const condition = new kind(this);
      this.conditionDic.set(condition.type, condition);
    }
  }

  private recheckOpenIdArr(): void {
    if (this.openIdArr.includes(ALL_AT_ONCE)) return;
    const kept = this.openIdArr.filter((id) => this.isOpen(id, false, true));
    if (kept.length < this.openIdArr.length) this.openIdArr = kept;
  }

  private initCondition(): void {
    for (const row of VQFunctionOpenTbl.getAllCfg()) {
      if (this.isOpen(row.id)) continue;
      for (const [type] of row.require ?? []) this.conditionDic.get(Number(type))?.addConfig(row);
    }
    for (const condition of this.conditionDic.values()) {
      if (condition.configCount > 0) condition.init();
    }
  }

  private checkOpenArr(): void {
    for (const row of VQFunctionOpenTbl.getAllCfg()) this.checkOpen(row);
  }

  /** Also those that the last visit has left unfinished. */
  private resumeActiveOpenings(): void {
    const unfinished = rowsOf(storedIds(CustomKey.readyOpenFunctionIdArr));
    for (const row of [...unfinished, ...this.preOpenQueue.splice(0)]) this.openFunction(row);
  }

  /** At the login, and after a connection that may have lost a claim. */
  private claimOwedRewards(): void {
    for (const id of this.openIdArr) this.openOfflineReward(id);
  }

  /** A function whose window shows, or is still to come, gives its reward after that. */
  private openOfflineReward(id: number): void {
    const isPlaying = this.executor?.row?.id === id && !this.executor.isCompleted;
    if (!isPlaying && !this.announced.has(id) && !this.openQueue.some((row) => row.id === id))
      this.claimReward(id);
  }

  private onGuideStepComplete(step?: Pick<VQNoviceGuideTbl, "func_open">): void {
    for (const row of rowsOf(step?.func_open)) {
      if (!this.isOpen(row.id) && this.checkOpenByConfig(row, true)) this.readyOpen(row.id);
    }
  }

  private bind(registration: Registration): void {
    const { id, uuid, node } = registration;
    const row = this.parseParam(id);
    if (!row || isGone(node)) return;
    this.nodeDic.set(`${id}_${uuid}`, registration);
    this.getExecutor(row).bindNode(id, uuid, node);
    tell(node, row, this.isOpen(id));
  }

  /** From now on it can be used. Only its window waits, once, however many triggers offer it. */
  private openFunction(row: VQFunctionOpenTbl): void {
    if (row.switch !== 1) {
      this.openDefault(row);
      return this.claimReward(row.id);
    }
    // The page may be gone before its turn has come.
    noteOwed([PopupType.VQFunctionOpen, row.id, row.id]);
    if (!this.openQueue.includes(row)) this.openQueue.push(row);
    this.openQueue.sort((a, b) => a.sort - b.sort || a.id - b.id);
    this.openDefault(row);
    timer.callLater(this, this.execute);
  }

  /** Without a show. */
  private openDefault(row: VQFunctionOpenTbl): void {
    const isNew = !this.isOpen(row.id);
    this.saveOpenId(row.id);
    if (!isNew) return;
    for (const node of this.getExecutor(row).nodesOf(row.id)) tell(node, row, true);
    this.activeReddot(row.id);
    // Whoever hears it asks for the others too.
    if (this.isInited) E.ins.event(EventName.FUNCTION_OPEN, row.id);
  }

  private execute(): void {
    if (this.startExecute || this.openQueue.length === 0) return;
    this.startExecute = true;
    timer.frameLoop(1, this, this.poll);
    this.poll();
  }

  private poll(): void {
    this.executorDic[0].releaseIfAbandoned();
    if (this.executor?.isCompleted) this.clearExecute();
    // Its window would fall over what the guide's finger has just led to.
    if (game.VQNoviceGuideCtrl?.ins.isTeaching) return;
    // Nor does it speak of what somebody has still to tell.
    if (this.openQueue.length > 0 && DialogCtrl.ins.isOwing) return;
    // While the window for others waits, it gets a row there.
    const isAhead =
      this.announced.size > 0 && !PopupCtrl.ins.isRunningPopOpen(PopupType.VQFunctionOpen);
    if (this.executor) return isAhead ? this.openBeside() : undefined;
    const next = this.openQueue.shift();
    if (next) return this.open(next);
    this.startExecute = false;
    timer.clear(this, this.poll);
  }

  private open(row: VQFunctionOpenTbl): void {
    this.executor = this.getExecutor(row);
    this.executor.init(row);
    this.executor.execute();
  }

  private clearExecute(): void {
    this.executor?.exit();
    this.executor = undefined;
  }

  private getExecutor(row: VQFunctionOpenTbl): VQOpenExecutorDefault {
    return this.executorDic[row.switch === 1 ? 0 : 1];
  }

  private parseParam(param: number | VQFunctionOpenTbl): VQFunctionOpenTbl | undefined {
    return typeof param === "number" ? VQFunctionOpenTbl.getCfg(param) : param;
  }
}

game.VQFunctionOpenMgr = VQFunctionOpenMgr;

/** Ids without a row are passed over. */
function rowsOf(ids: Ids): VQFunctionOpenTbl[] {
  return [ids].flat().flatMap((id) => (id && VQFunctionOpenTbl.getCfg(id)) || []);
}

/** A new list. */
function storedIds(key: CustomKey): number[] {
  const stored = DC.getCustomData(CustomIndexEm.Tessel, key);
  return Array.isArray(stored) ? [...stored] : [];
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.NOVICE_GUIDE_STEP_COMPLETE]: [step?: Pick<VQNoviceGuideTbl, "func_open">];
  }
}
