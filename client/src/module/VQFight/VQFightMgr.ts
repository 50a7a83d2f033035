import { eCmdType } from "../../../message/commands";
import { enumTaskType, ReportedFight } from "../../../message/enums";
import { ArenaFightEnd } from "../../../message/game/ArenaMsg";
import { JoinNewSceneGS2C, NewFightEndC2GS, NewFightEndGS2C } from "../../../message/game/FightMsg";
import { JJCFightEnd } from "../../../message/game/JJCMsg";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { game } from "../../game";
import { isBusy } from "../../manager/busy";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PVPStartViewC2Em } from "../../VQDefines";
import { type FightCallback, fightPVP } from "../combat/combat-mgr";
import { LINE_CUT_NOTICE, onceHeard } from "../combat/fightFlow";
import { GamePlayType } from "../combat/world/BattleWorld";
import { WorldFightSign } from "../combat/WorldFightSign";
import { FloatEffect } from "../floatText/FloatEffect";
import { holdPopups } from "../popup/besidePopups";
import { showPVPStartView } from "../VQBattleStartPVP/PVPStartMgr";
import { FromEm } from "./FightEnum";

const DUELS: Partial<Record<number, [WorldFightSign | null, GamePlayType]>> = {
  [enumTaskType.type_arena]: [WorldFightSign.Arena, GamePlayType.JiangHuQieCuo],
  [enumTaskType.type_arena2]: [WorldFightSign.EliteArena, GamePlayType.WuLinJinBang],
  [enumTaskType.type_jjc]: [null, GamePlayType.MainLevel],
  [enumTaskType.type_tianti]: [WorldFightSign.Ladder, GamePlayType.BiWuDaHui],
};

/** What tells the views of a mode that a duel was broken off. That of the terrace opens anew. */
const GIVEN_BACK: Partial<
  Record<number, EventName.VQ_ARENA_UPDATE | EventName.LADDER_BATTLE_DATA_CHANGED>
> = {
  [enumTaskType.type_arena]: EventName.VQ_ARENA_UPDATE,
  [enumTaskType.type_tianti]: EventName.LADDER_BATTLE_DATA_CHANGED,
};

/** What follows a duel. Once it stands, it holds the popups itself. */
const SETTLEMENTS = [
  UINameConst.VQArenaSettlementCardView,
  UINameConst.VQArenaSettlementView,
  UINameConst.VQArenaCrossFightSettlementView,
  UINameConst.VQLadderSettlementView,
];

/** Starts the duels that the server calls for, and holds what features remember across a fight. */
export class VQFightMgr {
  static get ins(): VQFightMgr {
    return single(VQFightMgr);
  }

  /** From a fight's start until its settlement closes. */
  static get isFighting(): boolean {
    return isBusy("fight");
  }

  /** The switch for challenging level after level, and whether its countdown is due. */
  static levelAuto = false;
  static startAuto = false;
  /** The same for the tower of silence. */
  static muteAuto = false;
  static muteStartAuto = false;
  /** For the arena's settlement, which clears it. */
  static arenaData: ArenaFightEnd | null = null;

  from: number = FromEm.None;
  /** Of the last duel. */
  win = false;
  /** In the cross-server arena, before the fight. */
  lastRank = 0;
  _bgImg = "fightSite2.jpg";

  /** The modes whose last duel is paid for and not settled. */
  private readonly paid = new Set<number>();
  /** Of the duel that comes next, or is under way: it counts, with the line or without. */
  private seed: number | undefined;

  /** Hears the server from the end of a duel until its closing record has come. */
  private readonly reported = {};
  /** The heartbeat whose answer ends the last duel at the latest: its report may have been refused. */
  private lastTurn = 0;
  /** The same for all that it brings, by which time its settlement has been called for. */
  private endTurn = 0;

  constructor() {
    VQFightMgr.levelAuto = VQFightMgr.startAuto = false;
    VQFightMgr.muteAuto = VQFightMgr.muteStartAuto = false;
    VQFightMgr.arenaData = null;
  }

  onEvent(): void {
    // With the line the server gives back what they have cost, unless one counts.
    GSMIns.on("close", this, () => this.seed ?? this.paid.clear())
      .onGranted(eCmdType.duelSeed, this, ({ value2: [, seed] }) => (this.seed = seed))
      .onRecord(JoinNewSceneGS2C, this, this.beginPVPStartView)
      .onRecord(NewFightEndGS2C, this, this.fightEnd)
      .onRecord(ArenaFightEnd, this, this.onArenaFightEnd)
      .onRecord(JJCFightEnd, this, this.onArenaCrossFightEnd);
    const isToCome = () => SETTLEMENTS.some(({ uiName }) => FGUIManager.ins.isUIOpening(uiName));
    holdPopups(this, () => GSMIns.turns.ended < this.endTurn || isToCome());
  }

  offEvent(): void {
    GSMIns.offAllCaller(this);
    E.ins.offAllCaller(this);
  }

  /** From the call for a duel until it is settled. */
  get isDueling(): boolean {
    return GSMIns.turns.ended < this.lastTurn;
  }

  /** How many duels of a mode are free because the last one was broken off. */
  owedDuels(taskType: number): number {
    return Number(!this.isDueling && this.paid.has(taskType));
  }

