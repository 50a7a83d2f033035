/** The main levels, and the tower of each land: one fight after another, each paid once. */
import { eCmdType, type MainTowerInfo, toJson } from "../../../client/message/commands";
import { eTeamtype, ServerCounter } from "../../../client/message/enums";
import { VQ_MainLevelExtrareward_Msg } from "../../../client/message/game/PlayerLevelMsg";
import {
  extraRewardsOf,
  isLevelCleared,
  pairsOf,
  TowerState,
  towerStateOf,
  WINS_A_DAY,
  WINS_USED_UP,
  whyWaiting,
} from "../../../client/src/module/VQLadder/rules";
import { furthestExploreEvent, VQMainLevelTbl, VQMainTowerTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant } from "../../players";
import { mainTowersOf } from "../../players/towers";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { againstLevel } from "./lineups";
import { onServerFight, openFight } from "./serverFights";

/**
 * One count for main levels and towers together; the daily limit applies to their sum.
 */
export const ladderDayOf = playerState("ladderDay", () => ({ wins: 0 }));

export function ladders(server: GameServer): void {
  const tell = (player: Player) => player.push(eCmdType.mainTowerInfo, standingOf(player));
  server.onEnter(tell);
  server.onCommand(eCmdType.mainTowerInfo, standingOf);
  server.onNewDay((player) => {
    // Reset before telling, or the client would be sent yesterday's count.
    ladderDayOf(player).wins = 0;
    tell(player);
  });

  onServerFight(server, eTeamtype.mainLevel, (player, { row }) => {
    const { playerData, shipGrade } = player.data;
    const level = VQMainLevelTbl.getCfg(row);
    // Only the row the player has reached can be fought; earlier and later ones are both outdated.
    if (!level || row !== playerData.mainLevelId) refuse(Refused.Outdated);
    // Matters on the last level, where mainLevelId cannot move on after a win and the row would
    // otherwise pay again.
    if (row === playerData.mainLevelOverId) refuse("已通关");
    if (shipGrade < level.need_grade) refuse(Refused.LevelTooLow);
    requireWinLeft(player, eTeamtype.mainTower);
    return {
      fight: againstLevel(player, level),
      settle({ isWin, isOfToday }) {
        if (!isWin) return;
        // Read anew, since time has passed between the opening and this settlement.
        const progress = player.data.playerData;
        progress.mainLevelOverId = row;
        // Without a next level only mainLevelOverId changes, which is what closes the last row.
        if (level.next_id > 0) {
          progress.mainLevelId = level.next_id;
          progress.censhu++;
        }
        countWin(player, isOfToday);
        return { reward: grant(player, level.reward) };
      },
    };
  });

  server.onRecord(VQ_MainLevelExtrareward_Msg, (player, request) => {
    const { playerData } = player.data;
    const { mainLevelId: id } = request;
    const row = extraRewardsOf().find((one) => one.task_id === id) ?? refuse(Refused.BadRequest);
    if (playerData.mainLevelExtrareward.includes(id)) refuse(Refused.AlreadyClaimed);
    if (!isLevelCleared(playerData, id)) refuse(Refused.ConditionUnmet);
    // Noted as claimed before the grant, so that a repeated request meets the refusal above.
    playerData.mainLevelExtrareward.push(id);
    player.send(grant(player, pairsOf(row)));
    player.send(request);
  });

  onServerFight(server, eTeamtype.mainTower, (player, { row }) => {
    const level = VQMainTowerTbl.getCfg(row) ?? refuse(Refused.BadRequest);
    const { landtype, landlayer } = level;
    // Includes towers not yet climbed, at layer 0, so that their first layer passes the check
    // below as 0 + 1.
    const unlocked = unlockedTowers(player);
    const tower = unlocked.get(landtype) ?? refuse(Refused.NotOpen);
    if (towerStateOf(unlocked, landtype) === TowerState.Waiting) refuse(whyWaiting(landtype));
    // No skipping and no repeating: a tower at layer 3 admits layer 4 alone, which is also why
    // each layer pays once.
    if (landlayer !== tower.layer + 1) refuse(Refused.LayerLocked);
    if (player.data.shipGrade < level.need_grade) refuse(Refused.LevelTooLow);
    requireWinLeft(player, eTeamtype.mainLevel);
    return {
      fight: againstLevel(player, level),
      settle({ isWin, isOfToday }) {
        if (!isWin) return;
        // The player's own map, not the copy from unlockedTowers; a win written to that copy would
        // be lost.
        const towers = mainTowersOf(player);
        // Carried over because the entry is replaced as a whole; without it the extra rewards
        // already claimed could be claimed again.
        const extrareward = towers.get(landtype)?.extrareward ?? [];
        towers.set(landtype, { mapid: landtype, layer: landlayer, extrareward });
        count(player, ServerCounter.MainTower);
        countWin(player, isOfToday);
        return { reward: grant(player, level.reward) };
      },
    };
  });

  server.onCommand(eCmdType.mainTowerExtraReward, (player, [land, layer]) => {
    // A tower that is unlocked but never won has no entry here and fails the condition like one
    // that is too low.
    const tower = mainTowersOf(player).get(land);
    const row =
      extraRewardsOf(land).find((one) => one.landlayer === layer) ?? refuse(Refused.BadRequest);
    if (!tower || tower.layer < layer) refuse(Refused.ConditionUnmet);
    if (tower.extrareward.includes(layer)) refuse(Refused.AlreadyClaimed);
    tower.extrareward.push(layer);
    return { numbers: [land, layer], texts: [toJson(grant(player, pairsOf(row)))] };
  });
}

function unlockedTowers(player: Player): Map<number, MainTowerInfo> {
  // A copy, so that towers added for display or checking do not enter the player's record. The
  // entries he already has are shared with it, not copied.
  const towers = new Map(mainTowersOf(player));
  // The first row of each land holds the event that unlocks its tower.
  for (const [mapid, [{ unlockid }]] of VQMainTowerTbl.getCfgMap())
    if (!towers.has(mapid) && unlockid <= furthestExploreEvent(player.data))
      towers.set(mapid, { mapid, layer: 0, extrareward: [] });
  return towers;
}

function standingOf(player: Player) {
  const towers = toJson<Record<string, MainTowerInfo>>(Object.fromEntries(unlockedTowers(player)));
  return { numbers: [winsLeft(player)] as [number], texts: [towers] as [typeof towers] };
}

const winsLeft = (player: Player): number => WINS_A_DAY - ladderDayOf(player).wins;

/** A fight of the other kind that is open may yet be won. */
function requireWinLeft(player: Player, other: eTeamtype): void {
  // The open fight reserves a win. With 1 left and one of the other kind open, 1 <= 1 refuses;
  // with none open, 1 <= 0 lets the player in. With 0 left it refuses either way.
  if (winsLeft(player) <= Number(openFight(player, other) !== undefined)) refuse(WINS_USED_UP);
}

/**
 * Reached only from won settlements, so losses cost nothing. A win from a fight that is not of
 * today still pays but leaves today's count alone.
 */
function countWin(player: Player, isOfToday: boolean): void {
  if (isOfToday) ladderDayOf(player).wins++;
  player.push(eCmdType.mainTowerInfo, { numbers: [winsLeft(player)], texts: [""] });
}
