import { expect, test } from "vitest";
import { cellTest, readColumnTypes } from "./cellTypes";
import { type NamedRow, readSheets } from "./pack";

/** Columns of this name take goods away. */
const TAKES =
  /cost|consum|price|pay|need|ticket|material|buy|up_?item|upItme|giftneeds|blood|awake_item/i;
/** What is only looked at is neither given nor taken. */
const SHOWS = /show|preview|display/i;
/** Prices that are named otherwise, or by their item alone. */
const PRICES = [
  "VQAntique.fragId",
  "VQArtifact.fragId",
  "VQFate.item",
  "VQFriendshipLedger.item",
  "VQLingbao.fragId",
  "VQPartnerInteractFurniture.item_id",
  "VQPartnerOrnament.item_id",
  "VQRoleTalentActivation.item",
];
/** The marks of what a piece or a new star teaches, which the server counts. */
const LEARNED = ["245", "2540", "2545"];
const OWN_FRAGMENT = "0";
/** Prices that no column names: a horn, locks of marks, the beast's levels, looks, a change of talents. */
const SPENT_OTHERWISE = ["111", "410", "506", "2560", "2811"];
/** The mark of a job: no job asks for it, and nobody gives it. */
const UNUSED = ["108"];
/** The guild's badge, and two vouchers that only the operator's mails bring. */
const NOT_GIVEN = [...UNUSED, "905", "2621", "2624"];
const MATERIAL = 1;

/** By panel, the sheets that pay there, and the items that the server gives there without a sheet. */
const PAYS: Record<string, RegExp | undefined> = {
  1211: /^VQExplore(Room|BossList|ChapterBox|AFKRoom|EventSpecial)|^VQIdleExp|^VQMainLevel/,
  1212: /^VQActiveTask/,
  1213: /^VQPlayerLevel\./,
  1214: /^VQEquipment\.decomposition/,
  1216: /^VQMythicalAnimals/,
  1217: /^VQPartner(Interact|Turntable)/,
  1218: /^VQFriendship/,
  1219: /^item 2540/,
  1220: /^item 2545/,
  1222: /^VQHorcrux2|^item 52/,
  // The looks, where each tells how it is had; below the titles, and the heads with their frames.
  1223: /^item 7[0-3]/,
  1226: /^VQMonsterReward/,
  1227: /^VQBossWanted/,
  1228: /^VQExplore[Ss]ide/,
  1229: /^VQRestrict/,
  1230: /^VQArena(?!Cross)/,
  1231: /^VQWorldBoss/,
  1232: /^VQGuild|^VQMirage|^VQQin|^item 260[5-8]/,
  1233: /^VQRelationshipFriendDog/,
  1234: /^VQShop(Daily|Cycle|baoku|heishi)\./,
  1236: /^VQActivity/,
  // Who helps there is thanked with flags.
  1238: /^VQTeamTreasure|^VQTreasure(Main|Box|MonsterReward|Occasional)|^item 219/,
  1239: /^VQLadderBattle/,
  1240: /^VQKungfu/,
  1242: /^VQPetTower/,
  1243: /^VQRogue/,
  1244: /^VQAncientTomb/,
  1245: /^VQTravel/,
  1246: /^VQExpd/,
  // The equipment's fragments are chosen from a box.
  1248: /^VQDailyLevel|^item 42[123]/,
  1249: /^VQSeason/,
  1250: /^VQBattlePass/,
  1251: /^VQGacha|^VQPetshop|^item 235/,
  1253: /^VQActivitymine(?!car)/,
  1255: /^VQBoom|^item 34[1-4]/,
  1257: /^VQDifeng/,
  1258: /^VQGuild(World|Radar|Chapter)/,
  1263: /^VQCave|^item 25[89]/,
  1265: /^VQGuildBoss/,
  1275: /^VQMain(Tower|Level)/,
  1276: /^VQTreasureCompetition|^item 31[1-4]/,
  1300: /^VQWeekTask/,
  1312: /^VQDailyCheckin/,
  1316: /^item 6[1-8]/,
  1318: /^VQExplorationTask|^VQEtask/,
  1320: /^VQAntiqueSacrifice|^item 2545/,
  1323: /^item 7[7-9]/,
  1324: /^item 7[56]/,
  1326: /^VQIdle/,
  // General fragments make the five great antiques.
  1329: /^VQArtifactSuit|^item 4[16]0/,
  1331: /^VQGacha|^VQGeneral|^VQSpecial|^item 2540/,
  1332: /^VQTomb/,
  1334: /^VQShopheishi/,
  1338: /^VQHuoshop/,
  1339: /^VQArenaCross/,
  1345: /^VQ(Guild|Arena|ArenaCross|Kungfu|LadderBattle|Horcrux2)[Ss]hop|^VQRogueStore/,
  1346: /^item 233|^VQShopArtifact/,
  1349: /^VQMute/,
  1351: /^VQTurntable/,
  1353: /^item 245/,
  1354: /^VQCollectible/,
  1363: /[wW]abao/,
};

