import type { PlayerSetup } from "../message/devService";

/**
 * He may open all of `openings.ts`: the guilds' competition begins in a town's third week, at this
 * title, and the tomb takes a torch.
 */
export const SEASONED_GUEST = {
  sample: "seasoned",
  inGuild: true,
  serverDay: 22,
  cLv: 12,
  stock: { 210: 1 },
} satisfies Omit<PlayerSetup, "account">;
