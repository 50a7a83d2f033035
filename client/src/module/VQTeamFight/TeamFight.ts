import { releaseOwner } from "../../../../engine";
import { eTeambattleType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamTreasureMonTbl } from "../../tbl";
import { FightSettlementType } from "../../VQDefines";
import { showFightSettlement } from "../combat/fightFlow";
import type { ServerWorldOptions } from "../combat/world/BattleWorld";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import type { TeamFightComp } from "../VQTeam/VQTeamData";
import type { TeamCfg } from "../VQTeam/TeamQueries";
import { getTeamFightSign } from "./getTeamFightSign";
import { showWave } from "./showWave";

const { elementLord, lingjing, subTeam } = eTeambattleType;
const SCREENS = [
  UINameConst.VQTeamFightView,
  UINameConst.VQTeamSelectLineView,
  UINameConst.VQTeamFightRewardView,
  UINameConst.VQTeamFightMapView,
  UINameConst.VQTeamSettlementCardView,
  UINameConst.VQTeamSettlementNPCCardView,
  UINameConst.VQTeamMapBossSettlementView,
];

/** One run of the player's room, from the hall until he is back on a hub's screen. */
export abstract class TeamFight implements TeamFightComp {
  /** The run has ended before anything was won. */
  noWin = false;
  /** The server's record of the last wave is still to come. */
  waitEndBack = false;
  isInvalid = false;
  /** A battle is on the screen, or what it has ended with. */
  isFightting = false;
  /** The one that is shown next, from 1. */
  _currWave = 1;
  /** The road on which it lies, from 1. */
  _currLine = 1;
  lastWave = 1;
  /** Of the wave that was shown last. */
  isWaveWon = true;

  readonly roomType: eTeambattleType = lingjing;
  readonly mainLand: number = 0;
  readonly fightType: number = 1;
  readonly cfg: TeamCfg | undefined;

  private isClosed = false;

  constructor() {
    const room = VQTeamCtrl.data.getRoom();
    if (room) {
      this.roomType = room.type;
      this.mainLand = room.mainland;
      this.fightType = room.fightType;
    }
    this.cfg = VQTeamCtrl.getCurrTeamCfg();
    this.lastWave = VQTeamTreasureMonTbl.getCfg(this.cfg?.monster_room_id ?? 0)?.route_number ?? 1;
    E.ins.on(EventName.VQ_TEAM_ROOM_INVALID, this, this.onTeamRoomInvalid);
  }

  start(): void {
    const { waveFights, fightLine, isLastFightWon, run } = VQTeamCtrl.data;
    const next = VQTeamCtrl.getNextWave();
    const unseen = [...waveFights.keys()].filter((wave) => wave > run.seenWave);
    this._currWave = Math.min(next, ...unseen);
    this._currLine = VQTeamCtrl.getLineByWave(this._currWave);
    // Whoever comes back holds up nobody for a wave that he will not see.
    if (this._currWave > 1) VQTeamCtrl.rTeamWaveSeen(this._currWave - 1);
    const isLost = this._currWave === next && next > 1 && !isLastFightWon;
    if (!isLost && this._currWave <= this.lastWave) return this.begin();
    this.noWin = isLost && fightLine.length === 1;
    this.popSettlementView();
  }

  onTeamRoomInvalid(): void {
    this.isInvalid = true;
    if (!this.isFightting) this.leaveInvalid();
  }

  /** Closes the run, and brings the player back to where he has come from. */
  abstract onSettlementClose(): void;

  protected abstract begin(): void;

  /** The current wave has been shown, or has gone by without him. */
  protected abstract onWaveShown(): void;

  /** False where its fight has not come yet. */
  protected playWave(): boolean {
    const { data } = VQTeamCtrl;
    const fight = data.waveFights.get(this._currWave);
    const hasBeenFought = (data.fightLine.at(this._currWave - 1)?.[1] ?? 0) > 0;
    if (!fight && !hasBeenFought) return false;
    this.isFightting = true;
    // It came while the line was cut.
    if (!fight) this.onWaveEnd();
    else showWave(fight, this.worldOptions(), () => this.onWaveEnd());
    return true;
  }

  popSettlementView(): void {
    const onClose = () => {
      this.isFightting = false;
      this.onSettlementClose();
    };
    // A matched room is gone after a lost run: its end is still shown.
    this.isFightting = this.noWin;
    if (this.roomType === elementLord && VQTeamCtrl.data.waveFights.size > 0) {
      const goOn = this.noWin ? onClose : () => this.openCards(onClose);
      return void FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMapBossSettlementView, {
        args: goOn,
        openErrorBack: goOn,
      });
    }
    if (!this.noWin) return this.openCards(onClose);
    showFightSettlement({ type: FightSettlementType.Other, isWin: false, endCallback: onClose });
  }

  /** False when the way back has been taken already. */
  protected close(): boolean {
    if (this.isClosed) return false;
    this.isClosed = true;
    releaseOwner(this);
    return true;
  }

  private openCards(onClose: () => void): void {
    // The sums of the map's boss have been closed with the room.
    if (this.isInvalid) return onClose();
    const options = { args: onClose, openErrorBack: onClose };
    if (this.roomType === lingjing || this.roomType === subTeam)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamSettlementCardView, options);
    else FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamSettlementNPCCardView, options);
  }

  private worldOptions(): ServerWorldOptions {
    const { ownPlace, ranks } = VQTeamCtrl.data.eleLord;
    // Only the map's boss shows it: the most that a team of his has done to him.
    const maxScore = ranks[ownPlace - 1]?.score;
    return {
      fightSign: getTeamFightSign(this.roomType),
      bgURL: this.cfg?.fight_bg,
      userdata: { cfg: { name: this.cfg?.name ?? "" }, maxScore },
    };
  }

  private onWaveEnd(): void {
    const wave = this._currWave;
    const { fightLine, isLastFightWon } = VQTeamCtrl.data;
    this.isFightting = false;
    if (this.isInvalid) return this.leaveInvalid();
    this.isWaveWon = fightLine.length > wave || isLastFightWon;
    if (!this.isWaveWon) {
      this.lastWave = wave;
      this.noWin = wave === 1;
      // The cards come next, as after a won one.
      if (!this.noWin) FloatEffect.upItems(`第${wave}波没打过`);
    }
    VQTeamCtrl.rTeamWaveSeen(wave);
    this.onWaveShown();
  }

  protected openRoom(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    VQTeamCtrl.ins.enterHall(room);
    // The others may have set out again while he looked at the end of the last run.
    VQTeamCtrl.rTeamOnlineInfo();
  }

  private leaveInvalid(): void {
    for (const { uiName } of SCREENS) FGUIManager.ins.closePanel(uiName);
    this.onSettlementClose();
  }
}
