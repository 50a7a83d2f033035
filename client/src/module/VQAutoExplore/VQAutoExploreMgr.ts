import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { zvCfg } from "../../../cfg/zvCfg";
import { eCmdType } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  eTeamtype,
  ExploreType,
  type FightEndCode,
  PopupType,
  PrivilegeEm,
} from "../../../message/enums";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";
import { single } from "../../single";
import { VQPrivilegeTbl } from "../../tbl";
import { ExploreBtnPage } from "../../VQDefines";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { isAutoFightOn } from "../VQExploreSquare/autoFight";

export const SPEED_PLACE = [CustomIndexEm.VQExploreSpeed, CustomKey.VQExploreSpeed] as const;
/** The flags that are named after no view. Those of the guides begin with theirs. */
export const GUIDE_FLAG = "VQNoviceGuide";
const CRACK_FLAG = "DifengView";

const { Boss, SquareBoss } = ExploreBtnPage;

/** Takes one step after another while its switch is on and no flag holds it. */
export class VQAutoExploreMgr {
  static get ins(): VQAutoExploreMgr {
    return single(VQAutoExploreMgr);
  }

  /** The auto button's own state. While it is off the switch cannot be turned on. */
  autoBtnState = false;
  /** The explore button's page when it has nothing else to tell. */
  restingPage: number = ExploreBtnPage.Normal;

  private _isAutoExplore = false;
  private _running = false;
  /** Who has switched it off. Behind him it goes on. */
  private boss: "stands" | "passed" | undefined = undefined;
  private readonly _pauseMap = new Set<string>();

