import { timer } from "../../../../engine/core";
import {
  CustomIndexEm,
  CustomKey,
  VQModelGuideGuildType,
  VQModelGuideType,
} from "../../../message/enums";
import { ClientSetData } from "../../../message/game/ClientSetMsg";
import { game } from "../../game";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildGuideTbl } from "../../tbl";
import { PopupCtrl } from "../popup/PopupCtrl";

const FLAGS = [CustomIndexEm.Tessel, CustomKey.mouldGuideFinish] as const;
const STEPS = [CustomIndexEm.Tessel, CustomKey.guildGuideSteps] as const;
/** A foreign view must have been gone for so many looks. */
const CALM_LOOKS = 3;

const views = UINameConst;

interface GuideFlag {
  guideType: number;
  flag: number;
}

/** A guide of the guild, as its manager knows it. */
export interface GuildGuide {
  /** The index of its step, among the rows of its type. */
  curStep: number;
  /** Begins, or goes on, once its view has been told. */
  resume(): void;
  pause(): void;
  remove(): void;
}

/** The guides on the guild's map: which one runs, and what stands in its way. */
export class VqMouldGuildMgr {
  static get ins(): VqMouldGuildMgr {
    return single(VqMouldGuildMgr);
  }

  readonly blockPopKey = "VqMouldGuildMgr";
  readonly dataArr = new Map<VQModelGuideGuildType, GuildGuide>();
  /** They may stay open beside those of the guild. */
  readonly whiteView: readonly string[] = [
    views.VQMainView,
    views.VQMainBottomView,
    views.VQNoticeView,
    views.VQGuideView,
    views.VQDialogView,
    views.VQExploreLoadingView,
    views.MaskView,
  ].map(({ uiName }) => uiName);

  isStop = false;
  count = 0;
  /** Set by the guides themselves, which know the map. */
  make: ((type: VQModelGuideGuildType) => GuildGuide | undefined) | undefined = undefined;
  /** Set by them too: what they point at stands on the own guild's map only. */
  isAtHome = (): boolean => true;

  private _curGuideType = VQModelGuideType.NONE;

