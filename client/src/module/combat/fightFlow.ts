/** The way of every fight on screen: reserved, begun, ended. One at a time. */
import { DisplayNode, faults, insist, stage } from "../../../../engine";
import { inTurns } from "../../../../engine/host/turns";
import type { eTeamtype, FightEndCode } from "../../../message/enums";
import { game } from "../../game";
import { DC, GSMIns } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { tellLoadFailure } from "../../manager/FGUI/loadFailure";
import { dropViewAhead, makeViewAhead, rehearseView } from "../../manager/FGUI/viewClasses";
import { SoundUtils } from "../../manager/SoundUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { holdPopups } from "../popup/besidePopups";
import { GMgr, type OnAbort, type Worlds } from "./currentFight";
import type { FightSettlementData } from "./FightSettlementData";
import type { BattleWorld, CombatLayers } from "./world/BattleWorld";

export const LINE_CUT_NOTICE = "网络断开，战斗已中止";
export const LOAD_FAILED_NOTICE = "战斗加载失败，请稍后再试";

const screens = () => [UINameConst.VQCombat, UINameConst.VQCombatStart];

export { GMgr, type Worlds };

/** From the reservation on popups wait: one that came before the screen would lie under it. */
const isBeforeHim = () =>
  GMgr.world ? DC.getBoardVal(enumBlackboard.FightState) === true : GMgr.claim !== undefined;

/** The owner of what a fight below the player's windows listens to. */
const popups = {};

export function checkCanFight(): boolean {
  return !GMgr.world && !GMgr.claim;
}

/** The same for a fight that the player asks for: one that the exploration has run into makes way. */
export function makeWay(): boolean {
  if (!checkCanFight()) game.VQServerCombatMgr?.ins.checkSkipMainBossBattle();
  return checkCanFight();
}

/**
 * Holds the screen for a fight, and runs `start` once playback and screen are loaded. The hold lasts
 * until `endFight`. `onAbort` runs if the fight is broken off instead, after all has been taken down.
 * `isActiveOpen`: the player has asked for it, and sees that it is coming.
 */
export function reserveFight(
  start: (worlds: Worlds) => void,
  onAbort: OnAbort,
  isActiveOpen = true,
): void {
  const claim = (GMgr.claim = { onAbort, isActiveOpen });
  holdPopups(GMgr, isBeforeHim);
  const fail = (failure: unknown) => {
    faults.report(failure, "fight");
    if (GMgr.claim === claim) abortFight(LOAD_FAILED_NOTICE);
  };
  const miss = (failure: unknown) => {
    faults.report(failure, "fight");
    if (GMgr.claim !== claim) return;
    tellLoadFailure(UINameConst.VQCombat, LOAD_FAILED_NOTICE);
    abortFight();
  };
  const run = (worlds: Worlds) => {
    GMgr.worlds = worlds;
    try {
      if (GMgr.claim !== claim) return;
      start(worlds);
      // The server may still have to compute it.
      if (isActiveOpen && GMgr.claim === claim && !GMgr.world) FGUIManager.ins.showLater(claim);
    } catch (failure) {
      fail(failure);
    }
  };
  if (GMgr.worlds && !stage.canvas) return run(GMgr.worlds);
  const prepare = async () => {
    const worlds = await loadFight();
    // On a page the screens are built in turns of their own, and painted while the server computes.
    for (const screen of stage.canvas ? screens() : [])
      if (GMgr.claim === claim) await makeViewAhead(screen);
    return worlds;
  };
  FGUIManager.ins.awaitLoad(prepare(), isActiveOpen, claim).then(run, miss);
}

/** For an idle moment: the first fight then finds its script compiled and its screens painted. */
export async function prefetchFight(): Promise<void> {
  const { rehearsingFight } = await loadFight();
  for (const screen of screens()) await rehearseView(screen);
  await inTurns("last", rehearsingFight());
}

async function loadFight(): Promise<Worlds> {
  const views = FGUIManager.ins.preload(...screens());
  const [worlds] = await Promise.all([insist(() => import("./battleWorlds")), views]);
  return worlds;
}

/**
 * For the reserved fight, while the server waits for its end: a new connection knows nothing of it. Once
 * that has been told, the answer comes also after the line was lost: only "caughtUp" says that none will.
 */
export function abortOnCutLine(when: "close" | "caughtUp" | false = "close"): void {
  const { claim } = GMgr;
  if (!claim) return;
  GSMIns.offAllCaller(claim);
  if (when) GSMIns.on(when, claim, () => abortFight(LINE_CUT_NOTICE));
}

