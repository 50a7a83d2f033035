/*
 * Sets up the terrace on a server: the residents' first places, the daily and weekly rewards, and
 * the answers to what players ask for. The place itself is jjcData.rank, which the duels trade.
 * When a term ends, endTerm copies it into a field of that term, and claims are paid by this copy,
 * whatever is won or lost afterwards. Buying and sweeping need the terrace to be open at that
 * hour, while looking at it or at the ranking does not.
 */
import {
  CrossArenaRewardKind,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import {
  GetJJCRankC2GS,
  GetJJCRankGS2C,
  JJCBuyCountC2GS,
  JJCQuickC2GS,
  JJCQuickGS2C,
  JJCRewardTakenC2GS,
  JJCRewardTakenGS2C,
  JJCStartC2GS,
} from "../../../client/message/game/JJCMsg";
import { ticketsAt, whyNoTicket } from "../../../client/src/module/VQArenaCross/rules";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import { VQArenaCrossRankTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { count, grant, pay, requireFunction, times } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { sendMail } from "../mails";
import { charge, requireTerrace, tellLog, terraceDuels } from "./duels";
import {
  briefOf,
  enterTerrace,
  placedIn,
  placeResident,
  sendTerrace,
  settingsOf,
  terraceOf,
} from "./places";
import { tellRivals } from "./rivals";

const MONDAY = 1;
const MOST_ROWS = 100;
const MOST_SWEEPS = 10;

/**
 * The names of the jjcData fields for each kind of term, so that claiming and endTerm share one
 * path for both.
 */
const TERMS = {
  [CrossArenaRewardKind.Daily]: {
    rank: "day_reward_rank",
    isTaken: "day_reward_taken",
    mail: 3004,
  },
  [CrossArenaRewardKind.Weekly]: {
    rank: "week_reward_rank",
    isTaken: "week_reward_taken",
    mail: 3005,
  },
} as const;

/** The cross-server arena: whoever wins takes the other's place. */
export function arenaCross(server: GameServer): void {
  terraceDuels(server);
  server.onResident("arenaCross", (resident) => {
    const { length } = server.residents;
    // The index is turned round because placeResident counts from the strongest. Of 100 residents
    // the last in the list gets 0 and so place 1, the first gets 99 and so place 4800.
    placeResident(resident, length - 1 - server.residents.indexOf(resident), length);
  });
  server.schedule.weekly("arenaCrossWeek", MONDAY, resetTime(), () =>
    endTerm(server, CrossArenaRewardKind.Weekly),
  );
  server.schedule.daily("arenaCrossDay", resetTime(), () => {
    // Cleared before endTerm, which sends every player his terrace data afterwards.
    for (const { data } of server.players) data.jjcData.day_buy_count = 0;
    endTerm(server, CrossArenaRewardKind.Daily);
  });

  server.onNewDay((player) => {
    // An empty list is left alone: it is drawn when the player next opens the terrace.
    if (terraceOf(player).rivals.length > 0) tellRivals(player, true);
  });

  server.onRecord(JJCStartC2GS, (player, { isRefresh }) => {
    requireFunction(player, FunctionOpenType.EliteArena, server.now);
    // Must come before the rivals are drawn. Without a place he would not be found among the
    // placed, and would be offered the leaders as opponents.
    enterTerrace(player);
    if (isRefresh) player.send(pay(player, settingsOf().refresh_cost));
    sendTerrace(player);
    tellLog(player);
    tellRivals(player, isRefresh);
  });

  server.onRecord(JJCBuyCountC2GS, (player) => {
    requireTerrace(player);
    const { jjcData } = player.data;
    const { left_count, recover_stamp } = ticketsAt(jjcData, server.now);
    refuseIf(whyNoTicket(jjcData, server.now));
    player.send(pay(player, settingsOf().buy_cost));
    // The count and its stamp come from the same ticketsAt and are stored together, since the one
    // is only right with the other.
    Object.assign(jjcData, { left_count: left_count + 1, recover_stamp });
    jjcData.day_buy_count++;
    sendTerrace(player);
  });

  server.onRecord(JJCQuickC2GS, (player, { count: sweeps }) => {
    requireTerrace(player);
    // Free challenges are used up first: ten sweeps with three left cost tickets for seven. A
    // refusal here comes before anything is granted. Sweeps count as fights, but never as wins,
    // and move no place.
    charge(player, wholeNumber(sweeps, 1, MOST_SWEEPS));
    const invArr = [grant(player, times(settingsOf().reward, sweeps))];
    count(player, ServerCounter.ArenaFights, sweeps);
    player.send(JJCQuickGS2C.with({ count: sweeps, invArr }));
  });

  server.onRecord(JJCRewardTakenC2GS, (player, { reward_type }) => {
    const { jjcData } = player.data;
    const term = TERMS[reward_type as CrossArenaRewardKind] ?? refuse(Refused.BadRequest);
    if (jjcData[term.isTaken]) refuse(Refused.AlreadyClaimed);
    // Paid by the place at the last end of the term, not the present one. A place of 0 has no
    // reward and is refused.
    const reward = rewardOf(reward_type, jjcData[term.rank]) ?? refuse(Refused.ConditionUnmet);
    jjcData[term.isTaken] = true;
    player.send(JJCRewardTakenGS2C.with({ reward_type, invArr: [grant(player, reward)] }));
  });

  server.onRecord(GetJJCRankC2GS, (player) => {
    requireFunction(player, FunctionOpenType.EliteArena, server.now);
    const top_user_list = placedIn(server).slice(0, MOST_ROWS).map(briefOf);
    player.send(GetJJCRankGS2C.with({ my_rank: player.data.jjcData.rank, top_user_list }));
  });
}

/** The place that he holds now can be claimed for until the next term ends; what he forgets is mailed. */
function endTerm(server: GameServer, kind: CrossArenaRewardKind): void {
  const { rank, isTaken, mail } = TERMS[kind];
  for (const player of server.players) {
    const { jjcData } = player.data;
    // The order matters: the mail needs the old place, which is overwritten below. Someone who was
    // 40th at the last end and is 12th now is mailed the unclaimed reward for 40, and can then
    // claim for 12.
    const forgotten = jjcData[isTaken] ? undefined : rewardOf(kind, jjcData[rank]);
    if (forgotten)
      sendMail(player, mail, { values: [jjcData[rank]], reward: forgotten, isPaid: false });
    jjcData[rank] = jjcData.rank;
    jjcData[isTaken] = false;
    sendTerrace(player);
  }
}

function rewardOf(kind: CrossArenaRewardKind, place: number) {
  // Undefined stands for no reward, be it for want of a place or of a band that covers it; the
  // claim is then refused and endTerm mails nothing.
  return place > 0 ? bandOf(VQArenaCrossRankTbl.getCfgListByType(kind), place)?.reward : undefined;
}
