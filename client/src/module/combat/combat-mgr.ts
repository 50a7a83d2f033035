/** The entry points of the fights that the client computes. Each answers whether it has started one. */
import { eCmdType, type FightResult } from "../../../message/commands";
import { eTeamtype, FightEndCode, ReportedFight } from "../../../message/enums";
import { NewFightEndC2GS } from "../../../message/game/FightMsg";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { game } from "../../game";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  type VQBossTowerTbl,
  type VQBossWantedTbl,
  VQMainLevelTbl,
  VQMonsterGroupTbl,
} from "../../tbl";
import {
  abortOnCutLine,
  beginFight,
  checkCanFight,
  endFight,
  getCombatLayers,
  GMgr,
  makeWay,
  onceHeard,
  releaseFight,
  reserveFight,
  showFightSettlement,
  type Worlds,
} from "./fightFlow";
import {
  type FightSettlementData,
  makeBossFightSettlementData,
  makeBossTowerFightSettlementData,
  makeLevelFightSettlementData,
} from "./FightSettlementData";
import { type BattleWorld, GamePlayType, WorldFlags } from "./world/BattleWorld";
import { WorldFightSign } from "./WorldFightSign";

export {
  beginFight,
  checkCanFight,
  endFight,
  endRoundDemo,
  getCombatLayers,
  GMgr,
  showFightSettlement,
} from "./fightFlow";
export * from "./FightSettlementData";

/** A fight that is broken off counts as lost, and has no world. */
export type FightCallback = (win: boolean, world: BattleWorld | undefined) => void;

export function fightLevel(levelID: number, callback?: FightCallback): boolean {
  const finish = (win: boolean, world: BattleWorld) => {
    const end = () => {
      endFight();
      callback?.(win, world);
    };
    showFightSettlement(makeLevelFightSettlementData(levelID, win, end));
    return true;
  };
  return startFight(
    (worlds) => beginFight(worlds.createWorldWithLevelID(getCombatLayers(), levelID, finish)),
    () => callback?.(false, undefined),
  );
}

/**
 * A `fightSign` of null gives a fight without a sign. From a `seed` of the server's it computes the same
 * fight, which counts: no cut line ends it, and its end is told once there is a line again.
 */
export function fightPVP(
  other: SharedUserData,
  fightSign: WorldFightSign | null = WorldFightSign.MainLevel,
  gamePlayType = GamePlayType.MainLevel,
  bgURL?: string,
  callback?: FightCallback,
  seed?: number,
): boolean {
  const finish = (win: boolean, world: BattleWorld) => {
    endFight();
    const isContest = gamePlayType === GamePlayType.BaoZangZhengDuo;
    onceHeard(() => {
      report(win, isContest ? ReportedFight.Contest : ReportedFight.Duel);
      callback?.(win, world);
    });
    return true;
  };
  const sign = fightSign ?? undefined;
  const start = ({ createWorldWithRemotePlayer: create }: Worlds) =>
    beginFight(create(getCombatLayers(), gamePlayType, sign, other, bgURL, finish, seed), false);
  const abort = () => callback?.(false, undefined);
  return seed === undefined ? startReportedFight(start, abort) : startFight(start, abort);
}

/** Of a contest for a treasure, which the player may not be watching. One that is broken off has no result. */
export function fightPVPJustResult(other: SharedUserData, callback?: FightCallback): boolean {
  const start = (worlds: Worlds) => {
    const win = worlds.skipFightWithRemotePlayer(other);
    releaseFight();
    report(win, ReportedFight.Contest);
    callback?.(win, undefined);
  };
  return startFight(start);
}

export function fightBoss(row: VQBossWantedTbl, attrAdj: number, uniqueAttID: number): boolean {
  const settlement = (win: boolean) => makeBossFightSettlementData(row.id, win);
  return fightBossOf(eTeamtype.petMiJing, row, attrAdj, uniqueAttID, settlement);
}

export function fightBossTower(row: VQBossTowerTbl, attrAdj: number, uniqueAttID: number): boolean {
  const settlement = (win: boolean) => makeBossTowerFightSettlementData(row.id, win);
  return fightBossOf(eTeamtype.BossTower, row, attrAdj, uniqueAttID, settlement);
}

/** The units of a fight result, in a new fight. Of several blue teams only the first takes part. */
export function debugFight(text: string): boolean {
  if (!checkCanFight()) return false;
  const { redUnits, blueUnits }: FightResult = JSON.parse(text);
  const red = redUnits.filter((unit) => unit !== null);
  const finishCallback = () => (endFight(), true);
  const options = { finishCallback, flags: WorldFlags.CanExit, skipRound: 1 };
  return startFight((worlds) =>
    beginFight(worlds.createWorld(getCombatLayers(), red, blueUnits[0], options)),
  );
}

/** The boss and his helpers are the monsters of the row's main level. An `attrAdj` of 0 leaves them as they are. */
function fightBossOf(
  type: eTeamtype,
  { mainLevelId, skip }: VQBossWantedTbl | VQBossTowerTbl,
  attrAdj: number,
  uniqueAttID: number,
  settlement: (win: boolean) => FightSettlementData,
): boolean {
  const over = (endCode: FightEndCode, win: boolean) =>
    E.ins.event(EventName.VQ_FIGHT_OVER, [type, endCode, win]);
  const start = ({ createWorldWithBossWanted: create }: Worlds) => {
    const level = VQMainLevelTbl.getCfg(mainLevelId);
    const group = level && VQMonsterGroupTbl.getCfg(level.monsterGroup);
    if (!group) throw new Error(`main level ${mainLevelId} has no row, or no monster group`);
    const finish = (win: boolean) => {
      report(win, ReportedFight.Boss);
      const endCallback = () => {
        endFight();
        over(world.wasLeft ? FightEndCode.Cancel : FightEndCode.Normal, win);
      };
      if (world.wasLeft) endCallback();
      else whenReported(() => showFightSettlement({ ...settlement(win), endCallback }));
      return true;
    };
    const options = { bgURL: level.battleBg, skipRound: skip, flags: WorldFlags.CanExit };
    const world = create(getCombatLayers(), group, attrAdj, uniqueAttID, finish, options);
    beginFight(world);
  };
  return startReportedFight(start, () => over(FightEndCode.Cancel, false));
}

/** A new connection knows nothing of it: a cut line ends it, also while it still loads. */
function startReportedFight(start: (worlds: Worlds) => void, onAbort: () => void): boolean {
  const isStarted = startFight(start, onAbort);
  if (isStarted) abortOnCutLine();
  return isStarted;
}

function startFight(start: (worlds: Worlds) => void, onAbort?: () => void): boolean {
  if (!makeWay()) return false;
  reserveFight(start, () => onAbort?.());
  return true;
}

/** A win that a lost line has kept from the server is none. */
function whenReported(show: () => void): void {
  const { claim } = GMgr;
  if (!claim) return;
  GSMIns.send(eCmdType.heartbeat);
  const turn = GSMIns.turns.begun;
  abortOnCutLine("caughtUp");
  GSMIns.onReply(eCmdType.heartbeat, claim, () => {
    if (GSMIns.turns.ended < turn) return;
    abortOnCutLine(false);
    show();
  });
}

function report(isWin: boolean, fight: ReportedFight): void {
  if (game.VQFightMgr) game.VQFightMgr.ins.win = isWin;
  GSMIns.sendServer(NewFightEndC2GS.with({ isWin, fight }));
}