/** With the line, or when it is there again with all that the server has said until then. */
export function onceHeard(tell: () => unknown): void {
  if (!GSMIns.isReconnecting && !GSMIns.isCatchingUp) tell();
  else GSMIns.once("caughtUp", {}, tell);
}

/** The battle screen takes them in; they go with the fight. */
export function getCombatLayers(): CombatLayers {
  return (GMgr.layers ??= { combatLayer: new DisplayNode(), floatLayer: new DisplayNode() });
}

/**
 * `isActiveOpen`: the player has asked for it. While auto exploration is on, his windows have the top
 * layer, and so must the fight that one of them has begun.
 */
export function beginFight(world: BattleWorld, showStart = true, isActiveOpen = true): void {
  takeScreen(world, isActiveOpen);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCombat, {
    args: { world, showStart },
    isActiveOpen,
    openErrorBack: () => GMgr.world === world && abortFight(LOAD_FAILED_NOTICE),
  });
}

/** For a fight that another screen than `VQCombat` shows. */
export function takeScreen(world: BattleWorld, isActiveOpen = true): void {
  GMgr.world = world;
  holdPopups(GMgr, isBeforeHim);
  if (GMgr.claim) FGUIManager.ins.leaveLoad(GMgr.claim);
  holdOthersBack(true, isActiveOpen);
  game.FakeWorldMgr?.ins.pause();
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
}

export function endFight(): void {
  if (GMgr.world) E.ins.event(EventName.VQ_END_FIGHT, [GMgr.world]);
  endRoundDemo();
}

/** Ends a fight that nobody waits for: without the event. */
export function endRoundDemo(): void {
  const { world, layers } = GMgr;
  GMgr.world = GMgr.layers = undefined;
  releaseFight();
  world?.destroy();
  layers?.combatLayer.destroy();
  layers?.floatLayer.destroy();
  game.FakeWorldMgr?.ins.resume();
  for (const { uiName } of [UINameConst.VQCombat, UINameConst.VQBattleTeamView])
    FGUIManager.ins.closePanel(uiName);
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, true);
  if (world) SoundUtils.ins.recoverChapterMusic();
  holdOthersBack(false);
}

/** Lets go of a reservation that has not come to a fight on screen. */
export function releaseFight(): void {
  abortOnCutLine(false);
  if (GMgr.claim) FGUIManager.ins.leaveLoad(GMgr.claim);
  GMgr.claim = undefined;
  screens().forEach(dropViewAhead);
}

/** Breaks off the fight on screen, or the one that is about to be. */
export function abortFight(notice?: string): void {
  const { claim, world, layers } = GMgr;
  if (notice) FloatEffect.upItems(notice);
  if (world || layers) endFight();
  else releaseFight();
  claim?.onAbort(notice === LINE_CUT_NOTICE);
}

export function showFightSettlement(data: FightSettlementData): void {
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, data]);
}

interface OverFight {
  mustTopLayer: boolean;
  isActiveOpen: boolean;
}

/**
 * The options of a window that must stand over the battle screen, on whichever layer that is: below the
 * player's windows if the fight is.
 */
export function overFight(): OverFight {
  const screen = FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName);
  return {
    mustTopLayer: screen?.isTopLayer ?? false,
    isActiveOpen: screen?.uiData?.isActiveOpen ?? true,
  };
}

/**
 * The same for the window whose way out ends the fight. If it will not come, `leave` does so: the battle
 * would stand for ever.
 */
export function endingFight(leave: () => void): OverFight & { openErrorBack: () => void } {
  return { ...overFight(), openErrorBack: leave };
}

/** Popups and letters wait while the player sees the fight; over his windows comes what he claims there. */
function holdOthersBack(isHeld: boolean, isActiveOpen = true): void {
  E.ins.offAllCaller(popups);
  const tell = () => {
    const screen = isActiveOpen ? undefined : FGUIManager.ins.getPanel(UINameConst.VQCombat.uiName);
    const isSeen = isHeld && !(screen && FGUIManager.ins.isBelowHisOwn(screen.ui));
    DC.setBoardVal(enumBlackboard.FightState, isSeen);
  };
  if (isHeld && !isActiveOpen) E.ins.on(EventName.UI_TOP_PAGE_CHANGED, popups, tell);
  tell();
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_END_FIGHT]: [world: BattleWorld];
    /** Screen and settlement are gone, the reward is booked. A fight that broke off was cancelled. */
    [EventName.VQ_FIGHT_OVER]: [type: eTeamtype, endCode: FightEndCode, isWin: boolean];
    [EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW]: [opens: boolean, data?: FightSettlementData];
  }
}
