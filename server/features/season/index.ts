import { eRankType, ServerCounter } from "../../../client/message/enums";
import {
  branchKey,
  daysCome,
  fundState,
  giftRewards,
  PassState,
  type ScoreKind,
  SEASON_FUNCTION,
  seasonAt,
  seasonOfGrowth,
  SeasonState,
  totalPoints,
  whyNoPacks,
} from "../../../client/src/module/VQSeason/rules";
import { type ItemPair, VQSeasonFundTbl, VQSeasonTeaserGiftTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { hasEarnedFunction, sync } from "../../players";
import { Refused } from "../../refuse";
import { onResidentHours } from "../../residents/hours";
import { zealOf } from "../../residents/zeal";
import { resetTime } from "../../resetTime";
import { onRanking } from "../rankings";
import { dueLevels, newGift, seasonClaims } from "./claims";
import { payLeftovers, payPlaces, renewTasks } from "./ending";
import { countDeeds, kinds, refreshSeasonProps, scoreOf } from "./progress";
import { beginSeason, runOf, seasonOf } from "./run";

export { useSeasonDeed } from "./deeds";

/** `medal.typeDic` keeps the time of the last login that was counted under this key. */
const LAST_LOGIN = 100 * ServerCounter.LoginDays;
/**
 * A day brings the keenest residents a little more than somebody who looks in twice, and beginners less.
 * From the second season on what stands on the shelf by then counts in its first days, with the first goals of
 * growth: so many points for each season.
 */
const RESIDENTS = { aDay: 85, least: 0.15, experienced: 30, grown: 350, grownDays: 3 };

/** Of a resident's points. */
const FAVOURITE = 0.7;

interface Offer {
  product: number | undefined;
  isBought: boolean;
  isOff?: boolean;
  buy(): unknown;
  worth(): ItemPair[];
}

/** The seasons: they follow one another by the world's calendar, and count what is played anyway. */
export function season(server: GameServer): void {
  seasonClaims(server);
  sellTracks(server);
  onRanking(server, eRankType.season, (player) =>
    player.isResident ? residentPoints(player) : ownPoints(player),
  );
  server.schedule.daily("seasonPlaces", resetTime(), () => payPlaces(server));
  onResidentHours(server, "seasonLevels", SECONDS_PER_HOUR, () =>
    server.residents.forEach(levelUp),
  );

  server.onNewDay((player, isNewWeek) => {
    if (player.isResident) return;
    renewTasks(player, isNewWeek);
    refresh(player);
    player.data.seasonData.medal.typeDic[LAST_LOGIN] = server.now;
    sync(player, "seasonData");
  });
  const refreshPlayer = (player: Player) => {
    if (!player.isResident) refresh(player);
  };
  server.onWake(refreshPlayer); // so that the first fight has the power that the record tells
  server.onAnswered(refreshPlayer);
}

function refresh(player: Player): void {
  const now = seasonOf(player);
  if (!now) return;
  if (runOf(player).startedAt !== now.startTime) {
    payLeftovers(player);
    beginSeason(player, now);
    sync(player, "seasonData", "giftData");
  }
  const counts = now.state === SeasonState.Running;
  if (counts && hasEarnedFunction(player, SEASON_FUNCTION, player.server.now))
    countDeeds(player, now);
}

/** The pass, the fund and the packs. What was bought is told with the whole record. */
function sellTracks(server: GameServer): void {
  sell(server, (player, { id }) => {
    const now = seasonOf(player);
    if (!now) return undefined;
    const { bp, fund, medal, giftDic } = player.data.seasonData;
    const season = now.row.id;
    const packs = VQSeasonTeaserGiftTbl.getCfg(season);
    const fundRows = VQSeasonFundTbl.getAllCfg().filter((row) => row.season_id === season);
    const offers: Offer[] = [
      {
        product: now.row.rechargeid,
        isBought: bp.pay === 1,
        buy: () => (bp.pay = 1),
        worth() {
          const bought = Object.assign(bp.copyOne(), { pay: 1 });
          return dueLevels(bought, season, true).flatMap(({ rewardAdv }) => rewardAdv);
        },
      },
      {
        product: fundRows.at(0)?.rechargeid1,
        isBought: fund.isBuy,
        buy: () => (fund.isBuy = true),
        worth() {
          const bought = Object.assign(fund.copyOne(), { isBuy: true });
          const isDue = (row: VQSeasonFundTbl) =>
            fundState(bought, daysCome(medal), row, true) === PassState.CanReceive;
          return fundRows.filter(isDue).flatMap(({ reward }) => reward);
        },
      },
      {
        product: packs?.recharge_id,
        isBought: giftDic[season]?.isBuy === true,
        isOff: whyNoPacks(now, packs, server.now) !== undefined,
        buy: () => (giftDic[season] = newGift(season, server.now)),
        worth: () => (packs ? giftRewards(packs).flat() : []),
      },
    ];
    const offer = offers.find(({ product }) => product === id);
    if (!offer) return undefined;
    const { isBought, isOff = false, buy, worth } = offer;
    const isOver = isOff || now.state === SeasonState.Ended;
    return {
      refusal: isBought ? Refused.SoldOut : isOver ? Refused.OffSale : undefined,
      deliver() {
        buy();
        sync(player, "seasonData");
        return [];
      },
      term: { endsAt: now.closeTime, worth },
    };
  });
}

/** Whoever has been away since an earlier season has none in this one. */
function ownPoints(player: Player): number {
  const { id, startedAt } = runOf(player);
  const isCurrent = seasonOf(player)?.startTime === startedAt;
  return isCurrent ? totalPoints(player.data.seasonData.scoreDic[id]) : 0;
}

/** What a resident's points bring him. Each has a kind that he likes best. */
function levelUp(resident: Player): void {
  const season = seasonAt(resident.server.openedAt, resident.server.now, resetTime())?.row.id;
  if (!season || !hasEarnedFunction(resident, SEASON_FUNCTION, resident.server.now)) return;
  const points = residentPoints(resident);
  const favourite = kinds[resident.id % kinds.length];
  const shareOf = (kind: ScoreKind) => (kind === favourite ? FAVOURITE : (1 - FAVOURITE) / 2);
  scoreOf(resident, season).branchDic = Object.fromEntries(
    kinds.map((kind) => [branchKey(kind, 1), Math.floor(points * shareOf(kind))]),
  );
  refreshSeasonProps(resident, season);
}

/** Residents gather theirs day by day. */
function residentPoints(resident: Player): number {
  const { seen: data, server } = resident;
  const now = seasonAt(server.openedAt, server.now, resetTime());
  if (!now) return 0;
  const { aDay, least, experienced, grown, grownDays } = RESIDENTS;
  const days = (Math.min(server.now, now.endTime) - now.startTime) / SECONDS_PER_DAY;
  const zeal = least + (1 - least) * zealOf(resident, eRankType.season, now.startTime) ** 2;
  const own = seasonOfGrowth(now, server.openedAt);
  const headStart = own > 1 ? grown * own * Math.min(days / grownDays, 1) : 0;
  const points = aDay * days + headStart;
  return Math.floor(points * zeal * Math.min(data.shipGrade / experienced, 1));
}
