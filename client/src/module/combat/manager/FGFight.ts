import { faults, timer } from "../../../../../engine/core";
import type { FightResult } from "../../../../message/commands";
import { eTeamtype, FightEndCode, FightStep, TurnInput } from "../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQMainLevelTbl } from "../../../tbl";
import { FightSettlementType } from "../../../VQDefines";
import { isInSight, windowReadingMs } from "../../popup/attention";
import { GetRewardMgr } from "../../VQGetReward/GetRewardMgr";
import { finishCodeToEndCode, getWorldFlagsFromLevelConfig } from "../combat_utils";
import {
  abortFight,
  abortOnCutLine,
  beginFight,
  endFight,
  getCombatLayers,
  GMgr,
  LOAD_FAILED_NOTICE,
  releaseFight,
  reserveFight,
  showFightSettlement,
  type Worlds,
} from "../fightFlow";
import type { FightSettlementData } from "../FightSettlementData";
import type { CastFn } from "../server-world";
import {
  type BattleWorld,
  CombatFinishCode,
  type CombatLayers,
  CombatPlayerFlags,
  type ServerWorldOptions,
} from "../world/BattleWorld";
import { WorldFightSign } from "../WorldFightSign";
import { FightLine } from "./FightLine";
import { applyReward, type FightReply, parseFightResult, parseReward } from "./fightReplies";
import { FightNextFlags, VQServerCombatMgr2 } from "./server-combat-2";
import { type FightProgress, FightStage, ServerFight } from "./ServerFight";

/** Auto exploration then goes on from a won fight by itself, or when he has read what it has brought. */
const SHOWN_MS = 3000;
const LOOK_MS = 250;

/** What a mode says of its settlement; the outcome and the way out are filled in. */
export type Settlement = Omit<FightSettlementData, "isWin" | "endCallback">;

/**
 * A server's fight on the battle screen. A mode gives its `type` and its `worldOptions`, and overrides
 * `settle` if a win changes more than the bag.
 */
export abstract class FGFight<Reply extends FightReply = FightReply> extends ServerFight<Reply> {
  readonly isOnScreen = true;
  world: BattleWorld | undefined = undefined;
  finishCode: CombatFinishCode | undefined = undefined;
  /** It had to make way before it was shown: nobody has fought, and it may be begun anew. */
  isPutOff = false;

  private worlds: Worlds | undefined;
  private claim: object | undefined;
  private inputs: FightProgress["inputs"] = [];
  private turnCount = 0;
  private startFrame = 0;
  private isDismissed = false;

  get reached(): FightProgress {
    const frame = this.world?.player.globalTurnIndex ?? 0;
    const progress = Math.min(1, frame / Math.max(1, this.turnCount));
    return { progress, frame, inputs: [...this.earlierInputs, ...this.inputs] };
  }

  inherit({ frame, inputs }: FightProgress): void {
    this.startFrame = frame;
    this.earlierInputs = [...inputs, { frame, input: TurnInput.None }];
  }

  override start(step: FightStep): void {
    const start = (worlds: Worlds) => {
      this.worlds = worlds;
      this.claim = GMgr.claim;
      abortOnCutLine();
      super.start(step);
    };
    reserveFight(start, (isLineCut) => this.onAbort(isLineCut), this.isActiveOpen);
    // It may have to make way while the playback is still loading.
    this.claim ??= GMgr.claim;
  }

  createCombatLayers(): CombatLayers {
    return getCombatLayers();
  }

  createAsyncCast(): CastFn {
    return (inputs) =>
      new Promise((resolve) =>
        this.ask(FightStep.Recompute, inputs, (msg) => {
          if (msg) this.inputs = inputs;
          resolve(msg && this.readResult(msg));
        }),
      );
  }

  readonly defaultCombatFinishCallback = (code: CombatFinishCode): void => {
    this.finishCode = code;
    this.tellEnd(finishCodeToEndCode(code), code === CombatFinishCode.Back);
  };

