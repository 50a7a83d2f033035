/** Everybody on the terrace has a place of his own. Whoever beats one further up takes it. */
import { JJCDataUpdateGS2C, JJCUserBriefData } from "../../../client/message/game/JJCMsg";
import { VQArenaCrossTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { broadcast } from "../chat/lines";

/** The strongest residents stand side by side, the others further and further apart. */
const TOP = 50;
const LAST_RESIDENT = 4800;
const SPREADING = 2.2;
/** Somebody has taken the first place. */
const TOP_NOTICE = 3001;

export const terraceOf = playerState("arenaCross", () => ({
  /** Whom he may challenge, by user name. */
  rivals: [] as string[],
  /** Whose challenge is paid for and not over yet. */
  paidFor: "",
  /** Attacks by residents since he was last here. */
  visits: 0,
}));

export function settingsOf(): VQArenaCrossTbl {
  return VQArenaCrossTbl.getCfg() ?? refuse(Refused.NotOpen);
}

/** Whoever has a place, the first of them first. A deleted role keeps his until somebody wins it. */
export function placedIn(server: GameServer): Player[] {
  return [...server.roles, ...server.residents]
    .filter(({ seen }) => seen.jjcData.rank > 0)
    .sort((a, b) => a.seen.jjcData.rank - b.seen.jjcData.rank);
}

/** A newcomer stands behind all others. */
export function enterTerrace(player: Player): void {
  const { jjcData } = player.data;
  if (jjcData.rank > 0) return;
  const last = placedIn(player.server).at(-1)?.data.jjcData.rank ?? 0;
  const { init_rank, ticket_max } = settingsOf();
  jjcData.rank = jjcData.best_rank = Math.max(last + 1, init_rank);
  Object.assign(jjcData, { left_count: ticket_max, recover_stamp: player.server.now });
}

/** `at` counts the residents from the strongest. */
export function placeResident({ data }: Player, at: number, count: number): void {
  const behind = Math.max(at - TOP + 1, 0);
  const share = behind / Math.max(count - TOP, 1);
  const gap = Math.round(share ** SPREADING * (LAST_RESIDENT - count));
  data.jjcData.rank = data.jjcData.best_rank = at + 1 + gap;
}

/** The winner takes the better of the two places. */
export function settlePlaces(winner: Player, loser: Player): void {
  if (winner.data.jjcData.rank < loser.data.jjcData.rank) return;
  tradePlaces(winner, loser);
  tellOfTop(winner);
}

/** `winner` stood behind the other. */
export function tradePlaces({ data: winner }: Player, { data: loser }: Player): void {
  const [up, down] = [winner.jjcData, loser.jjcData];
  [up.rank, down.rank] = [down.rank, up.rank];
  up.best_rank = Math.min(up.best_rank, up.rank);
}

/** The whole town hears of whoever has just come to the first place. */
export function tellOfTop({ server, data }: Player): void {
  if (data.jjcData.rank === 1) broadcast(server, TOP_NOTICE, data.nickname);
}

export function briefOf(player: Player): JJCUserBriefData {
  const brief = new JJCUserBriefData();
  brief.rank = player.seen.jjcData.rank;
  brief.userinfo.copydata(player.seen);
  brief.userinfo.fName = guildOf(player)?.data.name ?? "";
  return brief;
}

export function sendTerrace(player: Player): void {
  player.send(new JJCDataUpdateGS2C().copydata(player.data.jjcData));
}
