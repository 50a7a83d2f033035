/** What no player has to look at: the residents' own guilds grow, and now and then somebody changes his. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionJob } from "../../../client/message/enums";
import { membersAt } from "../../../client/src/module/VQGuild/rules";
import { VQGuildChekinTbl, VQGuildSettingTbl } from "../../../client/src/tbl";
import { timeOfDay } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf, leaveGuild, positionOf } from "../../guilds";
import type { Player } from "../../Player";
import { gainGuildExp } from "./treasury";

const EVENING = timeOfDay(21);
const MOVES_A_DAY = 2;
/** Whoever leaves fewer behind stays: they could not fight for their guild any more. */
const CREW = 10;
/** Of a guild's places; the rest is for real players. */
const MOST_OF_THEM = 0.6;

export function elsewhere(server: GameServer): void {
  server.schedule.daily("guildsElsewhere", EVENING, () => {
    if (server.settings.idleResidents) return;
    // Each signs in and gives once, as the residents of a player's guild do.
    const exp = (VQGuildChekinTbl.getCfg(1)?.exp ?? 0) + (VQGuildSettingTbl.donateExp ?? 0);
    for (const guild of allGuilds(server))
      if (guild.members.every(({ isResident }) => isResident))
        gainGuildExp(guild, guild.members.length * exp);
    const restless = server.chance.shuffle(server.residents.filter(mayMove));
    restless.slice(0, MOVES_A_DAY).forEach(move);
  });
}

function mayMove(resident: Player): boolean {
  const guild = guildOf(resident);
  return !guild || (positionOf(resident) === eUnionJob.member && guild.members.length > CREW);
}

/** To where his equals are. A player's guild is found by its own road. */
function move(resident: Player): void {
  const { server, seen } = resident;
  const distanceTo = ({ members }: Guild) =>
    Math.abs(
      members.reduce((sum, one) => sum + one.seen.shipGrade, 0) / members.length - seen.shipGrade,
    );
  const [next] = allGuilds(server)
    .filter(
      ({ data, members }) =>
        server.findPlayer(data.leader)?.isResident &&
        seen.combatPower >= data.combatLimit &&
        members.length < membersAt(data.level) * MOST_OF_THEM,
    )
    .toSorted((a, b) => distanceTo(a) - distanceTo(b));
  if (!next || next === guildOf(resident)) return;
  leaveGuild(resident);
  server.act(resident, eCmdType.unionJoin, [], [toJson([next.id])]);
}
