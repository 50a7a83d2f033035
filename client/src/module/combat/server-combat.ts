import { type FightInputs, type FightResult, toJson } from "../../../message/commands";
import { eTeamtype, FightEndCode, FightStep } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { cTeamUser } from "../../../message/vq/teamData";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { type PetTowerTbl, VQMuteTowerTbl } from "../../tbl";
import { FightSettlementType } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { finishCodeToEndCode } from "./combat_utils";
import * as flow from "./fightFlow";
import { FGFight, rewardOf } from "./manager/FGFight";
import { FightLine } from "./manager/FightLine";
import { applyReward, decodeFightMainLevel, type Envelope } from "./manager/fightReplies";
import { VQServerCombatMgr2 } from "./manager/server-combat-2";
import type { CastFn } from "./server-world";
import { type CombatFinishCode, type CombatLayers, WorldFlags } from "./world/BattleWorld";
import { WorldFightSign } from "./WorldFightSign";

const SKIP_ROUND = 2;

/** The kinds of `eTeamtype` that this manager holds. */
export enum FightType {
  Team = eTeamtype.teamInstance,
  GuildBoss = eTeamtype.unionBoss,
  PetTower = eTeamtype.petTower,
  BiWuDaHui = eTeamtype.biWuDaHui,
  JiJingZhiTa = eTeamtype.jiJingZhiTa,
  WangWangMaze = eTeamtype.wangWangMaze,
}

export enum FightState {
  Begin = 0,
  Playing,
  Ending,
}

export interface CurrentServerFight {
  type: FightType;
  state: FightState;
  inputs: FightInputs;
  /** The row that is fought; the pet tower has it as `cfg`. */
  cfgID?: number;
  // Of the pet tower:
  currIndex?: number;
  /** The pet that leads; 0 for none. */
  id?: number;
  cfg?: PetTowerTbl;
  /** Of a team's fight: its reward is raised under this name. */
  rewardEvent?: string;
}

/** The server's fights of the towers, the tournament, the maze and the teams: one at a time. */
export class VQServerCombatMgr {
  static get ins(): VQServerCombatMgr {
    return single(VQServerCombatMgr);
  }

  static get instance(): VQServerCombatMgr {
    return VQServerCombatMgr.ins;
  }

  fight: CurrentServerFight | undefined = undefined;

  private resolveCast: ((result: FightResult | undefined) => void) | undefined;

  beginPetTower(currIndex: number, id: number, cfg: PetTowerTbl, state?: FightState): void {
    if (!this.mayBegin()) return;
    E.ins.event(EventName.EXPEDITIONVISIBLE, false);
    const first = typeof state === "number" ? state : FightState.Begin;
    this.sendFight({ type: FightType.PetTower, state: first, inputs: [], currIndex, id, cfg });
  }

  beginBiWuDaHui(): void {
    if (this.mayBegin())
      this.sendFight({ type: FightType.BiWuDaHui, state: FightState.Begin, inputs: [] });
  }

  beginJiJingZhiTa(cfgID: number): void {
    if (this.mayBegin())
      this.sendFight({ type: FightType.JiJingZhiTa, state: FightState.Begin, inputs: [], cfgID });
  }

  beginWangWangMaze(cfgID: number): void {
    if (this.mayBegin())
      this.sendFight({ type: FightType.WangWangMaze, state: FightState.Begin, inputs: [], cfgID });
  }

  /**
   * For a fight that the server has opened for a team, and that the team's own screen shows. False if
   * another has taken the screen meanwhile.
   */
  joinTeamFight(
    type: FightType.Team | FightType.GuildBoss,
    cfgID: number,
    rewardEvent = "",
  ): boolean {
    if (!this.mayBegin()) return false;
    this.fight = { type, state: FightState.Playing, inputs: [], cfgID, rewardEvent };
    FightLine.ins.on(FightLine.CUT, this, () => {
      if (this.fight?.state !== FightState.Ending) this.forget();
    });
    return true;
  }

