/** What a guild has built, and what each member does for it. */
import type { eUnionWonderType } from "../../../client/message/enums";
import { unionWonderBuildBase } from "../../../client/message/vq/unionWorks";
import type { unionWonderData } from "../../../client/message/vq/unionWorld";
import { scoreFor } from "../../../client/src/module/VQGuildWonder/rules/wonders";
import { wonderKinds } from "../../../client/src/module/VQGuildWonder/rules/places";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { playerState, stateOf } from "../../state";

/** By `eUnionWonderType`. */
export const wondersOf = stateOf("guildWonders", (guild: Guild): Record<string, unionWonderData> =>
  Object.fromEntries(wonderKinds.map((kind) => [kind, builtBefore(guild, kind)])),
);

export const builderOf = playerState("guildWonderBuilder", () => ({
  /** Where his cart stands; 0 is at home. */
  type: 0,
  startTime: 0,
  curCar: 0,
  /** Up to then his work stands in the wonder's score. */
  workedUntil: 0,
  /** The end of each rent, by cart. */
  rents: {} as Record<string, number>,
  /** Of today. */
  built: 0,
  donations: 0,
  /** To the mirage. */
  lampGifts: 0,
  /** All that he has ever given, and when he last did. */
  donated: 0,
  donatedAt: 0,
  /** When each skill can be used again. */
  cooldowns: {} as Record<string, number>,
}));

/** What he has given today: to wonders, and to the mirage. */
export function donationCounts(player: Player): [wonder: number, mirage: number] {
  const { donations, lampGifts } = builderOf(player);
  return [donations, lampGifts];
}

export function entryOf(player: Player): unionWonderBuildBase {
  const { type, startTime, curCar } = builderOf(player);
  const { username } = player;
  return Object.assign(new unionWonderBuildBase(), { username, type, startTime, curCar });
}

/** The residents' guilds have been at it for as long as they stand, the first wonder ahead. */
function builtBefore({ data, server }: Guild, kind: eUnionWonderType): unionWonderData {
  const isOld = server.findPlayer(data.leader)?.isResident;
  const level = isOld ? Math.max(data.level + 1 - kind, 0) : 0;
  return { level, score: scoreFor(kind, level) };
}
