/*
 * Connects the ladder to the server's events and answers the requests that buy a match, show the
 * ranking and claim rewards. The seasons are given the function that `ladderResidents` returns, so
 * that they can let the residents fight up to the present before anything is settled. Everything
 * here reads or changes the player's `tiantiData`, and a claim is marked there before its goods
 * are granted. Requests that go through `onOpen` reach their handler only once the ladder is
 * unlocked for the player.
 */
import type { Player } from "../../Player";
import { eRankType, FunctionOpenType } from "../../../client/message/enums";
import {
  BuyTianTiCountC2GS,
  BuyTianTiCountGS2C,
  GetTianTiOpenStateGS2C,
  GetTianTiRankC2GS,
  GetTianTiRankGS2C,
  TakeTianTiRewardC2GS,
  TakeTianTiWeekRankC2GS,
  TianTiRankUserData,
} from "../../../client/message/game/TianTiMsg";
import { matchPrice } from "../../../client/src/module/VQLadderBattle/rules";
import { recoverMatches } from "../../../client/src/module/VQLadderBattle/rules/matches";
import { VQLadderBattleTbl, VQLadderBattleWeeklyTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { grant, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { catchUpResidents } from "../../residents/hours";
import { isDueling } from "../fights";
import { onRanking, rankingOf } from "../rankings";
import { ladderMatches } from "./matches";
import { ladderResidents } from "./residents";
import { ladderSeasons, tellSeason } from "./season";
import { ladderPoints, matchOf, tellLadder } from "./standing";

/** A place travels in one byte. */
const MOST_ROWS = 100;

/** The ladder: matches by points and power, in seasons of two weeks. */
export function ladder(server: GameServer): void {
  onRanking(server, eRankType.ladder, ladderPoints);
  ladderMatches(server);
  ladderSeasons(server, ladderResidents(server));

  server.onNewDay((player) => {
    player.data.tiantiData.day_buy_count = 0;
    tellLadder(player);
  });

  server.onWake((player) => {
    const { tiantiData } = player.data;
    const match = matchOf(player);
    // A match that has come to no blow comes back.
    if (!isDueling(player)) {
      // The charge is given back: a count that fell from 3 to 2 on joining is 3 again. Clearing
      // `isPaid` keeps the next wake from giving it back twice; the rival stays, so the same match
      // can be joined again.
      if (match.isPaid) tiantiData.free_count++;
      match.isPaid = false;
    }
    recoverMatches(tiantiData, server.now);
  });

  server.onEnter((player) => {
    // Only writes `season_end` into the record, so it has to come before the record is sent.
    tellSeason(player);
    player.send(GetTianTiOpenStateGS2C.with({ tianti: player.data.tiantiData, isOpen: true }));
  });

  // The check runs at each request, not once at registration.
  const onOpen: typeof server.onRecord = (kind, handler) =>
    server.onRecord(kind, (player, record) => {
      requireFunction(player, FunctionOpenType.Ladder, server.now);
      handler(player, record);
    });

  onOpen(BuyTianTiCountC2GS, buyTianTiCount);
  onOpen(GetTianTiRankC2GS, getTianTiRank);
  onOpen(TakeTianTiWeekRankC2GS, takeTianTiWeekRank);
  onOpen(TakeTianTiRewardC2GS, takeTianTiReward);
}

function buyTianTiCount(player: Player): void {
  const { tiantiData: tianti } = player.data;
  // The price is taken before the counters change, and a player who may buy no more is refused
  // before he pays.
  const price = matchPrice(tianti) ?? refuse(Refused.PurchaseLimit);
  const spent = pay(player, [["GOLD", price]]);
  recoverMatches(tianti, player.server.now);
  tianti.free_count++;
  tianti.day_buy_count++;
  player.send(BuyTianTiCountGS2C.with({ tianti, invArr: [spent] }));
}

function getTianTiRank(player: Player): void {
  catchUpResidents(player.server);
  const ranked = rankingOf(player.server, eRankType.ladder);
  const top_user_list = ranked.slice(0, MOST_ROWS).map(([{ seen }], at) => {
    const { duan_exp, win_count, total_count } = seen.tiantiData;
    const row = new TianTiRankUserData().copydata(seen);
    return Object.assign(row, { rank: at + 1, duan_exp, win_count, total_count });
  });
  // Searched in the whole list, not in the rows sent, so somebody in place 150 still learns it.
  // Whoever is not ranked gets 0, from -1 + 1.
  const my_rank = ranked.findIndex(([one]) => one === player) + 1;
  player.send(GetTianTiRankGS2C.with({ my_rank, top_user_list }));
}

function takeTianTiWeekRank(
  player: Player,
  { tainti_weekly_id: id }: TakeTianTiWeekRankC2GS,
): void {
  const { tiantiData } = player.data;
  const row = VQLadderBattleWeeklyTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  if (tiantiData.week_taken_arr.includes(id)) refuse(Refused.AlreadyClaimed);
  // `week_count` grows with each settled fight, won or lost.
  if (tiantiData.week_count < row.fight_val) refuse(Refused.ConditionUnmet);
  tiantiData.week_taken_arr.push(id);
  tellLadder(player);
  player.send(grant(player, row.reward));
}

function takeTianTiReward(player: Player, { tainti_id: id }: TakeTianTiRewardC2GS): void {
  const { tiantiData } = player.data;
  const row = VQLadderBattleTbl.getCfg(id);
  if (!row?.first_reward) refuse(Refused.BadRequest);
  if (tiantiData.first_taken_arr.includes(id)) refuse(Refused.AlreadyClaimed);
  // The best points count, not the present ones: a step once reached can still be claimed after a
  // defeat.
  if (tiantiData.best_exp < row.duan_exp) refuse(Refused.ConditionUnmet);
  tiantiData.first_taken_arr.push(id);
  tellLadder(player);
  player.send(grant(player, row.first_reward));
}
