import type { ItemPair } from "../client/src/tbl";

export interface Settings {
  /** The same seed and the same requests give the same draws. */
  seed: number;
  /** What lasts in the world draws from it instead, so that nobody can work out what comes next. */
  random?: () => number;
  nowMs: () => number;
  /** Opens the routes under /api/dev, by which anybody may set any player's level and stock. */
  development: boolean;
  /** For tests that count goods or places: the residents make no requests. */
  idleResidents: boolean;
  /** The accounts that may use the operators' pages. In development all may. */
  staffAccounts: readonly string[];
  /** The sign that admits staff under maintenance. Empty: nobody is admitted. */
  maintenanceKey: string;
  /** The servers of the list, from server 1 on. All are played in this one process. */
  realms: readonly ("open" | "maintenance" | "unopened")[];
  /** Off: only accounts that have a role on a server may enter it. */
  registrationOpen: boolean;
  /** A server with this many players online takes no new role. */
  mostOnline: number;
  /** What the platform knows against an account, by user name. */
  standings: Readonly<Record<string, "banned" | "minor" | "unverified">>;
  /**
   * Each serves a role once, in any case of its letters. `gift`: the row of `VQGift` whose things come
   * by mail. `endsAt` is in seconds.
   */
  giftCodes: readonly { code: string; reward?: ItemPair[]; gift?: number; endsAt?: number }[];
}

export const defaultSettings: Settings = {
  seed: 1,
  nowMs: Date.now,
  development: false,
  idleResidents: false,
  staffAccounts: [],
  maintenanceKey: "",
  realms: ["open", "open", "open", "open", "maintenance", "unopened"],
  registrationOpen: true,
  mostOnline: 1000,
  standings: { banned: "banned", minor: "minor", unverified: "unverified" },
  giftCodes: [
    {
      code: "TANBAO888",
      reward: [
        ["GOLD", 188],
        ["MONEY", 8888],
      ],
    },
    {
      code: "XIAOHUANG",
      reward: [
        [7613, 1],
        [7522, 1],
      ],
    },
    // Told on the notice board, in the dog's diary (two) and in the letter with which a guild takes somebody in.
    { code: "KAIZHANG", gift: 3510 },
    { code: "GUSAN", gift: 3511 },
    { code: "WANGWANG", gift: 3512 },
    { code: "QING", gift: 3513 },
  ],
};