const sheets = readSheets();
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];

/** Each goods by its id or key, with the columns that name it. */
function goodsOf(isPrice: boolean): Map<string, Set<string>> {
  const goods = new Map<string, Set<string>>();
  for (const [sheet, types] of readColumnTypes()) {
    for (const [column, type] of types) {
      const place = `${sheet}.${column}`;
      const isListed = PRICES.includes(place);
      if (SHOWS.test(column) || (!isListed && !/ItemPair|ItemKey|Drop/.test(type))) continue;
      const takes = isListed || (TAKES.test(column) && !/reward/i.test(column));
      if (takes !== isPrice) continue;
      const note = (key: unknown) => Boolean(add(goods, String(key), place));
      const read = cellTest(type.replace(/^number\b/, "ItemKey"), {
        ItemKey: note,
        AttrKey: () => true,
      });
      for (const row of rowsOf(sheet)) if (row[column]) read(row[column]);
    }
  }
  return goods;
}

function add(goods: Map<string, Set<string>>, key: string, place: string): Set<string> {
  const places = goods.get(key) ?? new Set();
  goods.set(key, places);
  return places.add(place);
}

/** What the rows of drawn drops pay, with the columns that name those rows. */
function addDrops(given: Map<string, Set<string>>): void {
  const drops = new Map(rowsOf("VQRaterewardRandom").map(({ id, reward }) => [id, reward]));
  for (const [sheet, rows] of sheets)
    for (const row of rows)
      for (const [column, cell] of Object.entries(row))
        if (/reward|drop|pool|param/i.test(column))
          for (const id of [cell].flat(4))
            for (const [key] of (drops.get(id) ?? []) as [unknown, number][])
              add(given, String(key), `${sheet}.${column}`);
}

/** What comes out of a thing is had wherever that is paid. A piece that is found again falls to fragments. */
function addMade(given: Map<string, Set<string>>): void {
  const makings = rowsOf("VQItem").flatMap(({ id, effect }) =>
    ((effect ?? []) as unknown[][]).map(([made]) => [made, id]),
  );
  for (const sheet of ["VQAntique", "VQArtifact", "VQLingbao"])
    for (const { id, fragId } of rowsOf(sheet)) makings.push([id, fragId], [fragId, id]);
  for (const { id, level } of rowsOf("VQGemstone"))
    if (Number(level) > 1) makings.push([id, Number(id) - 1]);
  for (const [made, source] of makings)
    for (const place of given.get(String(source)) ?? []) add(given, String(made), place);
}