  /**
   * For another scene, and for a fight that the player asks for: a main boss ends at once, and so does
   * whatever else the exploration fights under his windows.
   */
  checkSkipMainBossBattle(): void {
    for (const fight of VQServerCombatMgr2.ins.running)
      if (fight instanceof FGFight && (fight.type === eTeamtype.mainBoss || !fight.isActiveOpen))
        fight.dismiss();
  }

  sendFight(fight: CurrentServerFight): void {
    this.fight = fight;
    const start = () => {
      flow.abortOnCutLine();
      this.ask(fight, FightStep.Open, (reply) => {
        if (reply) this.onReply(fight, reply);
        else flow.abortFight();
      });
    };
    flow.reserveFight(start, () => this.onLeft(fight));
  }

  createCombatLayers(): CombatLayers {
    return flow.getCombatLayers();
  }

  createAsyncCast(): CastFn {
    return (inputs) =>
      new Promise((resolve) => {
        const { fight } = this;
        if (!fight) return resolve(undefined);
        this.resolveCast = resolve;
        this.ask({ ...fight, inputs }, FightStep.Recompute, (reply) => {
          if (!reply) return this.onReFight(undefined);
          fight.inputs = inputs;
          this.onReply(fight, reply);
        });
      });
  }

  onReFight(result: FightResult | undefined): void {
    this.resolveCast?.(result);
    this.resolveCast = undefined;
  }

  /** Tells the server that the fight has been shown, so that it pays. */
  endFight(skip: boolean): void {
    this.tellEnd(skip ? FightEndCode.Skip : FightEndCode.Normal);
  }

  /** The maze's reply has its end flag in third place. Its rewards come with its own settlement. */
  onFightWangWangMazeResult({ value1: [, text = ""], value2: [, , hasEnded] }: Envelope): void {
    if (!hasEnded) return this.onResult(JSON.parse(text));
    const { fight } = this;
    flow.endFight();
    if (fight) this.onLeft(fight);
    else E.ins.event(EventName.OPEN_OR_CLOSE_RESTRICT_AREA_MAIN_VIEW, true);
  }

  /** Books the reward, and raises it under `emitEventName` if that is given. */
  addInventory(
    rewardStr: string,
    emitEventName = "",
    fightResult?: FightResult,
    isWin?: boolean,
  ): InventoryAddGS2C | undefined {
    const inventory = applyReward(rewardStr);
    if (inventory && emitEventName) E.untyped.event(emitEventName, [inventory, fightResult, isWin]);
    return inventory;
  }

  /** The player among his teammates, in the order of `teams`; those whom it lacks come first. */
  makePlayersForCombat(teamates: readonly cTeamUser[], teams: readonly string[]): cTeamUser[] {
    return [...teamates, this.makeTeamUserInfoForLocalPlayer()].sort(
      (a, b) => teams.indexOf(a.username) - teams.indexOf(b.username),
    );
  }

  makeTeamUserInfoForLocalPlayer(): cTeamUser {
    const user = new cTeamUser();
    const own = Object.entries({ ...DC.selfVo, lv: DC.selfVo.shipGrade });
    return Object.assign(user, Object.fromEntries(own.filter(([name]) => name in user)));
  }

  private mayBegin(): boolean {
    if (flow.makeWay() && !this.fight) return true;
    console.warn("server already started");
    return false;
  }

  private ask(
    fight: CurrentServerFight,
    step: FightStep,
    answer: (reply: Envelope | undefined) => void,
  ): void {
    const { type, inputs, currIndex = 0, id = 0 } = fight;
    FightLine.ins.request(
      { value: [Number(type), rowOf(fight), currIndex, id, step], strvalue: [toJson(inputs)] },
      (reply) => this.fight?.type === type && answer(reply),
    );
  }

  private tellEnd(endCode: FightEndCode): void {
    const { fight } = this;
    if (!fight || fight.state === FightState.Ending) return;
    fight.state = FightState.Ending;
    // Its answer comes also after the line was lost.
    flow.abortOnCutLine(false);
    FightLine.ins.end(Number(fight.type), rowOf(fight), endCode, (reply) => {
      if (this.fight !== fight) return;
      if (reply) return this.onReply(fight, reply);
      // The guild boss's screen knows its reward already; every other one waits for it.
      if (fight.type !== FightType.GuildBoss) flow.abortFight();
      if (fight.rewardEvent !== undefined) this.forget();
    });
  }

