import { timer } from "../../../../engine/core";
import { eTeamtype, ExploreType } from "../../../message/enums";
import { JoinNewSceneGS2C, NewFightEndGS2C } from "../../../message/game/FightMsg";
import { game } from "../../game";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { ExploreBtnPage } from "../../VQDefines";
import { FakeTricksTypeEm } from "../fakeWorld/FakeWorldDefines";
import { Stories } from "../fakeWorld/script/Stories";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { EquipMgr } from "../VQEquip/EquipMgr";
import { isAutoFightOn } from "../VQExploreSquare/autoFight";
import { IN_BACKGROUND, isAtSquare, LevelMgr } from "./LevelMgr";

const COOL_DOWN_SECONDS = 3;
/** The world itself starts these fights, and waits for their end. */
const FIGHTS_OF_THE_WORLD = [eTeamtype.mainBoss, eTeamtype.squareBoss, eTeamtype.boom];

const { HangChook, Square, GuildTinyWorld } = FakeTricksTypeEm;

/** Auto exploration without its scene, while the player is in a fight or in the guild's world. */
export class FakeBackgroundAutoTBMgr {
  static get ins(): FakeBackgroundAutoTBMgr {
    return single(FakeBackgroundAutoTBMgr);
  }

  /** Seconds until the next report. */
  private _cd = COOL_DOWN_SECONDS;
  private _isAuto = false;
  private _isUpdata = false;
  private _isClearBossMap = false;
  private _isEnterGuildMain = false;

  constructor() {
    E.ins
      .on(EventName.VQ_BACKGROUND_AUTO_TB_START, this, this.onBeginCB)
      .on(EventName.VQ_BACKGROUND_AUTO_TB_END, this, this.onEndCB)
      .on(EventName.VQ_FG_FIGHT_BEGIN, this, this.onFightBegin)
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver)
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel)
      .on(EventName.VQ_EXPLORE_REPORT_END, this, this.onReportEnd)
      .on(EventName.INIT_SELFSETOVER, this, this.onBattleMsgCB);
    GSMIns.onRecord(JoinNewSceneGS2C, this, () => this.onBeginCB());
    GSMIns.onRecord(NewFightEndGS2C, this, () => this.onEndCB());
  }

  get isAuto(): boolean {
    return this._isAuto;
  }

  onBeginCB(type?: eTeamtype): void {
    if (type === eTeamtype.mainBoss) return;
    if (!this._isClearBossMap) {
      this._isClearBossMap = true;
      this.inBossChapterDealMap();
    }
    if (this._isAuto || !this.checkExploreValid()) return;
    this._isAuto = this._isUpdata = true;
    this.resetCD();
    timer.loop(1000, this, this.onSecond);
    game.FakeTricksMgr?.ins.clearNormalData();
  }

  /** A fight that ends inside the guild's world does not lead out of it. */
  onEndCB(type?: eTeamtype): void {
    if (type === eTeamtype.mainBoss || this._isEnterGuildMain) return;
    if (this._isClearBossMap) {
      this._isClearBossMap = false;
      this.inBossChapterDealMap();
    }
    if (!this._isAuto) return;
    this._isAuto = this._isUpdata = false;
    timer.clear(this, this.onSecond);
    if (!isInOtherMode()) {
      if (LevelMgr.checkCanEnterBoss()) LevelMgr.enterBossChapter();
      // The scene comes back in any case: the way to the boss may be refused, or cut.
      game.FakeTricksMgr?.ins.enterNormal();
    }
    E.ins.event(EventName.VQ_REFRESH_ARTIFACT_ANTIQUE_PROGRESS_BAR);
    E.ins.event(EventName.VQ_EXPLORE_DATA_CHANGE);
  }

  /** The square's reports wait for no answer. */
  sendMsgToServer(): void {
    this.resetCD();
    const square = game.VQSquareDataMgr?.ins;
    if (square && isAtSquare()) {
      if (square.squareData) return square.sendSquareEvtDoneMsgOnBackGround();
      // The line has come to its end without its scene.
      return square.sendSquareDataGetMsg(square.squareId);
    }
    const { curExploreEventId: eventId } = LevelMgr.getCurExploreData();
    // What is told there is for the player's eyes, as long as he is about to come back.
    if (Stories.ins.hasNewsAt(eventId) && Stories.ins.waitsForHim()) return;
    this._isUpdata = false;
    Stories.ins.oweThoseAt(eventId);
    LevelMgr.sendVQBattleMsg(eventId, true, IN_BACKGROUND);
  }

  onBattleMsgCB(): void {
    if (!this._isAuto) return;
    EquipMgr.ins.filterBetterEquip();
    this._isUpdata = this.checkExploreValid();
  }

  /** Auto exploration is on, and has a plain step before it, or a square's boss whom it may fight. */
  checkExploreValid(): boolean {
    if (!VQAutoExploreMgr.ins.isOpen) return false;
    if (LevelMgr.getCurExploreType() !== ExploreType.explore) return false;
    const page = LevelMgr.getChapterStepPage();
    if (page === ExploreBtnPage.SquareBoss)
      return isAutoFightOn() && game.VQSquareDataMgr?.ins.isBarred() === true;
    return page === ExploreBtnPage.Normal;
  }

  resetCD(): void {
    this._cd = COOL_DOWN_SECONDS;
  }

  private inBossChapterDealMap(): void {
    const tricks = game.FakeTricksMgr?.ins;
    if (LevelMgr.getCurExploreType() !== ExploreType.boss) return;
    if (!tricks?.checkType(HangChook)) return;
    if (this._isClearBossMap) tricks.clearNormalData();
    else tricks.enterNormal();
  }

  private onSecond(): void {
    if (--this._cd > 0 || !this._isUpdata || LevelMgr.isReporting()) return;
    if (VQAutoExploreMgr.ins.isTeaching) return;
    if (this.checkExploreValid()) this.sendMsgToServer();
  }

  private onReportEnd(isTaken: boolean): void {
    if (isTaken) this.onBattleMsgCB();
  }

  private onFightBegin(fight?: { type: eTeamtype }): void {
    if (fight && !FIGHTS_OF_THE_WORLD.includes(fight.type)) this.onBeginCB(fight.type);
  }

  private onFightOver(type: eTeamtype): void {
    if (!FIGHTS_OF_THE_WORLD.includes(type)) this.onEndCB(type);
  }

  private onPanel(isOpen: boolean, uiName: string): void {
    if (uiName !== UINameConst.VQGuildWorldView.uiName) return;
    this._isEnterGuildMain = isOpen;
    if (isOpen) this.onBeginCB();
    else this.onEndCB();
  }
}

/** A dungeon, a board or a wanted boss has the scene, and keeps it after each of its fights. */
function isInOtherMode(): boolean {
  const tricks = game.FakeTricksMgr?.ins;
  return ![HangChook, Square, GuildTinyWorld].some((type) => tricks?.checkType(type));
}

declare module "../../game" {
  interface Game {
    FakeBackgroundAutoTBMgr: typeof FakeBackgroundAutoTBMgr;
  }
}
game.FakeBackgroundAutoTBMgr = FakeBackgroundAutoTBMgr;
