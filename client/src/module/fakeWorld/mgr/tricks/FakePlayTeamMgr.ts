import { type PointLike, timer } from "../../../../../../engine";
import { MainBottomBtnEm } from "../../../../../message/enums";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { single } from "../../../../single";
import { VQTeamTreasureMonTbl } from "../../../../tbl";
import { MainViewState } from "../../../../VQDefines";
import { VQTeamCtrl } from "../../../VQTeam/VQTeamCtrl";
import { objects, tricks } from "../../scope";
import { unawaited } from "../../script/Waits";
import { placeHeroes } from "../placeHeroes";

/** Where the team's hero has arrived. */
export enum TeamArrival {
  Fight = 1,
  Event = 2,
  End = 3,
}

declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_TEAM_HERO_ARRIVE_POINT]: [arrival: TeamArrival];
  }
}

/** A floor's mark is its wave, or this and the number of its fork. */
const FORK = 1000;
const SETTLEMENTS = [
  "VQTeamSettlementCardView",
  "VQFightSettlementFailAniView",
  "VQFightSettlementView",
];

/** Walks a team through its dungeon, floor after floor, for as long as it wins. */
export class FakePlayTeamMgr {
  static get ins(): FakePlayTeamMgr {
    return single(FakePlayTeamMgr);
  }

  /** Lines and waves count from 1, floors from 0. */
  private _curLine = 1;
  private _curWave = 1;
  private _curFloor = 0;
  /** The floor of the last wave. */
  private _maxWave = 0;
  private _isWin = true;
  private _teamMonsterCFGId = 0;
  /** The mark of each floor. */
  private _battleData: number[] = [];

  private get forks(): readonly (readonly [wave: number, ...unknown[]])[] {
    return VQTeamTreasureMonTbl.getCfg(this._teamMonsterCFGId)?.route_map ?? [];
  }

  /** The room and its heroes stand. The run is taken up where the server has it. */
  begin(): void {
    this.stopHearing();
    this._teamMonsterCFGId = VQTeamCtrl.getCurrTeamCfg()?.monster_room_id ?? 0;
    this.readRun();
    this._isWin = true;
    this.readFloors();
    this.refreshFloor();
    const { x, y } = this.getPos();
    placeHeroes(x, y);
    E.ins
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB)
      .on(EventName.VQ_TEAM_FIGHT_END, this, this.onFightEnd)
      .on(EventName.VQ_TEAM_EVENT_COMPLETED, this, this.onEventCompleted);
    unawaited(this.refreshLine());
  }

  async refreshLine(): Promise<void> {
    const [line, floor] = [this._curLine, this._curFloor];
    await objects().showTeamBattleDance(line, floor);
    // A fork that this dungeon lacks has no point to move the floor on.
    if (this._curFloor === floor) this.floorAdd();
    this.letMeSeeSee(line, floor);
  }

  letMeSeeSee(_line: number, wave: number): void {
    if (!this._isWin) return;
    if (wave < this._maxWave) unawaited(this.refreshLine());
    else E.ins.event(EventName.VQ_TEAM_HERO_ARRIVE_POINT, TeamArrival.End);
  }

  refreshFloor(): void {
    const wave = this._curWave;
    const fork = this.forks.findIndex(([after]) => after === wave - 1);
    const marks = [...(fork < 0 ? [] : [FORK + fork]), wave, wave - 1];
    this._curFloor =
      marks.map((mark) => this._battleData.indexOf(mark)).find((at) => at >= 0) ?? -1;
  }

  getPos(): PointLike {
    const [dance = 0] = objects().teamLines[this._curLine]?.[this._curFloor] ?? [];
    return objects().getOneCTMDObj(dance)?.pos ?? objects().getHeroInitPos();
  }

  checkHasBattle(index: number): boolean {
    return this._battleData[index] < FORK;
  }

  floorAdd(): void {
    this._curFloor++;
  }

  backBack(): void {
    this.stopHearing();
    E.ins.event(EventName.VQ_CHANGE_BOTTOM_VIEW, MainBottomBtnEm.Campsite);
    E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, MainViewState.Shown);
    FGUIManager.ins.closePanel(UINameConst.VQTeamFightView.uiName);
    tricks().enterNormal();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainCampsiteView, { isActiveOpen: true });
  }

  onCloseUICB(isOpen: boolean, name: string): void {
    if (!tricks().isInTeam()) this.stopHearing();
    else if (!isOpen && SETTLEMENTS.includes(name)) this.backBack();
    else if (isOpen && name === UINameConst.VQMainCampsiteView.uiName)
      timer.frameOnce(1, this, () => FGUIManager.ins.closePanel(name));
  }

  /** Every map has room for two forks and four waves; a dungeon may have fewer. */
  private readFloors(): void {
    this._battleData = [];
    const points = [...objects().worldObjects].filter(({ data }) => data.teamFightCmd);
    for (const point of points) {
      const { index = 0, mark = 0 } = point.data.teamFightCmd ?? {};
      this._battleData[index] = mark;
      if (mark >= FORK + this.forks.length) objects().removeOneObject(point);
    }
    const waves = VQTeamTreasureMonTbl.getCfg(this._teamMonsterCFGId)?.route_number ?? Infinity;
    this._maxWave = this._battleData.findLastIndex((mark) => mark < FORK && mark <= waves);
  }

  private onFightEnd(): void {
    const { fightComp, isLastFightWon } = VQTeamCtrl.data;
    this._isWin = fightComp?.isWaveWon ?? isLastFightWon;
    this.readRun();
  }

  private onEventCompleted(): void {
    this.readRun();
  }

  /** The screens may be behind the server. */
  private readRun(): void {
    const { fightComp } = VQTeamCtrl.data;
    this._curLine = fightComp?._currLine ?? VQTeamCtrl.getCurrFightPos()[0];
    this._curWave = fightComp?._currWave ?? VQTeamCtrl.getNextWave();
  }

  private stopHearing(): void {
    E.ins.offAllCaller(this);
    timer.clearAll(this);
  }
}
