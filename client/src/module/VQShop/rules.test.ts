/*
 * Checks that the standing once reached in the arena or on the ladder keeps a shop's goods open,
 * though the season's current standing is low. Each case starts with an empty record, sees
 * third-tier goods locked, then fills in the visits and looks again.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { eShopType } from "../../../message/enums";
import { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { VQArenaShopTbl, VQLadderBattleShopTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { lockOf } from "./rules";

loadTables();

// Third tiers, which have paid their first visit. The season's end has taken him back to the first.
test.each([
  ["arena", eShopType.jinjichang, VQArenaShopTbl, { arenaData: { duanReward: [1, 2, 3] } }],
  ["ladder", eShopType.ladder, VQLadderBattleShopTbl, { tiantiData: { first_taken_arr: [8, 14] } }],
])("the %s's shop sells what he has once climbed to", (_, type, sheet, reached) => {
  const record = new UserDataGS2C();
  const buyer = { record, now: 90 * SECONDS_PER_DAY, dayBegin: 0, guildLevel: 0 };
  // `lockOf` gives only its first reason. The pattern keeps the rows held back by standing and
  // leaves out those waiting for a day or for spending.
  const locked = () =>
    sheet.getAllCfg().filter(({ id }) => /^到.+可买$/.test(lockOf(type, id, buyer) ?? ""));
  expect(locked().some(({ group_limit }) => group_limit === 3)).toBe(true);
  for (const [key, fields] of Object.entries(reached))
    Object.assign(record[key as keyof typeof reached], fields);
  // Higher tiers must stay locked.
  expect(locked().length).toBeGreaterThan(0);
  expect(locked().filter(({ group_limit }) => Number(group_limit) <= 3)).toEqual([]);
});
