/*
 * Puts the arena's hooks and request handlers on the server and answers what a player asks outside
 * a fight: the venue's crowd, the list of opponents, the ranking, rewards, logs and tickets.
 * Requests come in through one gate that checks whether the arena is open to the player, and then
 * reach a handler that reads or changes his `arenaData`. Places come from a map that is fetched
 * once for a request, so that his own rank and the rows beside it agree. The fights themselves,
 * the evenings and the visitors are registered from their own modules and work on the same
 * `arenaData` and deeds.
 */
import {
  ArenaRewardKind,
  eRankType,
  FightRecordType,
  FunctionOpenType,
} from "../../../client/message/enums";
import {
  ArenaBuyItemC2GS,
  ArenaDianFengLogC2GS,
  ArenaDianFengLogGS2C,
  ArenaFightLogC2GS,
  ArenaFightLogGS2C,
  ArenaLogMarkReadC2GS,
  ArenaLogMarkReadGS2C,
  ArenaRewardTakenC2GS,
  ArenaRewardTakenGS2C,
  ArenaSceneUserListC2GS,
  ArenaSceneUserListGS2C,
  ArenaStartC2GS,
  ArenaStartGS2C,
  GetArenaRankC2GS,
  GetArenaRankGS2C,
} from "../../../client/message/game/ArenaMsg";
import { mergePairs } from "../../../client/src/module/item/rules";
import { ticketPrice } from "../../../client/src/module/VQArena/rules";
import {
  type ItemPair,
  VQArenaGroupTbl,
  VQArenaTargetRewardTbl,
  VQArenaWeekrewardTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, grant, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { renewFaces } from "../faces";
import { findFightRecord } from "../fights";
import { sendUnopened } from "../mails";
import { onRanking, rankingOf } from "../rankings";
import { duels } from "./duels";
import { drawCrowd, drawRivals } from "./rivals";
import { arenaSeasons } from "./season";
import {
  currentSeason,
  deedsOf,
  placeResident,
  placesOf,
  rankedPoints,
  rivalRecord,
  sendLooks,
  settingsOf,
} from "./standing";
import { peakFights, visitors } from "./visitors";

/**
 * Caps one request for the ranking, whatever count the client asks for.
 */
const MOST_ROWS = 20;
/** A text holds 64 kB, and a letter takes up to three bytes. */
const PIECE = 20_000;

export function arena(server: GameServer): void {
  duels(server);
  arenaSeasons(server);
  visitors(server);
  onRanking(server, eRankType.arena, rankedPoints);
  server.onNewDay(beginDay);

  // A player who is older than the arena has no points until then.
  server.onWake((player) => {
    // A score of 0 is the mark of such a player. `beginDay` gives him `init_score`, after which
    // this no longer applies to him. Residents get their points from `placeResident` instead.
    if (!player.isResident && player.data.arenaData.score === 0) beginDay(player);
  });

  server.onResident("arenaPlaces", placeResident);

  // Wraps `server.onRecord` so that no handler below has to check the opening itself. `refuse`
  // does not return, so a check that fails this way keeps the handler from running.
  const onOpen: typeof server.onRecord = (kind, handler) =>
    server.onRecord(kind, (player, record) => {
      requireFunction(player, FunctionOpenType.Arena, server.now);
      handler(player, record);
    });

  onOpen(ArenaSceneUserListC2GS, arenaSceneUserList);
  onOpen(ArenaStartC2GS, arenaStart);
  onOpen(GetArenaRankC2GS, getArenaRank);
  onOpen(ArenaRewardTakenC2GS, arenaRewardTaken);
  onOpen(ArenaLogMarkReadC2GS, arenaLogMarkRead);
  onOpen(ArenaFightLogC2GS, arenaFightLog);
  onOpen(ArenaDianFengLogC2GS, arenaDianFengLog);
  onOpen(ArenaBuyItemC2GS, arenaBuyItem);
}

/**
 * Closes the old day before it opens the new one: the unclaimed targets must be gathered while
 * `dayFights` and `dayTargets` still hold yesterday's values, since the reset at the end wipes
 * both.
 */
function beginDay(player: Player): void {
  const { arenaData } = player.data;
  const { dayFights, dayTargets } = arenaData;
  const left = VQArenaTargetRewardTbl.getAllCfg().filter(
    ({ id, fight_val }) => fight_val <= dayFights && !dayTargets.includes(id),
  );
  const reward = mergePairs(left.flatMap((row) => row.reward));
  sendUnopened(player, reward);
  const { init_score, reset_time } = settingsOf(player.server);
  // `||=` replaces only a score of 0, so points already won outlive the daily reset.
  if (!player.isResident) arenaData.score ||= init_score;
  // The free challenges are set, not added: those left over from yesterday do not pile up.
  // `buyTimes` goes back to 0, and with it the price that `ticketPrice` works out from this data.
  Object.assign(arenaData, {
    buyTimes: 0,
    challengeTimes: reset_time,
    dayFights: 0,
    dayTargets: [],
  });
  sync(player, "arenaData");
}

function arenaSceneUserList(player: Player, { arenaType }: ArenaSceneUserListC2GS): void {
  const crowd = drawCrowd(player);
  const places = placesOf(player.server);
  const { logUserList, attacklogUserList } = player.data.arenaData;
  // The logs keep records of people, not the players themselves, so their faces have to be brought
  // up to date before they are shown.
  renewFaces(player.server, [...logUserList, ...attacklogUserList]);
  refreshRank(player, places);
  sendLooks(player, crowd);
  const userList = crowd.map((one) => rivalRecord(one, places));
  player.send(ArenaSceneUserListGS2C.with({ userList, arenaType }));
}

/**
 * Draws a new list or brings the old one up to date. The list is stored and not just sent, because
 * a challenge is accepted only against a name that stands in it or in one of the logs.
 */
function arenaStart(player: Player, { isRefresh, arenaType }: ArenaStartC2GS): void {
  const { server } = player;
  const { arenaData } = player.data;
  const deeds = deedsOf(player);
  const places = placesOf(server);
  // The start identifies a season, not its id: ids come round again, so an old list could pass for
  // a current one.
  const { start } = currentSeason(server);
  // All points have changed with the season: the last one's opponents may stand far above him.
  if (isRefresh || arenaData.fightUserList.length === 0 || deeds.listedIn !== start) {
    const { refresh_time } = settingsOf(server);
    // The very second at which the wait ends is still too early: with a `refresh_time` of 10 and a
    // refresh at 100, 110 is refused and 111 goes through.
    if (isRefresh && server.now <= arenaData.lastRefreshTime + refresh_time)
      refuse(Refused.TooEarly);
    // The first list is no refresh: the player may have another at once.
    if (isRefresh) arenaData.lastRefreshTime = server.now;
    deeds.listedIn = start;
    // `drawRivals` reads the old `fightUserList` to leave out those who were just shown, so the
    // list must not be emptied before the call.
    arenaData.fightUserList = drawRivals(player).map((one) => rivalRecord(one, places));
  } else {
    // The same opponents stay, with fresh points, places and protection. One whom the server no
    // longer finds keeps his last record, so the list does not shrink.
    arenaData.fightUserList = arenaData.fightUserList.map((rival) => {
      const known = server.findPlayer(rival.username);
      return known ? rivalRecord(known, places) : rival;
    });
  }
  const { fightUserList, lastRefreshTime } = arenaData;
  player.send(ArenaStartGS2C.with({ fightUserList, lastRefreshTime, arenaType }));
}

function getArenaRank(player: Player, { offset, count, arenaType, duan }: GetArenaRankC2GS): void {
  const { server } = player;
  const places = placesOf(server);
  // A `duan` of 0 asks for all tiers. Otherwise `offset` and `total` count within the chosen tier,
  // while the places in the rows still come from the map of the whole arena.
  const ranked = rankingOf(server, eRankType.arena).filter(
    ([, points]) => duan === 0 || VQArenaGroupTbl.getCfgByScore(points)?.group === duan,
  );
  refreshRank(player, places);
  // An offset of 40 with a count of 50 gives the rows from 40 up to 59, as `MOST_ROWS` cuts the 50
  // down to 20.
  const rankList = ranked
    .slice(offset, offset + Math.min(count, MOST_ROWS))
    .map(([one]) => rivalRecord(one, places));
  player.send(GetArenaRankGS2C.with({ offset, total: ranked.length, rankList, arenaType }));
}

function arenaRewardTaken(
  player: Player,
  { rewardType, rewardId, arenaType }: ArenaRewardTakenC2GS,
): void {
  const { arenaData } = player.data;
  const { dayFights, dayTargets, seasonFights, seasonTargets, duanReward, score } = arenaData;
  // The refusals come before any change. `claimed` is the player's own array and no copy, so the
  // push is what records the claim and stops a second one.
  const claim = (claimed: number[], isReached: boolean, reward: ItemPair[] | undefined) => {
    if (!reward) refuse(Refused.BadRequest);
    if (claimed.includes(rewardId)) refuse(Refused.AlreadyClaimed);
    if (!isReached) refuse(Refused.ConditionUnmet);
    claimed.push(rewardId);
    sync(player, "arenaData");
    const invArr = [grant(player, reward)];
    player.send(
      ArenaRewardTakenGS2C.with({ rewardType: ArenaRewardKind.DailyTarget, invArr, arenaType }),
    );
  };
  if (rewardType === ArenaRewardKind.DailyTarget) {
    const row = VQArenaTargetRewardTbl.getCfg(rewardId);
    // For an unknown id the target falls back to 0 and counts as reached, but `claim` looks at the
    // missing reward first and refuses.
    claim(dayTargets, dayFights >= (row?.fight_val ?? 0), row?.reward);
  } else if (rewardType === ArenaRewardKind.WeeklyTarget) {
    const row = VQArenaWeekrewardTbl.getCfg(rewardId);
    // An unknown id fails this comparison too, which is why `row` can be used without a check
    // afterwards.
    if (row?.competition_season !== currentSeason(player.server).id) refuse(Refused.Outdated);
    claim(seasonTargets, seasonFights >= row.fight_val, row.reward);
  } else if (rewardType === ArenaRewardKind.FirstTier) {
    const row = VQArenaGroupTbl.getCfg(rewardId);
    // The present score decides, so a tier he has fallen out of cannot be claimed here.
    claim(duanReward, score >= (row?.duan_exp ?? 0), row?.frist_reward);
  } else {
    // The rankings pay by mail.
    refuse(Refused.ConditionUnmet);
  }
}

function arenaLogMarkRead(player: Player, { arenaType }: ArenaLogMarkReadC2GS): void {
  const { arenaData } = player.data;
  // `settleBout` raises this flag for the defender of each fight.
  arenaData.hasNewLog = false;
  const { logUserList, attacklogUserList } = arenaData;
  renewFaces(player.server, [...logUserList, ...attacklogUserList]);
  player.send(ArenaLogMarkReadGS2C.with({ logUserList, attacklogUserList, arenaType }));
}

function arenaFightLog(player: Player, { fightuuid }: ArenaFightLogC2GS): void {
  const { server } = player;
  // The request names only the fight, but records are kept by kind, so the peak fights are
  // searched first and anything else counts as a common one.
  const isPeak = peakFights(server).some((log) => log.fightuuid === fightuuid);
  const kind = isPeak ? FightRecordType.ArenaPeak : FightRecordType.Arena;
  const text = findFightRecord(server, kind, fightuuid);
  // A record of 45,000 letters travels as 20,000, 20,000 and 5,000. The pieces carry neither a
  // number nor a total, so they have to leave in order. An empty text sends nothing.
  for (let from = 0; from < text.length; from += PIECE) {
    const fightData = text.slice(from, from + PIECE);
    player.send(ArenaFightLogGS2C.with({ fightuuid, fightData }));
  }
}

function arenaDianFengLog(player: Player): void {
  const { server } = player;
  const logUserList = peakFights(server);
  // The two records are the same objects that the reply carries; only the array around them is
  // new.
  for (const { attacker, defender } of logUserList) renewFaces(server, [attacker, defender]);
  player.send(ArenaDianFengLogGS2C.with({ logUserList }));
}

// The older dialogs ask for 1, the newer list for the purchases made so far. Each buys one.
function arenaBuyItem(player: Player, { count }: ArenaBuyItemC2GS): void {
  const { arenaData } = player.data;
  const { buytime_cost, play_cost } = settingsOf(player.server);
  // After three purchases both 1 and 3 pass, while 2 comes from a dialog that has fallen behind.
  if (count !== 1 && count !== arenaData.buyTimes) refuse(Refused.Outdated);
  const price = ticketPrice(buytime_cost, arenaData) ?? refuse(Refused.PurchaseLimit);
  // The purchase comes before the count, so one that is refused does not raise the next price.
  // `charge` raises the same `buyTimes` when a challenge is paid for directly.
  const bought = buy(player, [price], [[play_cost[0][0], 1]]);
  arenaData.buyTimes++;
  sync(player, "arenaData");
  player.send(bought);
}

/**
 * The stored rank is a snapshot, renewed when he looks. It is 0 for whoever has no place.
 */
function refreshRank(player: Player, places: Map<string, number>): void {
  player.data.arenaData.rank = places.get(player.username) ?? 0;
  sync(player, "arenaData");
}
