/** The side lines that are fought: a single fight, or a dungeon point by point. */
import { eTeamtype, ExploreEventType } from "../../../client/message/enums";
import {
  ExploreDungeonStepC2GS,
  ExploreDungeonStepGS2C,
} from "../../../client/message/game/ExploreMapMsg";
import { dungeonPoints, rewardOf } from "../../../client/src/module/VQBigWorld/rules";
import {
  VQExploreEventSpecialTbl,
  VQExploreSideEventFightTbl,
  VQMainLevelTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { againstLevel, onServerFight } from "../fights";
import { finishSideLine, requireOpenLine } from "./lands";

/** The dungeon points whose fight is won and paid, until their step is reported. */
const wonPointsOf = playerState("sideDungeonWins", () => new Set<number>());

export function dungeons(server: GameServer): void {
  // Prepares the fight for an open side line and settles it afterwards. The stage is remembered
  // from the start, so the result can be compared with where the line stands then.
  onServerFight(server, eTeamtype.sideLine, (player, { row: id }) => {
    const { row, line } = requireOpenLine(player, id);
    const { stage } = line;
    const isSingle = row.exploreSideType === ExploreEventType.Fight;
    // A single fight finds its level through the line's event, a dungeon through the point the
    // player stands on.
    const levelId = isSingle
      ? VQExploreSideEventFightTbl.getCfg(row.exploreSideEventId)?.mainLevelId
      : VQExploreEventSpecialTbl.getCfg(stage)?.mainLevelRecord;
    const level = VQMainLevelTbl.getCfg(levelId ?? 0) ?? refuse(Refused.BadRequest);
    return {
      fight: againstLevel(player, level),
      settle({ isWin }) {
        if (!isWin) return;
        // Looked up again, because the line may have changed while the fight ran.
        const open = requireOpenLine(player, id);
        // A single fight is the whole line, so winning it finishes the line and pays its reward.
        if (isSingle) {
          finishSideLine(player, open);
          return { reward: grant(player, rewardOf(row)) };
        }
        const won = wonPointsOf(player);
        // A point pays once until its step is reported, and only if the line still stands on it.
        if (won.has(stage) || open.line.stage !== stage) return;
        won.add(stage);
        return { reward: grant(player, level.reward) };
      },
    };
  });

  // Moves a dungeon on by one point. The fight pays the point's reward; this step only asks for
  // its win.
  server.onRecord(ExploreDungeonStepC2GS, (player, { subLineId, stage }) => {
    const open = requireOpenLine(player, subLineId, ExploreEventType.Room);
    if (stage !== open.line.stage) refuse(Refused.Outdated);
    const isFight = Boolean(VQExploreEventSpecialTbl.getCfg(stage)?.mainLevelRecord);
    // delete returns true only if the win was there, so it checks and uses it up at once. Points
    // without a fight need no win.
    if (isFight && !wonPointsOf(player).delete(stage)) refuse(Refused.ConditionUnmet);
    // Takes the first point with a higher id, which relies on the points being in rising order.
    // With 11, 12 and 13, stage 12 leads to 13.
    const next = dungeonPoints(subLineId).find((point) => point.id > stage);
    // After the last point the stage stays where it is, and the line is finished below with its
    // own reward.
    open.line.stage = next?.id ?? stage;
    player.send(ExploreDungeonStepGS2C.with({ subLineId, stage: open.line.stage }));
    if (!next) finishSideLine(player, open, [grant(player, rewardOf(open.row))]);
  });
}