  /** Says so if not: a settlement belongs to one duel, and to no other. */
  mayDuel(): boolean {
    if (this.isDueling) FloatEffect.upItems("上一场还没完，稍等");
    return !this.isDueling;
  }

  beginPVPStartView(msg: JoinNewSceneGS2C): void {
    const { taskType, userList } = msg.copyOne();
    const other = userList.find(({ username }) => username !== DC.selfVo.username);
    if (!other) return;
    // A new connection knows nothing of it, unless it counts.
    const callOff = () => {
      FloatEffect.upItems(LINE_CUT_NOTICE);
      this.callOff(taskType);
    };
    if (GSMIns.isCatchingUp) return callOff();
    this.lastTurn = Infinity;
    this.paid.add(taskType);
    // Asked for just before the challenge, it would wait under the way back.
    FGUIManager.ins.closePanel(UINameConst.VQTipsPlayerInfoView.uiName);
    const duel = { isCalledOff: false };
    GSMIns.on("close", duel, () => (duel.isCalledOff = this.seed === undefined));
    showPVPStartView(other, PVPStartViewC2Em.EliteJJC, () => {
      GSMIns.offAllCaller(duel);
      if (duel.isCalledOff) callOff();
      else this.joinNewSceneHandler(taskType, other);
    });
  }

  joinNewSceneHandler(type: number, other: SharedUserData): void {
    const duel = DUELS[type];
    // One that was broken off has no end for the server to tell.
    const over: FightCallback = (_win, world) => (world ? this.awaitEnd(type) : this.callOff(type));
    if (!duel || !fightPVP(other, ...duel, this._bgImg, over, this.seed)) this.callOff(type);
  }

  /** It has come to no blow: the next one is free. */
  private callOff(type: number): void {
    if (this.seed !== undefined)
      onceHeard(() => GSMIns.sendServer(NewFightEndC2GS.with({ fight: ReportedFight.NoDuel })));
    this.leadBack(type);
  }

  /** For the last duel's end window when it will not come, or is swept away before it has led on. */
  missSettlement(): void {
    VQFightMgr.arenaData = null;
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  }

  /** The closing record comes ahead of the heartbeat's answer, unless the report is refused or lost. */
  private awaitEnd(type: number): void {
    FGUIManager.ins.waits.add(this.reported);
    GSMIns.send(eCmdType.heartbeat);
    this.lastTurn = this.endTurn = GSMIns.turns.begun;
    GSMIns.on("caughtUp", this.reported, () => {
      if (this.seed === undefined) return this.leadBack(type);
      // The report has gone with the line, or its answer would have come ahead of this.
      GSMIns.sendServer(NewFightEndC2GS.with({ isWin: this.win, fight: ReportedFight.Duel }));
      GSMIns.send(eCmdType.heartbeat);
      this.lastTurn = this.endTurn = GSMIns.turns.begun;
    });
    GSMIns.onReply(eCmdType.heartbeat, this.reported, () => {
      if (GSMIns.turns.ended >= this.lastTurn) this.leadBack(type);
    });
  }

  /** In place of the settlement, which never comes. */
  private leadBack(type: number): void {
    this.endReport();
    this.missSettlement();
    const givenBack = GIVEN_BACK[type];
    if (givenBack) E.ins.event(givenBack);
    if (type === enumTaskType.type_jjc)
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_ARENA_CROSS_MAIN_VIEW, true);
  }

  private endReport(): void {
    GSMIns.offAllCaller(this.reported);
    FGUIManager.ins.waits.delete(this.reported);
    this.lastTurn = 0;
    this.seed = undefined;
  }

  /** A mode that shows the gains itself gives them a tag that keeps them quiet. */
  fightEnd({ taskType, invArr }: NewFightEndGS2C): void {
    this.endReport();
    this.paid.delete(taskType);
    for (const inv of invArr) DC.onInventoryData(inv);
  }

  onArenaFightEnd(msg: ArenaFightEnd): void {
    this.endReport();
    this.paid.delete(enumTaskType.type_arena);
    VQFightMgr.arenaData = msg.copyOne();
    for (const inv of msg.invArr) DC.addInventoryToC(inv);
    // A win has its cards first, which lead on to the settlement.
    const openErrorBack = () => this.missSettlement();
    if (msg.win)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementCardView, { openErrorBack });
    else FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementView, { openErrorBack });
  }

  onArenaCrossFightEnd(msg: JJCFightEnd): void {
    this.endReport();
    this.paid.delete(enumTaskType.type_jjc);
    const { win, rank, best_rank, invArr } = msg.copyOne();
    Object.assign(DC.selfVo.jjcData, { rank, best_rank });
    for (const inv of invArr) DC.addInventoryToC(inv);
    E.ins.event(EventName.VQ_ARENA_CROSS_RANK_CHANGED);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaCrossFightSettlementView, {
      args: [win, this.lastRank, rank, invArr.at(0)],
      openErrorBack: () => this.missSettlement(),
    });
  }
}

declare module "../../game" {
  interface Game {
    VQFightMgr: typeof VQFightMgr;
  }
}
game.VQFightMgr = VQFightMgr;
