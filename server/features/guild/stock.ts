/** What a guild and its members hold. Only `treasury.ts` writes it. */
import type { Guild } from "../../guilds";
import { playerState, stateOf } from "../../state";

export const stockOf = stateOf("guildTreasury", (_: Guild) => ({
  exp: 0,
  /** Gained today, of the `maxExp` of its level. */
  dayExp: 0,
  dayExpTime: 0,
  fund: 0,
  giftChips: 0,
}));

export const donationsOf = playerState("guildDonations", () => ({ today: 0, week: 0 }));
