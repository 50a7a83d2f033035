/*
 * Holds phrases in the game's texts against the numbers they tell. `told` pairs a text cell with
 * phrases built from other cells, and the test seeks them in the text as exact substrings. The
 * helpers at the top fetch a cell and turn it into spoken Chinese, so a changed setting yields
 * another phrase and the old text fails. The cells are read while the module loads: a destructured
 * list that is not there throws before the test can start.
 */
import { expect, test } from "vitest";
import { dayStart } from "../client/src/utils/calendar";
import { spokenHour, spokenNumber } from "../client/src/utils/spoken";
import { readSheets } from "./pack";

const sheets = readSheets();

/** Settings have one row. */
function cell(sheet: string, column: string, id?: number): unknown {
  // A sheet or row that is not found gives undefined instead of an error. Where a row has no `id`,
  // its `aid` is compared.
  const rows = sheets.get(sheet) ?? [];
  const row = id === undefined ? rows[0] : rows.find((one) => (one.id ?? one.aid) === id);
  return row?.[column];
}

/**
 * The value's shape differs from one id to the next, a list for "power_time" and a single number
 * for "power_time_get", so callers cast it.
 */
const globals = (id: string): unknown => sheets.get("z7z8")?.find((row) => row.id === id)?.value;

/** "两" counts things. */
const count = (value: unknown): string => (value === 2 ? "两" : spokenNumber(Number(value)));
/**
 * 120 seconds become 2 and so "两".
 */
const minutes = (seconds: unknown): string => count(Number(seconds) / 60);
/**
 * Takes seconds since the start of the day; callers that hold hours multiply by `HOUR` first.
 */
const hour = (seconds: unknown): string => spokenHour(dayStart(0) + Number(seconds));
const HOUR = 3600;

/**
 * Row ids in `VQDescribe`, matched to the names by position: a new one must go to the same place
 * in both lists.
 */
const [DAILY_LEVELS, SHOP, AUCTION, STONES, STONE_AUCTION, PETS, SLINGSHOT, TREASURES] = [
  4800, 3400, 3402, 3700, 3701, 5100, 5101, 7700,
];
const [BOUNTIES, WHEEL] = [2600, 5103];
const [CLERKS, LAND] = [4, 7];
const rules = (id: number) => cell("VQDescribe", "text", id);
/**
 * The fourth entry is an hour, not seconds.
 */
const [, , , supperEnds] = globals("power_time") as number[];
/**
 * The first pair begins with the closing hour and the second with the opening hour, which is why
 * `rest` comes before `wake`.
 */
const [[rest], [wake]] = cell("VQGuildForbiddenLandBossSet", "rest_time") as number[][];
/**
 * Both are seconds and are added up to get the hour at which the search begins.
 */
const [opens, screened] = ["open_time", "screen_time"].map((name) =>
  Number(cell("VQNTSetting", name)),
);
const surest = (id: number) => count(cell("VQGachaSpecial", "xb_num", id));
const item = (id: number) => cell("VQItem", "desc", id);
/** Of the first thing that an item is changed into, a draw pays or a day brings. */
const amount = (pairs: unknown): string => count((pairs as [unknown, number][])[0].at(-1));
/**
 * With an effect of [[201, 5]] this says five: the last number of the first entry.
 */
const changed = (id: number) => amount(cell("VQItem", "effect", id));
const festival = (id: number) => cell("VQActivity1", "desc", id);
const entry = (id: number, column: string) => count(cell("VQActivity2", column, id));
/**
 * The first phrase about the tower takes one from `min_num`, since it names the last draw that
 * cannot reach the top: 10 there would be told as nine.
 */
const towerTop = (column: string) => sheets.get("VQActivitylottery")?.[0]?.[column];
/**
 * The second entry of `openall` is the pair wanted: how many boxes must be saved up, then how many
 * open at once.
 */
const [, [boxes, atOnce]] = cell("VQOpenBox", "openall", 301) as number[][];

/**
 * The phrases keep some words around the number, so that the same numeral elsewhere in the text
 * does not satisfy them.
 */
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
  [rules(BOUNTIES), `再发${amount(cell("VQMonsterRewardLv", "daily_reward", 1))}枚`],
  [rules(PETS), `落下${count((cell("VQGachaGeneral", "drawpoint", 1) as number[])[0])}枚灵契印`],
  [
    rules(WHEEL),
    `转满${count(cell("VQTurntableTime", "need", 1))}回送${count(cell("VQTurntableTime", "time", 1))}回`,
  ],
  [cell("VQOpenBoxSetting", "desc"), `攒到${count(boxes)}只，一次开${count(atOnce)}只`],
  [item(104), `恢复${changed(104)}点体力`],
  [item(105), `恢复${changed(105)}点体力`],
  [item(403), `${changed(403)}块强化石`],
  [item(421), `攒够${changed(421)}片`],
  [item(502), `${changed(502)}份兽粮`],
  [item(616), `${changed(616)}片橙鼎残片`],
  [festival(3601), `${entry(3601102, "discost")}元一篮`],
  [festival(3606), `${entry(3606001, "value")}格`, `一共${entry(3606001, "value2")}桌`],
  [festival(3669), `${entry(3669001, "value")}张牌`, `一共${entry(3669001, "value2")}桌`],
  [
    festival(3608),
    `头${count(Number(towerTop("min_num")) - 1)}声到不了塔尖`,
    `${count(towerTop("max_num"))}声里必到一回`,
  ],
  [festival(3616), `添一朵记${entry(3616101, "score")}分`],
  [festival(3639), `买够${entry(3639101, "value")}元`],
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
  // Misses are gathered before the comparison, so one run names them all. A missing text becomes
  // "undefined", in which no phrase is found.
  const wrong = told.flatMap(([text, ...words]) =>
    words.filter((one) => !String(text).includes(one)).map((one) => `"${one}" is not in: ${text}`),
  );
  expect(wrong).toEqual([]);
});