  constructor() {
    GSMIns.onRecord(ClientSetData, this, this._init);
    E.ins
      .on(EventName.VQ_QUIT_GUILD, this, this.equitGuild)
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.topPageChanged);
    timer.frameLoop(2, this, this._checkView);
  }

  get curGuideType(): VQModelGuideType {
    return this._curGuideType;
  }
  set curGuideType(type: VQModelGuideType) {
    if (type === this._curGuideType) return;
    this._curGuideType = type;
    this.tellState();
    if (this.isGuide) this.letPop(false);
    else E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.resetState);
  }

  get isGuide(): boolean {
    return this.curGuideType !== VQModelGuideType.NONE;
  }

  /** Popups wait until the player has closed something after the guide. */
  resetState(open: boolean, uiName: string): void {
    if (open || uiName === views.VQGuildWorldCreatView.uiName) return;
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.resetState);
    // Another guide may have begun meanwhile.
    if (!this.isGuide) this.letPop(true);
  }

  /** While it is paused he reads something else, for as long as he likes. */
  private tellState(): void {
    const teaches = this.isGuide && !this.isStop;
    DC.setCommonState(enumBlackboard.GuideState, teaches, this.blockPopKey);
  }

  /** Meanwhile gains only rise: their lists would all come later, one by one, and tell them again. */
  private letPop(can: boolean): void {
    DataCenter.autoShowSettlementView = can;
    PopupCtrl.ins.setCanPop(can, this.blockPopKey);
  }

  getFlag(guideType: number): number {
    return storedFlags().find((one) => one.guideType === guideType)?.flag ?? 0;
  }

  setFlag(guideType: number, flag: number): void {
    const flags = storedFlags().map((one) => ({ ...one }));
    const held = flags.find((one) => one.guideType === guideType);
    if (held) held.flag = flag;
    else flags.push({ guideType, flag });
    DC.setCustomData(...FLAGS, flags);
    if (flag === 1) E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.topPageChanged);
  }

  /** The step that a guide is at: what is under way, else what has been recorded. */
  getStepIndex(type: number): number {
    const running = this.dataArr.get(type);
    return running?.curStep ?? DC.getCustomData<Record<number, number>>(...STEPS)?.[type] ?? 0;
  }

  recordStep(type: VQModelGuideGuildType, index: number): void {
    DC.setCustomData(...STEPS, { ...DC.getCustomData<object>(...STEPS), [type]: index });
  }

  initData(type: VQModelGuideGuildType): GuildGuide | undefined {
    const held = this.dataArr.get(type);
    if (held) return held;
    const made = this.make?.(type);
    if (!made) return undefined;
    this.dataArr.set(type, made);
    this.log(made.constructor.name);
    return made;
  }

  clearData(type: VQModelGuideGuildType): void {
    this.dataArr.get(type)?.remove();
    this.dataArr.delete(type);
    FGUIManager.ins.closePanel(views.VQDialogView.uiName);
    FGUIManager.ins.closePanel(views.VQGuideView.uiName);
  }

  /** On the guild's map the first guide that has a step left begins. */
  begin(): void {
    if (this.isGuide || this.isStop || !this.isAtHome()) return;
    const { Start, Creat, Radar } = VQModelGuideGuildType;
    const next = [Start, Creat, Radar].find(hasStepLeft);
    if (next !== undefined) this.initData(next)?.resume();
  }

  /** A window that no guide leads through lies over the map, or is on its way there. */
  get isCovered(): boolean {
    const { openingUIArr, pageNameOrderList } = FGUIManager.ins;
    return [...openingUIArr, ...pageNameOrderList].some((name) => this.isForeign(name));
  }

  private isForeign(name: string): boolean {
    if (this.whiteView.includes(name)) return false;
    if (FGUIManager.ins.getActivePanel(name)?.uiInfo?.overlay) return false;
    const { Start, Creat, Radar } = VQModelGuideGuildType;
    // That of the radar leads through the guild's windows, the others stay on the map.
    if (this.dataArr.has(Radar)) return !/[vV][qQ]Guild/.test(name);
    const rows = [Start, Creat].flatMap((type) => VQGuildGuideTbl.getCfgArrByType(type));
    return rows.every(({ sceneName }) => sceneName !== name);
  }

  /** Something that the guide does not lead through lies over the map. What he gains there is told as ever. */
  stopGuild(): void {
    this.count = 0;
    if (this.isStop) return;
    this.isStop = true;
    this.letPop(true);
    this.tellState();
    for (const guide of this.dataArr.values()) guide.pause();
  }

  restart(): void {
    if (!this.isStop || this.count < CALM_LOOKS) return;
    this.isStop = false;
    this.letPop(false);
    this.tellState();
    const waiting = [...this.dataArr].find(([type]) => hasStepLeft(type));
    waiting?.[1].resume();
  }

  _checkView(): void {
    if (!this.isGuide) return;
    if (!this.isAtHome() || this.isCovered) return this.stopGuild();
    if (this.isStop) this.count++;
    this.restart();
  }

  log(words: string): void {
    console.log(`---- @guild guide: ${words} ----`);
  }

  /** What the server keeps has come: a guide may have been finished on another device. */
  private _init(): void {
    for (const type of this.dataArr.keys()) if (!hasStepLeft(type)) this.clearData(type);
  }

  /** Away from the guild's page nothing is left to point at. */
  private topPageChanged(): void {
    const isThere = FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName);
    if (this.dataArr.size > 0 && !isThere) this.end();
  }

  private equitGuild(username: string): void {
    if (username === DC.selfVo.username) this.end();
  }

  private end(): void {
    for (const type of [...this.dataArr.keys()]) this.clearData(type);
    this.isStop = false;
    this.curGuideType = VQModelGuideType.NONE;
  }
}

const hasStepLeft = (type: VQModelGuideGuildType): boolean =>
  VQGuildGuideTbl.getCfgArrByType(type)[VQGuildGuideTbl.getGuildStep(type)] !== undefined;

function storedFlags(): readonly GuideFlag[] {
  return DC.getCustomData<GuideFlag[]>(...FLAGS) ?? [];
}

declare module "../../game" {
  interface Game {
    VqMouldGuildMgr: typeof VqMouldGuildMgr;
  }
}
game.VqMouldGuildMgr = VqMouldGuildMgr;
