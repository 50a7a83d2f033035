import { expect, test } from "vitest";
import { dayStart } from "../client/src/utils/calendar";
import { spokenHour, spokenNumber } from "../client/src/utils/spoken";
import { readSheets } from "./pack";

const sheets = readSheets();

/** Settings have one row. */
function cell(sheet: string, column: string, id?: number): unknown {
  const rows = sheets.get(sheet) ?? [];
  const row = id === undefined ? rows[0] : rows.find((one) => (one.id ?? one.aid) === id);
  return row?.[column];
}

const globals = (id: string): unknown => sheets.get("z7z8")?.find((row) => row.id === id)?.value;

/** "两" counts things. */
const count = (value: unknown): string => (value === 2 ? "两" : spokenNumber(Number(value)));
const minutes = (seconds: unknown): string => count(Number(seconds) / 60);
const hour = (seconds: unknown): string => spokenHour(dayStart(0) + Number(seconds));
const HOUR = 3600;

const [DAILY_LEVELS, SHOP, AUCTION, STONES, STONE_AUCTION, PETS, SLINGSHOT, TREASURES] = [
  4800, 3400, 3402, 3700, 3701, 5100, 5101, 7700,
];
const [CLERKS, LAND] = [4, 7];
const rules = (id: number) => cell("VQDescribe", "text", id);
const [, , , supperEnds] = globals("power_time") as number[];
const [[rest], [wake]] = cell("VQGuildForbiddenLandBossSet", "rest_time") as number[][];
const [opens, screened] = ["open_time", "screen_time"].map((name) =>
  Number(cell("VQNTSetting", name)),
);
const surest = (id: number) => count(cell("VQGachaSpecial", "xb_num", id));

const told: [text: unknown, ...words: string[]][] = [
  [rules(DAILY_LEVELS), `每处一天能进${count(cell("VQDailyLevelSetting", "count"))}回`],
  [rules(SHOP), `一天最多${count(sheets.get("VQShopDailyRefresh")?.length)}回`],
  [
    rules(AUCTION),
    `最后${minutes(cell("VQAuctionCompanySetting", "reset_time"))}分钟`,
    `${count(cell("VQAuctionCompanySetting", "recycle"))}回没人要的`,
  ],
  [
    rules(STONES),
    `各上${count(cell("VQGambleStoneSetting", "dailyadventure"))}块`,
    `切${count(cell("VQGambleStoneSetting", "hitnumber"))}刀`,
    `${minutes(cell("VQGambleStoneSetting", "panning_time"))}分钟内`,
  ],
  [
    rules(STONE_AUCTION),
    `${count(cell("VQGambleAuctionSetting", "dailyadventure"))}块大石头`,
    `最多${count(cell("VQGambleAuctionSetting", "max_auction_number"))}块`,
    `最后${minutes(cell("VQGambleAuctionSetting", "reset_time"))}分钟`,
    `${count(cell("VQGambleAuctionSetting", "stonetime"))}秒替你切`,
  ],
  [rules(PETS), `${surest(1)}次里必有一只珍兽，${surest(2)}次里必有一只奇兽`],
  [rules(SLINGSHOT), `${surest(3)}次里必有珍品`, `${surest(4)}次里必有奇品`],
  [rules(TREASURES), `晚上${hour(opens + screened)}找宝`],
  [cell("Subscribe", "content2", 2), `${hour(supperEnds * HOUR)}收锅`],
  [cell("PowerGet", "desc", 1), `每${count(60 / (globals("power_get") as number[])[0])}分钟`],
  [cell("PowerGet", "desc", 2), `各有${count(globals("power_time_get"))}点`],
  [cell("VQCurrency", "desc2", 4), `最多攒${count(cell("VQRestrictArea", "active_max"))}点`],
  [cell("VQExpdCourse", "desc", 4), `最多攒${count(cell("VQExpdSetting", "dice"))}颗`],
  [
    cell("VQAncientTombSetting", "desc1"),
    `最多攒${count(cell("VQAncientTombSetting", "daily_limit"))}支`,
  ],
  [
    cell("VQGuildForbiddenLandBossSet", "game_describe"),
    `早上${hour(wake * HOUR)}开门，晚上${hour(rest * HOUR)}熄灯`,
    `一人一天${count(cell("VQGuildForbiddenLandBossSet", "attack_time"))}回`,
  ],
  [
    cell("VQGuildWorldchaodu", "des", LAND),
    `早${hour(wake * HOUR)}开门，晚${hour(rest * HOUR)}熄灯`,
  ],
  [
    cell("VQGuildWorldchaodu", "des", CLERKS),
    `一天送${count(cell("VQGuildWorldActivity", "dailyattacktime", CLERKS))}位`,
  ],
];

test("limits, counts and hours in the texts are those by which the game judges", () => {
  const wrong = told.flatMap(([text, ...words]) =>
    words.filter((one) => !String(text).includes(one)).map((one) => `"${one}" is not in: ${text}`),
  );
  expect(wrong).toEqual([]);
});
