/*
 * Sends one request per claim, all started inside a single tellTogether call.
 */
import { GetBPRewardMSG } from "../../../message/game/BattlePassMsg";
import { askRecord } from "../../manager/ask";
import { tellTogether } from "../popup/tellTogether";
import { VQBattlePassMgr } from "./VQBattlePassMgr";

/** One tap takes every level that a pass has reached. */
export const claimLevels = (claims: readonly GetBPRewardMSG[]): void =>
  tellTogether(() => {
    for (const claim of claims) {
      const { type, lv, rType } = claim;
      // Several claims can be under way at once, so an answer belongs to a request only if type,
      // level and track all agree.
      const when = (answer: GetBPRewardMSG) =>
        answer.type === type && answer.lv === lv && answer.rType === rType;
      askRecord(VQBattlePassMgr.ins, claim, { answer: GetBPRewardMSG, when });
    }
  });
