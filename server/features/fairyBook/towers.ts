/*
 * Runs tower fights, sweeps and node rewards against one record per tower in the player's book.
 * There `towerId` is the floor to fight next, `lastTowerId` the mark that the weekly renewal
 * carries over, and `rewardId` the last node paid out. The handlers move a record on through
 * `change`, which also tells the client.
 */
import { eTeamtype, FunctionOpenType } from "../../../client/message/enums";
import {
  type FairyTower,
  FairyTowerQuickFightC2GS,
  TakeFairyTowerRewardC2GS,
} from "../../../client/message/game/FairyMsg";
import {
  floorToFight,
  isTowerOpen,
  sweepableFloors,
} from "../../../client/src/module/VQYaoMingLu/rules/climb";
import { claimableNodes, untouchedTower } from "../../../client/src/module/VQYaoMingLu/rules/tower";
import { VQMuteTowerTbl } from "../../../client/src/tbl";
import { weeksBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { againstGroup, onServerFight } from "../fights";
import { fairiesOf } from "./state";

/** Climbing the silent towers, sweeping last week's floors, and the node rewards. */
export function towers(server: GameServer): void {
  function requireOpen(player: Player, type: number): void {
    requireFunction(player, FunctionOpenType.YaoMingLu, server.now);
    if (!isTowerOpen(type, server.now)) refuse(Refused.TooEarly);
  }

  onServerFight(server, eTeamtype.jiJingZhiTa, (player, { row }) => {
    const floor = VQMuteTowerTbl.getCfg(row) ?? refuse(Refused.BadRequest);
    // A function and not a value, because it is asked twice: before the fight and again at its
    // end, when the record may have moved on.
    const isNext = () => floorToFight(towerOf(player, floor.tower_id)) === floor;
    requireOpen(player, floor.tower_id);
    if (!isNext()) refuse(Refused.LayerLocked);
    const begunAt = server.now;
    return {
      fight: {
        ...againstGroup(player, floor.monsterGroup),
        rules: (combat) => void (combat.roundMax = floor.BattleRound),
      },
      settle({ isWin }) {
        if (!isWin) return;
        if (weeksBetween(begunAt, server.now, resetTime()) > 0) {
          // The towers have begun anew over the fight: it still counts for the week that it began in.
          const { lastTowerId } = towerOf(player, floor.tower_id);
          // If floor 12 was being fought when the week turned, the renewal left `lastTowerId` at
          // 11 or more, and the win lifts it to at least 12. `towerId` stays as it is, so the new
          // climb gains nothing.
          change(player, floor.tower_id, { lastTowerId: Math.max(lastTowerId, floor.id) });
        } else if (isNext()) change(player, floor.tower_id, { towerId: floor.id + 1 });
        // A sweep has paid for it meanwhile.
        else return;
        // Reached only when one of the branches above has recorded the floor.
        return { reward: grant(player, floor.reward) };
      },
    };
  });

  server.onRecord(FairyTowerQuickFightC2GS, (player, { fairyBookType }) => {
    requireOpen(player, fairyBookType);
    const floors = sweepableFloors(towerOf(player, fairyBookType));
    // The last entry is taken for the highest, so the list must be in rising order. An empty list
    // is refused here, before anything is granted.
    const top = floors.at(-1) ?? refuse(Refused.ConditionUnmet);
    player.send(
      grant(
        player,
        floors.flatMap(({ reward }) => reward),
      ),
    );
    change(player, fairyBookType, { towerId: top.id + 1 });
  });

  server.onRecord(TakeFairyTowerRewardC2GS, (player, { fairyBookType }) => {
    const nodes = claimableNodes(towerOf(player, fairyBookType));
    const top = nodes.at(-1) ?? refuse(Refused.ConditionUnmet);
    player.send(
      grant(
        player,
        nodes.flatMap(({ fitstReward }) => fitstReward ?? []),
      ),
    );
    change(player, fairyBookType, { rewardId: top.id });
  });
}

/** Every tower begins anew. A week without a visit does not take the sweep away. */
export function renewTowers(player: Player): void {
  // Towers without a record need no renewal: `towerOf` gives them an untouched one anyway.
  for (const tower of fairiesOf(player).towerArr) {
    const { towerId: first } = untouchedTower(tower.fairyBookType);
    // With a first floor of 1 and a `towerId` of 5, floors 1 to 4 are done and the mark becomes at
    // least 4. A tower still on its first floor keeps its old mark.
    if (tower.towerId > first) tower.lastTowerId = Math.max(tower.lastTowerId, tower.towerId - 1);
    tower.towerId = first;
  }
}

/**
 * The untouched tower it falls back on is not in the book yet, so writing to it directly would be
 * lost. Use `change` for that.
 */
function towerOf(player: Player, type: number): FairyTower {
  return (
    fairiesOf(player).towerArr.find((one) => one.fairyBookType === type) ?? untouchedTower(type)
  );
}

function change(
  player: Player,
  type: number,
  fields: Partial<Pick<FairyTower, "towerId" | "lastTowerId" | "rewardId">>,
): void {
  const { towerArr } = fairiesOf(player);
  const tower = Object.assign(towerOf(player, type), fields);
  // `Object.assign` returns the very object it was given, so this is true only for a tower's first
  // change, when the record has to be stored.
  if (!towerArr.includes(tower)) towerArr.push(tower);
  player.send(tower.copyOne());
}
