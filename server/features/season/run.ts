import { ServerCounter } from "../../../client/message/enums";
import {
  OneMedalData,
  SeasonFundData,
  SeasonPassData,
  type SeasonUserData,
  USTrialTaskData,
} from "../../../client/message/vq/VQSeasonMsg";
import { type Season, SEASON_FUNCTION, seasonAt } from "../../../client/src/module/VQSeason/rules";
import { VQSeasonTeaserGiftTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

interface SeasonRun {
  id: number;
  startedAt: number;
  since: Record<string, number>;
  /** What had been done of the week in which it began; nothing after that week. */
  weekSince?: Record<string, number>;
}

/** The season that the player's record speaks of, and his totals when it began. */
export const runOf = playerState("season", (): SeasonRun => ({ id: 0, startedAt: 0, since: {} }));

const counters = Object.values(ServerCounter).filter((one) => typeof one === "number");

export const seasonOf = ({ data, server }: Player): Season | undefined =>
  seasonAt(data.svrOpenTime, server.now, resetTime());

/** For a request: the season that runs, or that has just ended. */
export function requireSeason(player: Player): Season {
  requireFunction(player, SEASON_FUNCTION, player.server.now);
  const season = seasonOf(player);
  return season && runOf(player).startedAt === season.startTime ? season : refuse(Refused.Outdated);
}

/** How much of a deed was done in this season. */
export const countedBy = (player: Player, counter: number): number =>
  totalOf(player, counter) - (runOf(player).since[counter] ?? 0);

/** The same for the current week. */
export const countedThisWeek = (player: Player, counter: number): number =>
  (player.data.activeData.weekNumArr[counter] ?? 0) - (runOf(player).weekSince?.[counter] ?? 0);

/** Starts the record anew. The skill book's pages stay for good. */
export function beginSeason(player: Player, { row: { id }, startTime }: Season): void {
  const { seasonData, giftData } = player.data;
  const since = Object.fromEntries(counters.map((one) => [one, totalOf(player, one)]));
  // The day on which it begins is a day come.
  since[ServerCounter.LoginDays] = Math.max(0, since[ServerCounter.LoginDays] - 1);
  const weekSince = { ...player.data.activeData.weekNumArr };
  Object.assign(runOf(player), { id, startedAt: startTime, since, weekSince });
  const fresh: Partial<SeasonUserData> = {
    bp: new SeasonPassData(),
    fund: new SeasonFundData(),
    trial: new USTrialTaskData(),
    logindayArr: [],
  };
  Object.assign(seasonData, fresh);
  seasonData.medal.typeDic = {};
  seasonData.medal.dataDic[id] = OneMedalData.with({ seasonId: id });
  // The same season comes again after the last one.
  delete seasonData.scoreDic[id];
  delete seasonData.giftDic[id];
  const gift = VQSeasonTeaserGiftTbl.getCfg(id)?.gift;
  giftData.arr = giftData.arr.filter(({ cfgId }) => cfgId !== gift);
}

function totalOf({ data }: Player, counter: number): number {
  return data.achieveData.getType1One(counter, 0)?.[0].val ?? 0;
}
