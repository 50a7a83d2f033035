import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { ExploreType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { SkillMSG } from "../../../message/game/SkillMSG";
import {
  VQ_Battle_Msg,
  VQ_ChangeExploreChapterC2GS,
  type VQ_ExploreChapterData,
  VQ_ExploreData,
  VQ_OpenExploreChapterC2GS,
} from "../../../message/vq/VQExploreChapterGS2C";
import { game } from "../../game";
import { askRecord, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { furthestExploreEvent, VQExploreChapterTbl, VQExploreEventSpecialTbl } from "../../tbl";
import { type HeroSkin, heroSkinOf, type PlayerLook } from "../../utils/VQViewUtils/players";
import { ExploreBtnPage, FightSettlementType } from "../../VQDefines";
import { FakeTricksTypeEm } from "../fakeWorld/FakeWorldDefines";
import { WorldObjectMgr } from "../fakeWorld/worldObject/WorldObjectMgr";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { GetRewardMgr } from "../VQGetReward/GetRewardMgr";
import { VQNoviceGuideData } from "../VQNoviceGuide/data/VQNoviceGuideData";
import { HeroLooks } from "./HeroLooks";
import { firstEventOf, isBagFull, isPastLastPoint, storyAfter } from "./rules";

declare module "../../manager/E" {
  interface Payloads {
    /** A point's report has been taken; or refused, or lost with the line. */
    /** `isLost`: nobody has refused it, the line was cut on its way. */
    [EventName.VQ_EXPLORE_REPORT_END]: [isTaken: boolean, isLost?: boolean];
    /** What a step would be now, for the explore button. After a tap it also points at what helps. */
    [EventName.VQ_EXPLORE_BTN_CHECKED]: [page: ExploreBtnPage, fromTap: boolean];
  }
}

/** Why no step can be taken. */
const HINDRANCES: Partial<Record<ExploreBtnPage, string>> = {
  [ExploreBtnPage.Offline]: "网络断了，正在重新连接",
  [ExploreBtnPage.Tired]: "体力不足",
  [ExploreBtnPage.BagFull]: "背包满了，先分解几件装备吧",
};

/** Marks the report of a step that auto exploration takes while the scene shows something else. */
export const IN_BACKGROUND = "gj";

/** Where the player stands in the chapters, and whether he may take a step. The server owns the data. */
export class LevelMgr extends HeroLooks {
  static get inst(): LevelMgr {
    return single(LevelMgr);
  }

  /** How the last run through the labyrinth has ended. */
  isRogueWin = false;
  /** What was current before the last switch of this run. */
  lastType = ExploreType.explore;

  private curType: ExploreType | undefined = undefined;

  constructor() {
    super();
    E.ins.on(EventName.VQ_EXPLORE_DATA_RECEIVED, this, this.changeExploreChapterData);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.noteType);
  }

  /** Zeros give the first outfit of the sex. */
  static getHeroSkinPath(look: PlayerLook): HeroSkin {
    return heroSkinOf(look);
  }

  static getExploreChapterData(): VQ_ExploreChapterData {
    return DC.selfVo.vq_exploreChapterData;
  }

  static getExplores(): VQ_ExploreData[] {
    return Object.values(LevelMgr.getExploreChapterData().exploreDic);
  }

  static getCurExploreType(): ExploreType {
    return LevelMgr.getExploreChapterData().curExploreType;
  }

  static getLastExploreType(): ExploreType {
    return LevelMgr.inst.lastType;
  }

  static getExploreDataByExploreType(type: ExploreType): VQ_ExploreData | undefined {
    return LevelMgr.getExploreChapterData().exploreDic[type];
  }

  /** A blank record while the server has sent none. */
  static getCurExploreData(): VQ_ExploreData {
    const type = LevelMgr.getCurExploreType();
    return LevelMgr.getExploreDataByExploreType(type) ?? new VQ_ExploreData();
  }

  static getCurExploreChapterId(): number {
    return LevelMgr.getCurExploreData().curExploreChapterId;
  }

  static getCurChapter(): VQExploreChapterTbl | undefined {
    return VQExploreChapterTbl.getCfg(LevelMgr.getCurExploreChapterId());
  }

  static getCurExploreAreaId(): number {
    return LevelMgr.getCurChapter()?.areaId ?? 0;
  }

  static getCurExploreMainLandId(): number {
    return LevelMgr.getCurChapter()?.mainLandId ?? 0;
  }

  static getExploreBattleTimesByExploreType(type: ExploreType): number {
    return LevelMgr.getExploreDataByExploreType(type)?.battleTimes ?? 0;
  }

  static getExploresMaxExploreEventId(): number {
    return furthestExploreEvent(DC.selfVo);
  }

  static getMaxExploreChapterIdFromExplores(): number {
    return Math.max(0, ...LevelMgr.getExplores().map((one) => one.curExploreChapterId));
  }

  /** The stamina that one step takes at the chosen speed; none outside the chapters. */
  static getStepCost(): number {
    if (game.FakeTricksMgr?.ins.isElsewhere) return 0;
    return (LevelMgr.getCurChapter()?.powerConsume ?? 0) * VQAutoExploreMgr.ins.speed;
  }

  static checkNetConnected(): boolean {
    return checkNetConnected();
  }

  /** An unfinished boss chapter follows the current one. */
  static checkBossChapterDataValid(): boolean {
    const boss = LevelMgr.getExploreDataByExploreType(ExploreType.boss);
    return !!boss && boss.curExploreChapterId === LevelMgr.getCurChapter()?.nextChapter;
  }

  /** Not once he is beaten: the last square of all has no way on. */
  static isBossDue(): boolean {
    const next = LevelMgr.getCurChapter()?.nextChapter;
    if (!next || LevelMgr.getCurExploreType() !== ExploreType.explore) return false;
    if (LevelMgr.getExploreChapterData().maxBossId >= firstEventOf(next)) return false;
    return LevelMgr.checkBossChapterDataValid() || canFightChapterBoss();
  }

  /** The way leads to the boss, and nowhere else. */
  static checkCanEnterBoss(): boolean {
    return LevelMgr.isBossDue() && !game.VQSquareDataMgr?.ins.respite;
  }

  static enterBossChapter(): void {
    const next = LevelMgr.getCurChapter()?.nextChapter;
    E.ins.event(EventName.VQ_EXPLORE_SQUARE_GO_FIGHT_CHAPTER_BOSS);
    if (LevelMgr.checkBossChapterDataValid())
      LevelMgr.sendVQChangeExploreChapterMsg(ExploreType.boss);
    else if (next && canFightChapterBoss()) LevelMgr.sendVQOpenExploreChapterMsg(next);
  }

  static sendVQChangeExploreChapterMsg(exploreType: ExploreType): void {
    const request = VQ_ChangeExploreChapterC2GS.with({ exploreType });
    askRecord(LevelMgr.inst, request, { answer: VQ_ChangeExploreChapterC2GS });
  }

  static sendVQOpenExploreChapterMsg(exploreChapterId: number): void {
    const request = VQ_OpenExploreChapterC2GS.with({ exploreChapterId });
    askRecord(LevelMgr.inst, request, { answer: VQ_OpenExploreChapterC2GS });
  }

  /** Reports a point. `VQ_EXPLORE_REPORT_END` follows, unless the point is recorded in another way. */
  static sendVQBattleMsg(eventId: number, isWin: boolean, param = ""): void {
    const isOfDungeon = game.FakeTricksMgr?.ins.checkType(FakeTricksTypeEm.BigWorldTinyMap);
    if (isOfDungeon && param !== IN_BACKGROUND)
      return VQBigWorldMapMgr.ins.sendExploreDungeonStepMsg();
    if (VQExploreEventSpecialTbl.getCfg(eventId)?.mainLevelRecord) return;
    const { VQ_EXPLORE_REPORT_END } = EventName;
    const onFailed = (error?: string) =>
      E.ins.event(VQ_EXPLORE_REPORT_END, [false, error === undefined]);
    // Whatever takes the scene or the page away before the answer: the point may count.
    if (isWin) DialogCtrl.ins.promise(storyAfter(eventId));
    const report = VQ_Battle_Msg.with({ battle: eventId, isWin, param });
    askRecord(LevelMgr.inst, report, { answer: VQ_Battle_Msg, onFailed, alone: true }, () =>
      E.ins.event(VQ_EXPLORE_REPORT_END, true),
    );
  }

  /** A point has been reported and not been answered: the player may stand at the next one already. */
  static isReporting(): boolean {
    return isAsking(LevelMgr.inst, VQ_Battle_Msg);
  }

  /**
   * What a tap on the explore button would do now, or what hinders it. Dungeons and bosses' rooms are
   * open also to one whom a boss bars the chapter's way.
   */
  static getStepPage(): ExploreBtnPage {
    const isElsewhere = game.FakeTricksMgr?.ins.isElsewhere && checkNetConnected();
    return isElsewhere ? ExploreBtnPage.Normal : LevelMgr.getChapterStepPage();
  }

  /** The same for a step through the chapters, whatever the scene shows. */
  static getChapterStepPage(): ExploreBtnPage {
    if (!checkNetConnected()) return ExploreBtnPage.Offline;
    if (LevelMgr.getCurExploreType() === ExploreType.boss) return ExploreBtnPage.Boss;
    const hindrance = hindranceOfStep();
    // In a respite the way is free, but nothing that hinders a step keeps the player from the boss.
    const isBarred = hindrance !== undefined || !game.VQSquareDataMgr?.ins.respite;
    if (isBarred && LevelMgr.isBossDue()) return ExploreBtnPage.Boss;
    if (isBarred && game.VQSquareDataMgr?.ins.getCanFightBoss()) return ExploreBtnPage.SquareBoss;
    return hindrance ?? ExploreBtnPage.Normal;
  }

  /** Whether a step may start now. The explore button shows why not, and after a tap a notice does too. */
  static setAndCheckTanBtnState(fromTap = false): boolean {
    const page = LevelMgr.getStepPage();
    const hindrance = HINDRANCES[page];
    if (hindrance && fromTap) FloatEffect.upItems(hindrance);
    E.ins.event(EventName.VQ_EXPLORE_BTN_CHECKED, [page, fromTap]);
    return !hindrance;
  }

  /** Hears a change of a role skill before the record does. No world shows the hero's skills. */
  onSkillChangeMsg(_skill: SkillMSG): void {}

  /** In the background nothing happens: its end tells of all changes at once. */
  changeExploreChapterData(): void {
    const wasWithBoss = this.curType === ExploreType.boss;
    this.noteType();
    if (wasWithBoss && LevelMgr.isBossDue()) {
      VQAutoExploreMgr.ins.passBoss();
      game.VQSquareDataMgr?.ins.giveRespite();
    }
    if (game.FakeBackgroundAutoTBMgr?.ins.isAuto) return;
    WorldObjectMgr.ins.heroAlive = true;
    game.FakeTricksMgr?.ins.onNormalChapterDataChange();
    E.ins.event(EventName.VQ_EXPLORE_DATA_CHANGE);
    // After the functions that open here.
    VQNoviceGuideData.checkTrigger();
    if (VQAutoExploreMgr.ins.isOpen) VQAutoExploreMgr.ins.checkAutoExplore();
  }

  onRogueEndReward(delta: InventoryAddGS2C): void {
    const reward = GetRewardMgr.getInventoryAddDataList(delta);
    const settlement = { type: FightSettlementType.Rogue, isWin: this.isRogueWin, reward };
    E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, settlement]);
  }

  private noteType(): void {
    const type = LevelMgr.getCurExploreType();
    if (type !== this.curType) this.lastType = this.curType ?? type;
    this.curType = type;
  }
}