  constructor() {
    E.ins
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel)
      .on(EventName.VQ_FIGHT_OVER, this, this.onFightOver)
      .on(EventName.VQ_EXPLORE_BTN_CHECKED, this, this.onButtonChecked)
      .on(EventName.VQ_EXPLORELOADING_CLOSE, this, this.onChapterChange)
      .on(EventName.VQ_MAIN_BOTTOM_SELECT_FUNCTION_STATE_CHANGED, this, this.checkAutoExplore)
      .on(EventName.UI_TOP_PAGE_CHANGED, this, this.checkAutoExplore)
      // What may lift a hindrance.
      .on(EventName.CURRENCY_NUM_CHANGED, this, this.checkAutoExplore)
      .on(EventName.UPDATE_BAG, this, this.checkAutoExplore)
      .on(EventName.DECOMPOSE_ITEM, this, this.checkAutoExplore)
      .on(EventName.INIT_SELFSETOVER, this, this.checkAutoExplore)
      .on(EventName.INIT_SELFSETOVER, this, this.renewSpeed);
  }

  get isOpen(): boolean {
    return this._isAutoExplore;
  }

  get _isAutoExplorePaused(): boolean {
    return this._pauseMap.size > 0;
  }

  /** A lesson runs, or is due. */
  get isTeaching(): boolean {
    return [...this._pauseMap].some((flag) => flag.startsWith(GUIDE_FLAG));
  }

  /** How many explorations a step counts for: 1 to 3. */
  get speed(): number {
    return DC.getCustomData<number>(...SPEED_PLACE) || 1;
  }

  /** The player's own switching. The button goes on also when no step may start. */
  switchButton(on: boolean): void {
    const mayStep = on && game.LevelMgr?.setAndCheckTanBtnState(true);
    this.autoBtnState = on;
    this.boss = undefined;
    if (mayStep) this.clearPause();
    if (mayStep || !on) this.setOpen(on);
    E.ins.event(EventName.VQ_AUTO_BUTTON_CHANGE);
    if (on) E.ins.event(EventName.VQ_CLICK_AUTO_EXPLORE_BTN);
  }

  setOpen(isOpen: boolean): void {
    const wanted = isOpen && this.autoBtnState;
    if (wanted === this._isAutoExplore) return;
    this._isAutoExplore = wanted;
    this.boss = undefined;
    this.updateState();
    if (!wanted) FGUIManager.ins.topLayerDown();
    E.ins.event(EventName.VQ_MAIN_VIEW_AUTO_EXPLORE_STATE_UPDATE, this._isAutoExplore);
    E.ins.event(EventName.VQ_AUTO_TANBAO_STATE_CHANGE);
  }

  /**
   * A flag that is a view's name ends when that view closes. A step under way goes on, and so does the
   * exploration in the background: the scenes in which the player steers keep their own pace by it.
   */
  setPause(isPause: boolean, flag: string): void {
    if (isPause) this._pauseMap.add(flag);
    else this._pauseMap.delete(flag);
    this.updateState();
  }

  clearPause(): void {
    this._pauseMap.clear();
    this.updateState();
  }

  /** The modes take no step while one is under way, so this may be asked at any time. */
  checkAutoExplore(): void {
    if (this._running) this.autoExplore();
    else if (this.boss === "passed" && !isForPlayer(game.LevelMgr?.getStepPage()))
      this.setOpen(true);
  }

  /** The player has put the boss off, who leaves the way free for a while. */
  passBoss(): void {
    this.boss &&= "passed";
  }

  checkPowerEnough(): boolean {
    const chapter = game.LevelMgr?.getCurChapter();
    if (!chapter) return false;
    const isFree = chapter.chapterType === ExploreType.boss && chapter.powerConsume <= 0;
    return isFree || DC.getItemCostNum("POWER") >= this.speed * chapter.powerConsume;
  }

  changeMainViewTanBaoState(index: number): void {
    this.restingPage = index;
    game.LevelMgr?.setAndCheckTanBtnState();
  }

  userPrivilege(privilegeId: PrivilegeEm, on: 0 | 1): boolean {
    return GameSocketManager.ins.send(eCmdType.userPrivilege, [privilegeId, on]);
  }

  /** The server has not heard of a choice that was lost with the line. */
  private renewSpeed(): void {
    const { privilegeData } = DC;
    [PrivilegeEm.ExploreSpeed2, PrivilegeEm.ExploreSpeed3].forEach((privilege, at) => {
      const isChosen = this.speed === at + 2;
      const isHeld = VQPrivilegeTbl.getValue(privilege, privilegeData) > 0;
      if (isHeld && isChosen !== Boolean(privilegeData.privilege2[privilege]))
        this.userPrivilege(privilege, isChosen ? 1 : 0);
    });
  }

  /** The button stays where it is in the big world's maps. */
  hideAutoBtn(): void {}

  showAutoBtn(): void {}

  private updateState(): void {
    const running = this._isAutoExplore && !this._isAutoExplorePaused;
    if (running === this._running) return;
    this._running = running;
    if (running) this.autoExplore();
    this.changeWorldTimeScale();
  }

  private changeWorldTimeScale(): void {
    const world = game.FakeWorldMgr?.ins;
    if (!world) return;
    world.pinnedSpeed = this._running ? zvCfg.AUTO_EXPLORE_SPEED : undefined;
    world.setTimeScale(1);
  }

  private autoExplore(): void {
    if (game.FakeBackgroundAutoTBMgr?.ins.isAuto) return;
    // A lesson that has come due with the last step goes before the next.
    game.VQNoviceGuideCtrl?.ins.makeRoomForAll();
    // What he has missed is told between two steps, and he watches that.
    PopupCtrl.ins.tellMissed();
    if (!this._running || PopupCtrl.ins.isToCome(PopupType.VQDialog)) return;
    const page = game.LevelMgr?.getStepPage();
    if (isForPlayer(page)) return this.stopAtBoss();
    if (page === SquareBoss) return game.FakePlaySquareMgr?.ins.fightBossByItself();
    if (game.LevelMgr?.setAndCheckTanBtnState()) game.FakeTricksMgr?.ins.nextStep();
  }

  /** Whoever taps while it is held wants to go on himself. */
  private onButtonChecked(page: ExploreBtnPage, fromTap: boolean): void {
    if (fromTap && this.isOpen && isForPlayer(page)) this.stopAtBoss();
  }

  private stopAtBoss(): void {
    this.setOpen(false);
    this.boss = "stands";
  }

  /** A square's boss who has won would win again. One whose fight goes on elsewhere, or was cut off, has not. */
  private onFightOver(type: eTeamtype, _endCode: FightEndCode, isWin: boolean): void {
    const { squareBoss, mainBoss } = eTeamtype;
    const isLost =
      !isWin &&
      !VQServerCombatMgr2.ins.isFighting(squareBoss) &&
      !GameSocketManager.ins.isCatchingUp;
    if ((type === squareBoss || type === mainBoss) && (isWin || isLost))
      this.boss &&= isWin ? "passed" : undefined;
    if (type === squareBoss && isLost) {
      this.setOpen(false);
      game.VQSquareDataMgr?.ins.giveRespite();
    }
    this.setPause(false, CRACK_FLAG);
  }

  private onChapterChange(): void {
    if (this._running) this.setOpen(true);
    this.changeMainViewTanBaoState(ExploreBtnPage.Normal);
    this.checkAutoExplore();
  }

  private onPanel(isOpen: boolean, uiName: string): void {
    if (!isOpen) this.setPause(false, uiName);
  }
}

/** A boss is the player's own to challenge, unless he has those of a square fought by themselves. */
const isForPlayer = (page?: ExploreBtnPage): boolean =>
  page === Boss || (page === SquareBoss && !isAutoFightOn());

declare module "../../game" {
  interface Game {
    VQAutoExploreMgr: typeof VQAutoExploreMgr;
  }
}
game.VQAutoExploreMgr = VQAutoExploreMgr;