test("whatever a screen asks for can be had somewhere", () => {
  const given = goodsOf(false);
  const general = rowsOf("VQArtifactSetting")[0].generalFrag as [grade: number, item: number][];
  for (const { fragId, quality } of rowsOf("VQArtifact"))
    if (general.some(([grade]) => grade === Math.floor(Number(quality) / 100)))
      add(given, String(fragId), "by the general fragment");
  for (const { drawpoint } of rowsOf("VQGachaGeneral"))
    if (drawpoint) add(given, String((drawpoint as number[])[1]), "with each draw");
  for (const { item_man: look } of rowsOf("VQFashionGiftpack"))
    add(given, String(look), "for money");

  const asked = [...goodsOf(true).keys(), ...SPENT_OTHERWISE];
  const missing = asked.filter(
    (key) => !given.has(key) && !LEARNED.includes(key) && key !== OWN_FRAGMENT,
  );
  expect(missing).toEqual([]);
});

test("whatever material the player gets is of use", () => {
  const given = goodsOf(false);
  const used = [...goodsOf(true).keys(), ...SPENT_OTHERWISE, ...UNUSED];
  const idle = rowsOf("VQItem").filter(
    ({ id, type }) => type === MATERIAL && given.has(String(id)) && !used.includes(String(id)),
  );
  expect(idle.map(({ name }) => name)).toEqual([]);
});

test.each([
  ["VQAntique", "VQAntiqueSysSetting"],
  ["VQArtifact", "VQArtifactSetting"],
])("the fragments of every %s are traded, and each general one has its use", (sheet, setting) => {
  const general = rowsOf(setting)[0].generalFrag as [grade: number, item: number][];
  const traded = rowsOf("VQExchangeCompany").map(({ id }) => id);
  const gradeOf = ({ quality }: NamedRow) => Math.floor(Number(quality) / 100);
  const standIn = (piece: NamedRow) => general.find(([grade]) => grade === gradeOf(piece))?.[1];
  const pieces = rowsOf(sheet);
  const beyondReach = pieces.filter(
    (piece) => !traded.includes(piece.fragId) && !traded.includes(standIn(piece)),
  );
  expect(beyondReach.map(({ name }) => name)).toEqual([]);

  const asked = new Set(pieces.map(standIn));
  const idle = rowsOf("VQItem").filter(
    ({ id, effect }) =>
      general.some(([, item]) => item === id) && !asked.has(Number(id)) && !effect,
  );
  expect(idle.map(({ name }) => name)).toEqual([]);
});

const sum = (numbers: number[]) => numbers.reduce((total, one) => total + one, 0);

/** What all feedings of the beast's awakening take. */
function incenseForAll(): [item: number, needed: number] {
  const [{ awake_item, awake_exp, awake_weight }] = rowsOf("VQMythicalAnimalsSetting");
  const [[incense]] = awake_item as [number, number][];
  const weights = awake_weight as number[];
  const mean = sum((awake_exp as number[]).map((exp, i) => exp * weights[i])) / sum(weights);
  return [incense, sum(rowsOf("VQMythicalAnimalsAwake").map(({ exp }) => Number(exp))) / mean];
}

/** What the stars of all partners take. */
function tokensForAll(): [item: number, needed: number] {
  const costs = rowsOf("VQFriendshipStar").flatMap(({ up_item }) => (up_item ?? []) as number[][]);
  return [costs[0][0], sum(costs.map(([, count]) => count))];
}

test.each([
  ["the beast's whole awakening", incenseForAll],
  ["the stars of all partners", tokensForAll],
])("a year's shops hold what %s takes", (_, needs) => {
  const TIMES_A_YEAR = [0, 365, 52, 12, 1, 8];
  const [item, needed] = needs();
  const sold = [...sheets.values()]
    .flat()
    .flatMap(({ itemid, limit_type, purchase_limit }) =>
      (Array.isArray(itemid) ? (itemid as [unknown, number][]) : [])
        .filter(([id]) => id === item)
        .map(([, count]) => count * Number(purchase_limit) * TIMES_A_YEAR[Number(limit_type)]),
    );
  expect(sum(sold)).toBeGreaterThan(needed);
});

