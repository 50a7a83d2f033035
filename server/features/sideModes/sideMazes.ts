/** A floor's maze is paid for once and walked once; it ends when nothing in it is left to open. */
import { eCmdType } from "../../../client/message/commands";
import type { SideMazeRun } from "../../../client/message/commands/exploration";
import { eTeamtype, ServerCounter } from "../../../client/message/enums";
import { toJson } from "../../../client/message/json";
import {
  DONE,
  getXYString,
  isReachable,
  landsWithTower,
  layoutOf,
  type MazeNode,
  MazeNodeType,
  nodeCount,
  parseCellFightId,
  WITH_FINAL_BOX,
} from "../../../client/src/module/VQExploreSideTower/rules";
import {
  type ItemPair,
  VQExploreSideFBTbl,
  VQExploreSideFBTreasureTbl,
  VQExploreSideTownTbl,
  VQMainLevelTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, drawRow, grant, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { againstLevel, onServerFight } from "../fights";
import { addScore, CELL_SCORE, noteFloor } from "./sideTowers";

/**
 * The full scale of `empty_reward_weight`: a weight of 2,500 pays about one time in four, and one
 * of 10,000 pays every time.
 */
const CERTAIN = 10_000;

/** By maze. */
export const mazeRunsOf = playerState("sideMazes", () => new Map<number, SideMazeRun>());

export function sideMazes(server: GameServer): void {
  // Entering a maze and looking at it again are one command. A stored run is sent back as it
  // stands and costs nothing, even when it is over; `begin` checks and charges only when there is
  // none.
  server.onCommand(eCmdType.sideFB_init, (player, [floorId]) => {
    const floor = VQExploreSideTownTbl.getCfg(floorId) ?? refuse(Refused.BadRequest);
    const run = mazeRunsOf(player).get(floor.fbId) ?? begin(player, floor);
    return { numbers: [floor.fbId], texts: [toJson(run)] };
  });

  server.onCommand(eCmdType.sideFB_event, (player, [mazeId, x, y]) => {
    const { maze, run, node } = requireCell(player, mazeId, x, y);
    if (node.type === MazeNodeType.Fight) refuse(Refused.BadRequest);
    // `open` marks the cell in the same run object that is sent below, so the client sees it as
    // done. What the cell held and what the end of the maze may add go out in a single grant.
    const loot = [...findsOf(player, maze, node), ...open(player, mazeId, x, y, server.now)];
    return { numbers: [mazeId, x, y], texts: [toJson(run), toJson(grant(player, loot))] };
  });

  onServerFight(server, eTeamtype.sideMaze, (player, { row }) => {
    const [mazeId, x, y] = parseCellFightId(row);
    const { node } = requireCell(player, mazeId, x, y);
    if (node.type !== MazeNodeType.Fight) refuse(Refused.BadRequest);
    const level = VQMainLevelTbl.getCfg(Number(node.tmpStr)) ?? refuse(Refused.BadRequest);
    return {
      fight: againstLevel(player, level),
      settle({ isWin }) {
        if (!isWin) return;
        // Asked again, because the fight is settled later than it was set up. A lost fight returns
        // before this and leaves the cell as it was, to be tried again.
        const { run } = requireCell(player, mazeId, x, y);
        const loot = [...(level.reward ?? []), ...open(player, mazeId, x, y, server.now)];
        // The inventory text stays empty here, since the loot goes out with the fight's own
        // settlement below.
        player.push(eCmdType.sideFB_event, { numbers: [mazeId, x, y], texts: [toJson(run), ""] });
        return { reward: grant(player, loot) };
      },
    };
  });

  server.onCommand(eCmdType.sideFB_reward, (player, [mazeId]) => {
    const { maze, run } = requireRun(player, mazeId);
    if (maze.type !== WITH_FINAL_BOX) refuse(Refused.BadRequest);
    if (run.isReward) refuse(Refused.AlreadyClaimed);
    if (nodeCount(run, MazeNodeType.Key)[0] < (maze.key ?? 0)) refuse(Refused.ConditionUnmet);
    // Must be set before `endIfDone`, which pays nothing for a maze with a final box while this is
    // false. So the end is paid by whichever comes last, the box or the last cell.
    run.isReward = true;
    const loot = [...(maze.type2_bx ?? []), ...endIfDone(player, mazeId, server.now)];
    return { texts: [toJson(run), toJson(grant(player, loot))] };
  });
}

function begin(player: Player, floor: VQExploreSideTownTbl): SideMazeRun {
  const maze = VQExploreSideFBTbl.getCfg(floor.fbId) ?? refuse(Refused.BadRequest);
  if (!landsWithTower(player.data).includes(floor.mapid)) refuse(Refused.NotOpen);
  // Only the floor right above the last cleared one can be begun. With layer 2 cleared that is
  // layer 3, and a land without an entry counts as 0 and starts at layer 1.
  if (floor.layer !== (player.data.sideTData.curMapDic[floor.mapid] ?? 0) + 1)
    refuse(Refused.LayerLocked);
  // Comes after the checks, so that a floor refused by them costs nothing.
  player.send(pay(player, floor.consume));
  const run: SideMazeRun = { event: {}, isOver: false, isReward: false };
  // Each cell of the layout gets its record now, because `open` sets a status by key without
  // asking whether there is one. The start counts as done from the outset.
  for (const [xy, { type }] of Object.entries(layoutOf(maze)))
    run.event[xy] = { type, status: type === MazeNodeType.Start ? DONE : 0 };
  mazeRunsOf(player).set(maze.id, run);
  noteFloor(player, floor);
  return run;
}

function requireRun(player: Player, mazeId: number) {
  const maze = VQExploreSideFBTbl.getCfg(mazeId) ?? refuse(Refused.BadRequest);
  const floor =
    VQExploreSideTownTbl.rows.find(({ fbId }) => fbId === mazeId) ?? refuse(Refused.BadRequest);
  // This is the stored run and not a copy: what a caller changes in it stays with the player.
  return { maze, floor, run: mazeRunsOf(player).get(mazeId) ?? refuse(Refused.NotOpen) };
}

function requireCell(player: Player, mazeId: number, x: number, y: number) {
  const { maze, run } = requireRun(player, mazeId);
  if (!isReachable(maze, run, getXYString(x, y))) refuse(Refused.ConditionUnmet);
  return { maze, run, node: layoutOf(maze)[getXYString(x, y)] };
}

/** Gives what the maze's end pays, if this was its last cell. */
function open(player: Player, mazeId: number, x: number, y: number, now: number): ItemPair[] {
  const { floor, run } = requireRun(player, mazeId);
  // Done before `endIfDone` counts the cells, or the last one would never end the maze.
  run.event[getXYString(x, y)].status = DONE;
  count(player, ServerCounter.MazeCells);
  addScore(player, floor.mapid, CELL_SCORE, now);
  return endIfDone(player, mazeId, now);
}

function endIfDone(player: Player, mazeId: number, now: number): ItemPair[] {
  const { maze, floor, run } = requireRun(player, mazeId);
  const [done, all] = nodeCount(run);
  const hasBox = maze.type === WITH_FINAL_BOX;
  // With 11 of 12 cells done nothing is paid yet. With all 12 done, a maze with a final box still
  // waits until that has been taken.
  if (done < all || (hasBox && !run.isReward)) return [];
  run.isOver = true;
  // The time marks the floor as cleared, which opens the next layer and brings the floor's score
  // while the ranking runs.
  noteFloor(player, floor, now);
  // A maze with a final box has paid `type2_bx` for it already, so `itemShow` is left to the
  // others. One draw from the first treasure group is added for both kinds.
  return [
    ...(hasBox ? [] : maze.itemShow),
    ...drawTreasure(player, maze.treasure_reward[0]).type4_reward,
  ];
}

/**
 * Boxes, jars and statues carry the number of a treasure group in `tmpStr`, and each kind reads
 * its own column of the row drawn. Other cells can be opened too but hold nothing.
 */
function findsOf(player: Player, maze: VQExploreSideFBTbl, { type, tmpStr }: MazeNode): ItemPair[] {
  switch (type) {
    case MazeNodeType.Box:
      return drawTreasure(player, Number(tmpStr)).type1_reward;
    case MazeNodeType.Jar:
      return drawTreasure(player, Number(tmpStr)).type2_reward;
    case MazeNodeType.Statue:
      return drawTreasure(player, Number(tmpStr)).type3_reward;
    case MazeNodeType.FalseFight:
      return player.chance.random() * CERTAIN < maze.empty_reward_weight ? maze.empty_reward : [];
    default:
      return [];
  }
}

const drawTreasure = (player: Player, group: number) =>
  drawRow(
    player.chance,
    VQExploreSideFBTreasureTbl.rows.filter((row) => row.group === group),
  );