  private onReply(fight: CurrentServerFight, reply: Envelope): void {
    const { ok, type, endCode, isWin, fightResultStr, rewardStr } = decodeFightMainLevel(reply);
    if (fight.type === FightType.WangWangMaze) {
      this.onFightWangWangMazeResult({ value1: reply.value1, value2: [ok, type, endCode] });
      // It has no settlement that would tell.
      const isLost = endCode !== 0 && endCode !== FightEndCode.Cancel && !isWin;
      if (isLost) FloatEffect.upItems("没打过，它还守着这块石板");
      return;
    }
    const result: FightResult | undefined = fightResultStr ? JSON.parse(fightResultStr) : undefined;
    if (!endCode) return result && this.onResult(result);

    const reward = this.addInventory(rewardStr, fight.rewardEvent, result, Boolean(isWin));
    if (fight.rewardEvent !== undefined) return this.forget();
    const endCallback = () => {
      flow.endFight();
      this.onLeft(fight);
    };
    if (endCode === FightEndCode.Cancel) return endCallback();
    const isMute = fight.type === FightType.JiJingZhiTa;
    flow.showFightSettlement({
      type: isMute ? FightSettlementType.JiJingZhiTa : FightSettlementType.Other,
      isWin: Boolean(isWin),
      params: isMute ? muteFloorOf(fight)?.tower_id : fight.cfgID,
      reward: rewardOf(reward),
      endCallback,
    });
  }

  private onResult(result: FightResult): void {
    const { fight } = this;
    if (!fight) throw new Error("a fight's result has come, but no fight is current");
    const { worlds, world } = flow.GMgr;
    const isShown = world !== undefined || fight.rewardEvent !== undefined;
    if (isShown || !worlds) return this.onReFight(result);
    fight.state = FightState.Playing;
    const options = {
      finishCallback: (code: CombatFinishCode) => this.tellEnd(finishCodeToEndCode(code)),
      fightSign: SIGNS[fight.type],
      flags: WorldFlags.CanExit,
      skipRound: (fight.cfg ?? muteFloorOf(fight))?.skip ?? SKIP_ROUND,
      bgURL: fight.cfg?.storeybattleBg ?? muteFloorOf(fight)?.storyBattlebg,
      roundMax: fight.cfg?.battleround ?? muteFloorOf(fight)?.BattleRound,
    };
    const cast = this.createAsyncCast();
    flow.beginFight(worlds.createServerWorld(this.createCombatLayers(), result, cast, options));
  }

  /** The mode's own screen comes back, however the fight has ended. */
  private onLeft(fight: CurrentServerFight): void {
    if (this.fight !== fight) return;
    this.forget();
    if (fight.type === FightType.PetTower) E.ins.event(EventName.EXPEDITIONVISIBLE, true);
    if (fight.type === FightType.WangWangMaze)
      E.ins.event(EventName.OPEN_OR_CLOSE_RESTRICT_AREA_MAIN_VIEW, true);
  }

  private forget(): void {
    this.fight = undefined;
    FightLine.ins.offAllCaller(this);
    this.onReFight(undefined);
  }
}

const SIGNS: Partial<Record<FightType, WorldFightSign>> = {
  [FightType.BiWuDaHui]: WorldFightSign.Ladder,
  [FightType.WangWangMaze]: WorldFightSign.WangWangMaze,
};

function muteFloorOf({ type, cfgID = 0 }: CurrentServerFight): VQMuteTowerTbl | undefined {
  return type === FightType.JiJingZhiTa ? VQMuteTowerTbl.getCfg(cfgID) : undefined;
}

function rowOf({ cfg, cfgID }: CurrentServerFight): number {
  return cfg?.storey ?? cfgID ?? 0;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.EXPEDITIONVISIBLE]: [isVisible: boolean];
    [EventName.OPEN_OR_CLOSE_RESTRICT_AREA_MAIN_VIEW]: [opens: boolean];
  }
}

declare module "../../game" {
  interface Game {
    VQServerCombatMgr: typeof VQServerCombatMgr;
  }
}
game.VQServerCombatMgr = VQServerCombatMgr;
