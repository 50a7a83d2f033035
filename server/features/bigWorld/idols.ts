/*
 * Two request handlers pay out for woken idols: one gives the gift of a single idol, the other the
 * next share that is due on a land. Both refuse before they change or book anything, so a refused
 * request leaves the player's data as it was. What has been claimed is kept as a list of ids for
 * the gifts and as a running count on the land for the shares.
 */
import {
  ExploreGodidleRewardC2GS,
  ExploreGodidleRewardGS2C,
  ExploreIdleSideLvRewardC2GS,
  ExploreIdleSideLvRewardGS2C,
} from "../../../client/message/game/ExploreMapMsg";
import { dueIdolReward, landOf } from "../../../client/src/module/VQBigWorld/rules";
import { UpgradeconditionTbl, VQIdleSideLvTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";

/** A woken idol gives a gift, and so does each share of a land's idols. */
export function idols(server: GameServer): void {
  server.onRecord(ExploreIdleSideLvRewardC2GS, (player, { rewardId }) => {
    const idol = VQIdleSideLvTbl.getCfg(rewardId) ?? refuse(Refused.BadRequest);
    const claimed = player.data.exploreMapUserData.idleSideLvRewardIds;
    if (claimed.includes(rewardId)) refuse(Refused.AlreadyClaimed);
    // A row in the table is not enough: the id must also be among those that getSideArr gives for
    // this player in the idol's land.
    if (!UpgradeconditionTbl.getSideArr(player.data, idol.geologyId).includes(rewardId))
      refuse(Refused.ConditionUnmet);
    claimed.push(rewardId);
    player.send(grant(player, idol.reward));
    player.send(ExploreIdleSideLvRewardGS2C.with({ rewardId }));
  });

  server.onRecord(ExploreGodidleRewardC2GS, (player, { rewardId: mapId }) => {
    const land = landOf(player.data, mapId) ?? refuse(Refused.NotOpen);
    // The due row is taken before the count goes up, and the reply carries that row's id, whereas
    // the request's rewardId holds a map id.
    const due = dueIdolReward(player.data, mapId) ?? refuse(Refused.ConditionUnmet);
    const reward = [grant(player, due.reward)];
    // Raised first and then read, so a land at 2 answers with 3.
    const newProgress = ++land.godidleRewardProgress;
    player.send(ExploreGodidleRewardGS2C.with({ rewardId: due.row.id, newProgress, reward }));
  });
}
