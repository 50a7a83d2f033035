/** In a guild of their own the residents make room for whoever of the real players gives the most. */
import { eCmdType } from "../../../client/message/commands";
import { eUnionJob } from "../../../client/message/enums";
import { VQGuildOrderTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf, positionOf } from "../../guilds";
import { resetTime } from "../../resetTime";
import { remarkInGuild } from "../chat/smallTalk";
import { donationsOf } from "./stock";

const { VPresident, elder, member } = eUnionJob;
/** So long before the week ends, while all that it has brought still counts. */
const LAST_CALL = 600;

/** One step a week, up to a deputy, who chooses the guild's hours. */
export function promotions(server: GameServer): void {
  server.schedule.weekly("guildPromotions", 1, resetTime() - LAST_CALL, () => {
    for (const guild of new Set(server.players.flatMap((player) => guildOf(player) ?? [])))
      promote(guild);
  });
}

function promote(guild: Guild): void {
  const { server, data, members } = guild;
  const leader = server.findPlayer(data.leader);
  const [best] = members
    .filter((one) => !one.isResident && positionOf(one) > VPresident && donationsOf(one).week > 0)
    .toSorted((a, b) => donationsOf(b).week - donationsOf(a).week);
  if (!leader?.isResident || !best) return;
  const place = positionOf(best) === member ? elder : VPresident;
  const appoint = (position: eUnionJob, username: string) =>
    server.act(leader, eCmdType.unionPosition, [position], [username]);
  if (isFull(guild, place)) {
    const resident = members.findLast((one) => one.isResident && positionOf(one) === place);
    const isElder = place === VPresident && !isFull(guild, elder);
    if (resident) appoint(isElder ? elder : member, resident.username);
  }
  if (appoint(place, best.username) === undefined) remarkInGuild(guild, "honoured", [leader], best);
}

function isFull({ members }: Guild, position: eUnionJob): boolean {
  const holders = members.filter((one) => positionOf(one) === position);
  return holders.length >= (VQGuildOrderTbl.getCfg(position)?.count ?? 0);
}
