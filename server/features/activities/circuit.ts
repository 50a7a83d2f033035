/*
 * Takes the player through the circuit levels in order and keeps the page's view of them.
 * `held.notes.level` is the last level done. Each new one pays its reward and adds its `game_coin`
 * to `allCount`, by which `reachTracks` opens the entries of both tracks. `judge` then writes the
 * progress into `strArr` as JSON.
 */
import { toJson } from "../../../client/message/commands";
import { enumStatus, ServerCounter } from "../../../client/message/enums";
import { DianluData } from "../../../client/message/vq/DianluData";
import { LevelClaim, skipCostOfClaim } from "../../../client/src/module/mini-games/rules";
import { kindOfEntry, Track } from "../../../client/src/module/VQActivity/rules";
import { CIRCUIT_SKIP, CircuitAction } from "../../../client/src/module/waterpipe/rules/activity";
import { solves } from "../../../client/src/module/waterpipe/rules/flows";
import { readCircuit } from "../../../client/src/module/waterpipe/rules/pipes";
import { DianluLevelTbl } from "../../../client/src/tbl";
import { buy, count } from "../../players";
import { Refused, refuse } from "../../refuse";
import type { Activity } from "./Activity";
import { claim, reachTracks } from "./goals";
import type { ActivityKind } from "./kinds";

/**
 * The pipe circuits, one after another. A solved board is judged here too. Each level pays its reward
 * and its points for the two tracks; `strArr[0]` is the player's `DianluData`.
 */
export const circuit: ActivityKind = {
  judge(activity) {
    reachTracks(activity);
    activity.setAll({ strArr: [toJson(progressOf(activity))] });
  },
  act(activity, entry, { type, text }) {
    if (type === CircuitAction.Claim) return claim(activity, entry);
    // The text is `how;number;board`; the board may be left out, as only a solved level needs it.
    const [how, number, board = ""] = text.split(";");
    const claimed = Number(how) as LevelClaim;
    const { held, player, data } = activity;
    // The cast above checks nothing, so a number outside the enum, or NaN, is stopped here.
    if (type !== CircuitAction.Level || !(claimed in LevelClaim)) refuse(Refused.BadRequest);
    // Stands after the claim branch: the end stops further levels, but not the claiming of entries
    // already reached.
    if (activity.isOver) refuse(Refused.Ended);
    const level = DianluLevelTbl.getCfg((held.notes.level ?? 0) + 1) ?? refuse(Refused.TopLevel);
    // Only the level after the last one done counts. Once level 5 is noted, the same request sent
    // again meets level 6 and pays nothing.
    if (Number(number) !== level.id) refuse(Refused.BadRequest);
    if (claimed === LevelClaim.Solved && !solves(level, readCircuit(board)))
      refuse(Refused.ConditionUnmet);
    // Comes before the level is noted, so if `buy` throws, the player stays on this level.
    player.send(buy(player, skipCostOfClaim(CIRCUIT_SKIP, claimed), level.reward));
    held.notes.level = level.id;
    activity.setAll({ allCount: data.allCount + level.game_coin });
    count(player, ServerCounter.MiniGames);
  },
};

function progressOf({ data, held, entries, row }: Activity): DianluData {
  // One 0 or 1 for each entry of the track, in the order of the entries: 1 once it has been
  // claimed.
  const marks = (kind: Track) =>
    entries
      .filter((entry) => kindOfEntry(entry.row.id) === kind)
      .map((entry) => Number(entry.data.status === enumStatus.yilingqu));
  // The free track comes first. `rewardClear` looks at both, so unclaimed paid entries keep it
  // false even if that track was not bought.
  const milestoneReward = [marks(Track.Free), marks(Track.Paid)];
  return Object.assign(new DianluData(), {
    id: String(data.id),
    group: String(row.group ?? ""),
    startTime: data.sT,
    isVip: data.numArr.length > 0,
    level: held.notes.level ?? 0,
    milestoneReward,
    rewardClear: milestoneReward.flat().every(Boolean),
  });
}
