import { timer } from "../../../../engine";
import { eTeambattleType, MainBottomBtnEm } from "../../../message/enums";
import { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { DC } from "../../manager/DataCenter";
import { VQTeamTreasureMonTbl } from "../../tbl";
import { FakePlayTeamMgr, TeamArrival } from "../fakeWorld/mgr/tricks/FakePlayTeamMgr";
import { tricks } from "../fakeWorld/scope";
import { holdPopups, openFirst } from "../popup/besidePopups";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { TeamFight } from "./TeamFight";

/** The road's picture grows away first. */
const ROAD_MS = 700;
/** Whatever else is open would stand between the players and their world. */
const KEPT = [
  UINameConst.VQMainView,
  UINameConst.VQMainBottomView,
  UINameConst.VQNoticeView,
  UINameConst.VQExploreLoadingView,
];

/** A run of several waves, through which the team walks in the exploration's world. */
export class VQTeamFightComp extends TeamFight {
  /** The leader is to choose the road to the current wave. */
  waitRoute = false;
  /** The world is the team's. */
  private isWalking = false;
  /** The team stands before a fight that the server has not sent. */
  private waitsForFight = false;

  /** After which wave the road forks, and what waits there. */
  private get fork(): { at: number; pictures: [left: string, right: string] } | undefined {
    const row = VQTeamTreasureMonTbl.getCfg(this.cfg?.monster_room_id ?? 0);
    const at = row?.route_map.findIndex(([after]) => Number(after) === this._currWave - 1) ?? -1;
    if (!row || at < 0) return undefined;
    const [, left, right] = row.route_map[at];
    return { at, pictures: [left, right] };
  }

  /** The server's choice of roads has come. */
  onRouteUpdate(): void {
    if (!this.waitRoute) return;
    const chosen = VQTeamCtrl.data.fightLine.at(this._currWave - 1);
    if (!chosen) return;
    this.waitRoute = false;
    [this._currLine] = chosen;
    console.log(`选择线路${this._currLine}`);
    this.tellScreen();
    const { VQTeamSelectLineView: road } = UINameConst;
    const isSeen = FGUIManager.ins.getActivePanel(road.uiName) !== undefined;
    timer.once(isSeen ? ROAD_MS : 1, this, () => {
      FGUIManager.ins.closePanel(road.uiName);
      this.meetEvent();
    });
  }

  /** The server's record of the run has come. */
  onFightEndBack(): void {
    if (!this.waitEndBack) return;
    const [, time] = VQTeamCtrl.data.fightLine.at(this.lastWave - 1) ?? [0, 0];
    if (time <= 0) return;
    this.waitEndBack = false;
    this.popSettlementView();
  }

  override onSettlementClose(): void {
    if (!this.close()) return;
    // The world leaves by itself where the cards of a dungeon close.
    if (tricks().isInTeam()) FakePlayTeamMgr.ins.backBack();
    if (this.isWalking) E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, true);
    const { roomType, mainLand } = this;
    // What he has found on the way pops up over the screens that come back.
    openFirst(() => {
      const goesOn = VQTeamCtrl.onFightEnd();
      this.backTeamMainView(roomType, mainLand, () => {
        if (goesOn) this.backTeamHallView(roomType);
      });
    });
  }

  /** Opens the hub of that kind; `onOpened` runs once it stands. */
  backTeamMainView(kind: eTeambattleType, land: number, onOpened?: () => void): void {
    if (kind === eTeambattleType.lingjing)
      return void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMainView, {
        args: land,
        completeCallback: onOpened,
        openErrorBack: onOpened,
      });
    if (kind === eTeambattleType.elementLord)
      E.ins.event(EventName.VQ_TEAM_MAP_BOSS_MAIN_OPEN_CLOSE, true);
    if (kind !== eTeambattleType.forbiddenLandBoss && kind !== eTeambattleType.qiyu) onOpened?.();
  }

  /** A side line's team has done what it met for. */
  backTeamHallView(kind: eTeambattleType): void {
    if (kind !== eTeambattleType.subTeam) this.openRoom();
  }

  protected override begin(): void {
    E.ins
      .on(EventName.VQ_TEAM_HERO_ARRIVE_POINT, this, this.onArrive)
      .on(EventName.VQ_TEAM_FIGHT_WAVE, this, this.onRecord)
      .on(EventName.VQ_TEAM_ROOM_INFO_UPDATE, this, this.onRoomInfo)
      .on(EventName.VQ_TEAM_FIGHT_ROUTE_UPDATE, this, this.onRouteUpdate)
      .on(EventName.VQ_TEAM_SELECT_START_TIME_UPDATE, this, this.openFork)
      .once(EventName.VQ_EXPLORELOADING_CLOSE, this, () =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFightView, { isActiveOpen: true }),
      );
    this.isWalking = true;
    holdPopups(this, () => VQTeamCtrl.data.fightComp === this);
    void FGUIManager.ins.preload(UINameConst.VQTeamFightView);
    FGUIManager.ins.closeAllPanel(KEPT.map(({ uiName }) => uiName));
    E.ins.event(EventName.VQ_CHANGE_BOTTOM_VIEW, MainBottomBtnEm.TanBao);
    E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
    const { cfg } = this;
    const roomPool = cfg && "roomPool" in cfg ? cfg.roomPool : [];
    const map = { roomPool, soundId: cfg?.fight_bgm ?? 0 };
    tricks().enterTeamByTeamInfos(map, this.companions());
  }

  protected override onWaveShown(): void {
    const wave = this._currWave++;
    this.tellScreen();
    const goOn = () => E.ins.event(EventName.VQ_TEAM_FIGHT_END);
    if (!this.isWaveWon) {
      goOn();
      return this.endRun();
    }
    if (wave >= this.lastWave) return void goOn();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFightRewardView, {
      args: [wave, goOn],
      openErrorBack: goOn,
    });
  }

  /** The world's hero stands before a fight, at a fork, or at the end. */
  private onArrive(arrival: TeamArrival): void {
    if (arrival === TeamArrival.End) return this.endRun();
    if (arrival === TeamArrival.Event) {
      this.waitRoute = true;
      this.onRouteUpdate();
      return this.openFork();
    }
    this.waitsForFight = !this.playWave();
    this.tellScreen();
  }

  private onRecord(): void {
    if (this.waitsForFight) this.waitsForFight = !this.playWave();
    this.onRouteUpdate();
    this.onFightEndBack();
    this.tellScreen();
  }

  /** After a cut line too: the road, or the time to choose it, may have come meanwhile. */
  private onRoomInfo(): void {
    this.onRecord();
    this.openFork();
  }

  private endRun(): void {
    this.waitEndBack = true;
    this.onFightEndBack();
  }

  /** The choice begins for all at once, when the last one has seen the fight. */
  private openFork(): void {
    const { selectStartTime, fightLine } = VQTeamCtrl.data;
    const { VQTeamSelectLineView: road } = UINameConst;
    const lastFight = fightLine.at(this._currWave - 2)?.[1] ?? 0;
    if (!this.waitRoute || !this.fork) return;
    this.tellScreen();
    if (selectStartTime < Math.max(lastFight, 1)) return;
    if (FGUIManager.ins.getActivePanel(road.uiName) || FGUIManager.ins.isUIOpening(road.uiName))
      return;
    FGUIManager.ins.createOrOpenPanel2(road, { args: [this._currWave, ...this.fork.pictures] });
  }

  private meetEvent(): void {
    const onDone = () => E.ins.event(EventName.VQ_TEAM_EVENT_COMPLETED);
    const row = VQTeamTreasureMonTbl.getCfg(this.cfg?.monster_room_id ?? 0);
    const event = row?.route_event?.[this.fork?.at ?? -1];
    if (!event) return void onDone();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamEvtTriggerView, {
      args: { wave: this._currWave - 1, event, onDone },
      openErrorBack: onDone,
    });
  }

  private tellScreen(): void {
    const isWaiting = this.waitsForFight || this.waitRoute;
    FGUIManager.ins.getActivePanel(UINameConst.VQTeamFightView.uiName)?.showRun(isWaiting);
  }

  private companions(): SharedUserData[] {
    const members = VQTeamCtrl.data.getRoom()?.teamMembers ?? [];
    return members.flatMap((user) => {
      if (!user || user.username === DC.selfVo.username) return [];
      const { username, nickname, sex, curTitle, job, jobW, skinWing } = user;
      const look = { skinCloth: job, skinWeapon: jobW, skinWing };
      return SharedUserData.with({ username, nickname, sex, curTitle, ...look });
    });
  }
}
