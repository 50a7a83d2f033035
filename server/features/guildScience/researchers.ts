/** The residents' part in the science of their guilds: they give, and lead it where one of them is the leader. */
import { eCmdType } from "../../../client/message/commands";
import { GuildDonateType } from "../../../client/message/enums";
import { donatedTo, isOpen } from "../../../client/src/module/VQGuildTechnology/rules";
import { VQGuildScienceTbl, VQGuildSettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf } from "../../guilds";
import { grant } from "../../players";
import { onceADay } from "../guild/duties";
import { stockOf } from "../guild/treasury";
import { donationCounts, researchOf } from "./research";

const EVERY = 900;

export function researchers(server: GameServer): void {
  server.schedule.every("guildScienceLeaders", EVERY, () => {
    // Guilds are reached through their online members. The set makes sure that a guild with
    // several of them is led once a round.
    const guilds = new Set(server.online.flatMap((player) => guildOf(player) ?? []));
    guilds.forEach(lead);
  });
  // A member whose normal count is above 0 has given today and is passed over.
  onceADay(
    server,
    "guildScienceGivers",
    (member) => donationCounts(member)[0] === 0,
    (member) => {
      // The price is granted first, so that the donation can pay it. The donation then runs as an
      // ordinary command, with the same checks and gains as a player's.
      grant(member, VQGuildSettingTbl.normalDonateCost ?? []);
      server.act(member, eCmdType.unionScienceDonate, [GuildDonateType.Normal]);
    },
  );
}

/**
 * Acts only for a resident leader, and through his commands, so the right and the conditions are
 * checked as for anyone. A round unlocks at most one science.
 */
function lead(guild: Guild): void {
  const { server, data } = guild;
  const leader = server.findPlayer(data.leader);
  if (!leader?.isResident) return;
  const { unlocked, donating } = researchOf(guild);
  const open = VQGuildScienceTbl.getAllCfg().filter(({ id }) => isOpen(id, data.level, unlocked));
  // Takes the first open science that has both its donations and its price in the fund; a full one
  // that is too dear does not hold up a later one.
  const ready = open.find(
    ({ id, unlock_exp, unlock_cost }) =>
      donatedTo(id, donating) >= unlock_exp && stockOf(guild).fund >= unlock_cost[0][1],
  );
  if (ready) server.act(leader, eCmdType.unionScienceActive, [ready.id]);
  const next = open.find(({ id, unlock_exp }) => donatedTo(id, donating) < unlock_exp);
  // A standing recommendation is left alone, even if it is for another science than `next`.
  if (next && !donating.some(({ recommend }) => recommend))
    server.act(leader, eCmdType.unionScienceRecommend, [next.id]);
}