/** The player walks the points of a chapter: not its square, its boss, or the camp. */
export function isInMainLevel(): boolean {
  const isOnLine = LevelMgr.getCurExploreType() === ExploreType.explore;
  return isOnLine && !isPastLastPoint(LevelMgr.getCurExploreData());
}

export function isAtSquare(): boolean {
  return LevelMgr.getCurExploreType() === ExploreType.explore && !isInMainLevel();
}

export function checkNetConnected(): boolean {
  return !GameSocketManager.ins.isCatchingUp;
}

export function tellLostStep(): void {
  const isBack = !GameSocketManager.ins.isReconnecting;
  FloatEffect.upItems(isBack ? "刚才断了线，这一步重走一遍" : "网络断了，这一步连上以后再走");
}

function hindranceOfStep(): ExploreBtnPage | undefined {
  if (!VQAutoExploreMgr.ins.checkPowerEnough()) return ExploreBtnPage.Tired;
  return isBagFull(DC.getBagData()) ? ExploreBtnPage.BagFull : undefined;
}

function canFightChapterBoss(): boolean {
  return game.VQSquareDataMgr?.ins.checkCanFightChapterBoss() ?? false;
}

declare module "../../game" {
  interface Game {
    LevelMgr: typeof LevelMgr;
  }
}
game.LevelMgr = LevelMgr;