test("the fragments of every weapon, lingbao and soul lamp are traded", () => {
  const OF_PIECE = 500;
  const traded = rowsOf("VQExchangeCompany").map(({ id }) => id);
  const pieces = ["VQAntique", "VQLingbao", "VQHorcrux2"].flatMap(rowsOf);
  const beyondReach = pieces.filter(({ id }) => !traded.includes(Number(id) + OF_PIECE));
  expect(beyondReach.map(({ name }) => name)).toEqual([]);
});

test("what is bought for years is of use for ever, or finds a buyer", () => {
  const [SPEED_UP, CHOICE] = [10, 11];
  /** Gems are joined without end; what the dog has twice goes back to his shop. */
  const [GEM, TICKET, HOME] = [5, 6, 25];
  const items = new Map(rowsOf("VQItem").map((row) => [row.id, row]));
  const traded = rowsOf("VQExchangeCompany").map(({ id }) => id);
  const lasts = ([key]: unknown[]) =>
    traded.includes(key as number) ||
    [GEM, TICKET, HOME].includes(Number(items.get(key as number)?.type));
  const chests = rowsOf("VQItem").filter(({ type }) => type === CHOICE);
  expect(chests.filter(({ effect }) => !(effect as unknown[][]).some(lasts))).toEqual([]);

  const paid = rowsOf("VQSeasonBattlepassLevel").flatMap(
    ({ rewardAdv }) => rewardAdv as unknown[][],
  );
  const used = paid.filter(([key]) =>
    [MATERIAL, SPEED_UP].includes(Number(items.get(key as number)?.type)),
  );
  expect(used.filter((pair) => !lasts(pair))).toEqual([]);
});

test("the materials that idling and taking apart bring for ever find a buyer", () => {
  const brought = [
    ...["VQEquipment", "VQPetEquipment", "VQCollectibleInfo"].flatMap((sheet) =>
      rowsOf(sheet).map(({ decomposition }) => decomposition),
    ),
    ...rowsOf("VQIdleReward").map(({ reward }) => reward),
  ].flatMap((goods) => (goods ?? []) as [unknown, number][]);
  const traded: unknown[] = rowsOf("VQExchangeCompany").map(({ id }) => id);
  const left = new Set(brought.map(([key]) => key).filter((key) => typeof key === "number"));
  expect([...left].filter((id) => !traded.includes(id))).toEqual([]);
});

test("the ticket of every draw is sold, or comes from more than a lucky step", () => {
  const given = goodsOf(false);
  const sold = rowsOf("VQItem").flatMap(({ id, gold_buy }) => (gold_buy ? [id] : []));
  const scarce = rowsOf("VQActivity1")
    .filter(({ trigger }) => String(trigger).startsWith("Draw_"))
    .flatMap(({ id }) => rowsOf("VQActivity2").find((entry) => entry.activityId === id)!.cost)
    .map((price) => (price as [ticket: number, count: number])[0])
    .filter((ticket) => !sold.includes(ticket))
    .filter((ticket) =>
      [...given.get(String(ticket))!].every((place) => place.startsWith("VQRatereward")),
    );
  expect(scarce).toEqual([]);
});

test("the ways that an item's tip shows lead to where it is paid", () => {
  const given = goodsOf(false);
  addDrops(given);
  addMade(given);
  const ways = new Map(rowsOf("VQOutput").map(({ id, link }) => [id, link as number[]]));
  const wrong = rowsOf("VQItem")
    .filter(({ id }) => !NOT_GIVEN.includes(String(id)))
    .flatMap(({ id, name, outputid }) => {
      const places = [...(given.get(String(id)) ?? []), `item ${id}`];
      return (ways.get(outputid) ?? [])
        .filter((panel) => !places.some((place) => PAYS[panel]?.test(place)))
        .map((panel) => `${name}: not by panel ${panel}`);
    });
  expect(wrong).toEqual([]);
});
