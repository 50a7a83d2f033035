import type { eRankType } from "../../../message/enums";
import { RankDataC2GS, RankDataGS2C, type Ranking } from "../../../message/game/RankMsg";
import { askRecord } from "../../manager/ask";

/** Asks for a ranking as it is now, which `use` may keep. */
export function askRanking(
  owner: object,
  type: eRankType,
  rows: number,
  use: (ranking: Ranking) => unknown,
): void {
  askRecord(
    owner,
    RankDataC2GS.with({ rankIdArr: [type, 1, rows] }),
    { answer: RankDataGS2C, when: ({ rankIdArr }) => rankIdArr[0] === type, parallel: true },
    (reply) => use(reply.copyOne().getRanking(type)),
  );
}
