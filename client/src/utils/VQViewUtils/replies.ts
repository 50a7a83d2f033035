import { timer } from "../../../../engine/core";
import { GameSocketManager, replyKey } from "../../../loginmodule/manager/GameSocketManager";
import type { cmdC2G } from "../../../message/envelope";
import type { OneRankInfo } from "../../../message/game/OneRankInfo";
import type { RankDataGS2C } from "../../../message/game/RankMsg";

export interface RankInfo {
  type: number | string;
  ranks: OneRankInfo[];
  /** From 0; -1 when the player is not ranked. */
  selfRank: number;
  selfScore: number;
}

/**
 * Sends a command and completes on the first reply of its type, whose content the caller reads
 * through a listener of his own. It fails when none comes in time; releasing `caller` drops the wait.
 */
export function sendAndWaitMsg(waitSecond: number, caller: object, msg: cmdC2G): Promise<void> {
  // Sending resets the shared envelope.
  const key = replyKey(msg.mType);
  GameSocketManager.sendServer(msg);
  return new Promise((resolve, reject) => {
    const giveUp = () => reject();
    timer.once(waitSecond * 1000, caller, giveUp);
    GameSocketManager.ins.once(key, caller, () => {
      timer.clear(caller, giveUp);
      resolve();
    });
  });
}

/** One ranking out of a reply that holds several. */
export function getRankInfo(data: RankDataGS2C, type: number | string): RankInfo {
  const { rows, place, score } = data.getRanking(Number(type));
  return { type, ranks: rows, selfRank: place, selfScore: score };
}