  onFightBegin(msg: Reply): void {
    try {
      const result = this.readResult(msg);
      // Without the earlier fight's later inputs it may be longer or shorter than that one.
      this.startProgress = Math.min(1, this.startFrame / Math.max(1, this.turnCount));
      this.world = this.createWorld(result);
    } catch (failure) {
      faults.report(failure, `fight ${eTeamtype[this.type]} ${this.cfgID}`);
      return abortFight(LOAD_FAILED_NOTICE);
    }
    if (this.outlivesLine) abortOnCutLine(false);
    E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: this.type });
    beginFight(this.world, true, this.isActiveOpen);
  }

  onFightEnd(msg: Reply): void {
    if (msg.endCode === FightEndCode.Cancel) return this.onCancelled(msg);
    if (!this.isDismissed) return this.showEnd(msg);
    this.settle(msg);
    DC.floatInv2(parseReward(msg.rewardStr));
    this.leave(msg);
  }

  /** Skips to the end and frees the screen at once. The reward follows without a settlement. */
  dismiss(): void {
    if (this.stage >= FightStage.Closed)
      return void E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, false);
    if (this.stage === FightStage.Requested) {
      this.isPutOff = true;
      return this.abandon();
    }
    this.isDismissed = true;
    if (this.stage === FightStage.Opened) this.castByItself();
    this.takeDown();
    this.tellEnd(FightEndCode.Skip);
  }

  protected override tellEnd(endCode: FightEndCode, isVoid?: boolean): void {
    // Its answer comes also after the line was lost.
    if (this.stage === FightStage.Opened && this.holdsScreen) abortOnCutLine(false);
    super.tellEnd(endCode, isVoid);
  }

  override abandon(): void {
    this.takeDown();
    super.abandon();
  }

  /** The look of the fight and its buttons; `levelOptions` serves most modes. */
  protected abstract worldOptions(): ServerWorldOptions;

  /** Books the reward and the progress, and says what the settlement shows. */
  protected settle(msg: Reply): Settlement {
    return { type: FightSettlementType.Other, reward: rewardOf(applyReward(msg.rewardStr)) };
  }

  /** The same fight for the background, in a mode whose flags hold `CanBack`. */
  protected inBackground(): ServerFight | undefined {
    return undefined;
  }

  protected showEnd(msg: Reply): void {
    const endCallback = () => this.leave(msg);
    if (!this.isActiveOpen) this.goOnByItself(msg);
    showFightSettlement({ ...this.settle(msg), isWin: Boolean(msg.isWin), endCallback });
  }

  /**
   * The player may be elsewhere, also after a boss for whom auto exploration has stopped: behind him it goes on.
   * A defeat waits for him.
   */
  protected goOnByItself({ isWin }: Reply): void {
    if (!isWin || !game.VQAutoExploreMgr?.ins.autoBtnState) return;
    let shownMs = 0;
    const look = () => {
      const view = FGUIManager.ins.getActivePanel(UINameConst.VQFightSettlementView.uiName);
      const neededMs = view && isInSight(view.ui) ? windowReadingMs(view.ui) : 0;
      shownMs += LOOK_MS;
      if (shownMs < Math.max(SHOWN_MS, neededMs)) return;
      timer.clear(this, look);
      E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, false);
    };
    timer.loop(LOOK_MS, this, look);
  }

  protected leave({ endCode, isWin }: Reply): void {
    timer.clearAll(this);
    this.takeDown();
    this.over(endCode, Boolean(isWin));
  }

  protected override over(endCode: FightEndCode | 0, isWin: boolean): void {
    if (this.stage === FightStage.Over) return;
    FightLine.ins.offAllCaller(this);
    super.over(endCode, isWin);
    // No settlement has told the exploration that the player is back.
    if (endCode === FightEndCode.Cancel && this.type !== eTeamtype.mainBoss)
      E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  }

  private get holdsScreen(): boolean {
    return this.claim !== undefined && this.claim === GMgr.claim;
  }

  private createWorld(result: FightResult): BattleWorld {
    const { worlds } = this;
    if (!worlds) throw new Error("a fight has begun that was never started");
    const options: ServerWorldOptions = {
      playerFlags: CombatPlayerFlags.ZoomOnBegin,
      ...this.worldOptions(),
      finishCallback: this.defaultCombatFinishCallback,
      startProgress: this.startProgress,
    };
    const layers = this.createCombatLayers();
    return worlds.createServerWorld(layers, result, this.createAsyncCast(), options);
  }

  private readResult(msg: Reply): FightResult {
    const result = parseFightResult(msg);
    this.turnCount = result.turns.reduce((sum, { length }) => sum + length, 0);
    return result;
  }

  private onCancelled(msg: Reply): void {
    applyReward(msg.rewardStr);
    this.takeDown();
    const goesOn = msg.type !== 0 && this.finishCode === CombatFinishCode.Back;
    const fight = goesOn ? this.inBackground() : undefined;
    if (fight) VQServerCombatMgr2.ins.next(fight, FightNextFlags.InheritProgress);
    else this.leave(msg);
  }

  /** Nobody taps from here on. */
  private castByItself(): void {
    const frame = Math.max(this.startFrame, this.reached.frame);
    const input = { frame, input: TurnInput.AutoCast };
    this.ask(FightStep.Recompute, [...this.inputs, input], () => {});
  }

  /** The screen is gone already. */
  private onAbort(isLineCut: boolean): void {
    if (this.stage === FightStage.Requested || isLineCut) return this.abandon();
    // Its settlement stands, and ends it.
    if (this.stage === FightStage.Closed) return;
    this.isDismissed = true;
    this.tellEnd(FightEndCode.Cancel, true);
  }

  private takeDown(): void {
    if (!this.holdsScreen) return;
    if (this.world) endFight();
    else releaseFight();
  }
}

/** Ground, skipping and exit as a main level has them. */
export function levelOptions(levelID: number): ServerWorldOptions {
  const row = VQMainLevelTbl.getCfg(levelID);
  return {
    fightSign: WorldFightSign.MainLevel,
    bgURL: row?.battleBg,
    flags: getWorldFlagsFromLevelConfig(row),
    skipRound: row?.skip,
    levelID,
  };
}

export function rewardOf(reward: InventoryAddGS2C | undefined): Settlement["reward"] {
  return GetRewardMgr.getInventoryAddDataList(reward);
}
