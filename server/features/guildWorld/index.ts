/*
 * Sets up the parts of the guild's map on a server and answers the command with which a player
 * opens it. Each part registers its own hooks and commands; the handler here gathers their state
 * into one answer. Before it reads anything it brings the map up to date, and it mixes what the
 * whole guild shares with what only this player has.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import type { GameServer } from "../../GameServer";
import { requireGuild } from "../../guilds";
import { wondersOf } from "../guildWonders/state";
import { armies } from "./armies";
import { camps, pitchAll } from "./camps";
import { emotions } from "./emotions";
import { eventClock, populate } from "./events";
import { mates } from "./mates";
import { monsters } from "./monsters";
import { eventsFor, radar, taskOf } from "./radar";
import { nextRallyTimes, rallies, ralliesToday } from "./rallies";
import { reports } from "./reports";
import { attacksOf, chargesOf, explorerOf, worldOf } from "./state";
import { visits } from "./visits";

export { onTarget, type TargetKind } from "./armies";
export { fightTogether } from "./battles";
export { addEvent, isRunning, onPopulate, removeEvent, tellEvent } from "./events";
export { onMonster } from "./monsters";
export { report } from "./reports";
export { pushToGuild } from "./state";

/** The guild's map: what stands there, who marches on it, and what comes of it. */
export function guildWorld(server: GameServer): void {
  armies(server);
  // A member's rallies end before his armies leave the map.
  rallies(server);
  camps(server);
  eventClock(server);
  monsters(server);
  radar(server);
  reports(server);
  visits(server);
  emotions(server);
  mates(server);

  server.onCommand(eCmdType.unionSLGInfo, (player) => {
    const guild = requireGuild(player);
    pitchAll(guild);
    // Has to come before the answer is put together: it removes events whose time is over and lets
    // the populators add new ones.
    populate(guild);
    const world = worldOf(guild);
    const held = explorerOf(player);
    const camp = world.camps[player.username];
    // Called for its effect on the camp, whose counts may be from an earlier day; world.camps is
    // written out below.
    if (camp) ralliesToday(guild, camp);
    const { level, exp, uses } = held.radar;
    const counters = {
      attacks: attacksOf(player, "attacks"),
      activityAttacks: held.pigAttacks,
      summons: held.summons,
      extraRewards: held.extraRewards,
      clerksBeaten: held.clerks,
      radar: [level, exp, ...chargesOf(player), uses] as [number, number, number, number, number],
      lastMoveTime: held.lastMove,
      unlockCloudIds: [world.fog, taskOf(guild)] as [number, number],
      scoreRewardId: held.scoreReward,
    };
    // The texts carry no names and are told apart by their place alone, so their order is part of
    // the protocol with the client.
    return {
      texts: [
        toJson(world.camps),
        toJson(world.armies),
        toJson(eventsFor(player, guild)),
        toJson(held.radarEvents),
        toJson(world.rallies),
        toJson(nextRallyTimes(guild)),
        toJson(wondersOf(guild)),
        toJson(counters),
      ],
    };
  });
}
