/*
 * Checks on the data sheets alone that what the player pays can be had, that what he gets has a
 * use, and that the ways shown in a tip lead to something that pays. The sheets are read once and
 * shared by the tests. goodsOf sorts columns into prices and gifts by their name and type, and
 * maps each item to the columns that name it. The other helpers widen such a map in place with
 * sources that no column type tells. addMade has to come last, because it copies the places noted
 * so far.
 */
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
/**
 * Keys are strings in these lists because goodsOf turns each key into one; a number here would
 * match nothing. A price with this key is not searched for a source.
 */
const OWN_FRAGMENT = "0";
/** Prices that no column names: a horn, locks of marks, the beast's levels, looks, a change of talents. */
const SPENT_OTHERWISE = ["111", "410", "506", "2560", "2811"];
/** The mark of a job: no job asks for it, and nobody gives it. */
const UNUSED = ["108"];
/** The guild's badge, and two vouchers that only the operator's mails bring. */
const NOT_GIVEN = [...UNUSED, "905", "2621", "2624"];
/**
 * Item types stay numbers and are compared strictly with the cell, unlike the ids above.
 */
const MATERIAL = 1;
/** Eighteen make a piece of equipment, and then the next. */
const SMITHS_FRAGMENT = 28;

/** Paid once in a player's life: that makes a piece his, but feeds no need that comes again. */
const ONCE =
  /^VQExploreRoom\.branch|^VQMainLevel|^VQPlayerLevel|^VQDailyLevel\d?\.reward|^VQFriendshipStory|^VQPresent|\.(fir|fri|fit)st_?reward/i;

/** By panel, the sheets that pay on the page that it opens, and what the server gives there without a sheet. */
const PAYS: Record<string, RegExp | undefined> = {
  1211: /^VQExplore(Room|BossList|AFKRoom|EventSpecial)|^VQMainLevel/,
  1212: /^VQActiveTask/,
  1213: /^VQPlayerLevel\./,
  1216: /^VQMythicalAnimals/,
  1217: /^VQPartner(Interact|Turntable)/,
  1218: /^VQFriendship/,
  1219: /^VQItem 2540/,
  1220: /^VQItem 2545/,
  // The looks, where each tells how it is had; below the titles, and the heads with their frames.
  1223: /^VQItem 7[0-3]/,
  1226: /^VQMonsterReward/,
  1227: /^VQBossWanted|^VQModule 27$/,
  1228: /^VQExplore[Ss]ide/,
  1229: /^VQRestrict|^VQCurrency ACTIVE/,
  1230: /^VQArena(?!Cross)/,
  1231: /^VQWorldBoss/,
  1232: /^VQGuild|^VQMirage|^VQQin|^VQItem 260[5-8]|^VQCurrency GDEXP/,
  1233: /^VQRelationshipFriendDog/,
  1234: /^VQShopDaily/,
  1236: /^VQActivity/,
  // Whoever fights beside others is owed friendship coins.
  1238: /^VQTeamTreasure|^VQTreasure(Main|Box|MonsterReward|Occasional)|^VQItem 234/,
  1239: /^VQLadderBattle/,
  1240: /^VQKungfu/,
  1241: /^VQItem 244/,
  1242: /^VQPetTower/,
  1243: /^VQRogue/,
  1244: /^VQAncientTomb/,
  1245: /^VQTravel/,
  1246: /^VQExpd/,
  1248: /^VQDailyLevel1/,
  1249: /^VQSeason/,
  1250: /^VQBattlePass\./,
  1251: /^VQGacha|^VQPetshop|^VQItem 235/,
  1253: /^VQActivitymine(?!car)/,
  1255: /^VQBoom|^VQItem 34[1-4]/,
  1257: /^VQDifeng/,
  1258: /^VQ(Guild(World|Radar|Chapter)|Mirage)/,
  1263: /^VQCave|^VQItem 25[89]/,
  1265: /^VQGuildBoss/,
  1268: /^VQQin|^VQModule 68$/,
  1270: /^VQCurrency (TECHEXP|GDFUND)/,
  1275: /^VQMain(Tower|Level)/,
  1276: /^VQTreasureCompetition|^VQItem 31[1-4]/,
  1282: /^VQAchievement/,
  1300: /^VQWeekTask/,
  1312: /^VQDailyCheckin/,
  1316: /^VQItem 6[1-8]/,
  1318: /^VQExplorationTask|^VQEtask/,
  1319: /^VQCurrency POWER/,
  1320: /^VQAntiqueSacrifice|^VQItem 2545/,
  1323: /^VQItem 7[7-9]/,
  1324: /^VQItem 7[56]/,
  1325: /^VQIdleExp/,
  1326: /^VQIdleReward/,
  1329: /^VQArtifact(Suit|\.generalFrag)/,
  1331: /^VQGacha|^VQGeneral|^VQSpecial|^VQItem 2540/,
  1332: /^VQTomb/,
  1334: /^VQShopheishi/,
  1338: /^VQHuoshop/,
  1339: /^VQArenaCross/,
  1340: /^VQItem 111/,
  1345: /^VQ(Guild|Arena|ArenaCross|Kungfu|LadderBattle|Horcrux2)[Ss]hop|^VQRogueStore/,
  1346: /^VQItem 233|^VQShopArtifact/,
  1347: /^VQCurrency POWER/,
  1349: /^VQMute/,
  1350: /^VQShopCycle/,
  1351: /^VQTurntable/,
  1353: /^VQItem 245/,
  1354: /^VQCollectible/,
  1363: /[wW]abao/,
  1365: /^VQHorcrux2(?!Shop)|^VQItem 52/,
  1366: /^VQShopbaoku/,
  1367: /^VQDailyLevel2/,
  1368: /^VQDailyLevel3/,
  1369: /^VQHorcrux2Shop/,
  1370: /^VQFairyBadge/,
  1375: /^VQEquipment\.decomposition/,
  1371: /^VQFairyBadge/,
  1372: /^VQAntique\.generalFrag/,
  1377: /^VQCurrency MONEY$/,
  1379: /^VQDogPlace/,
  1396: /^VQPartnerInteractShop/,
  4901: /^VQSeasonBattlepassLevel/,
};

/** The pieces that have general fragments, and where those stand. */
const EXCHANGES = [
  ["VQAntique", "VQAntiqueSysSetting"],
  ["VQArtifact", "VQArtifactSetting"],
];

/**
 * Read when the module loads and used by each test, so no test may change a row.
 */
const sheets = readSheets();
/**
 * An unknown sheet gives no rows and no error, so check the spelling when you add a name.
 */
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];

/** Each goods by its id or key, with the columns that name it. */
function goodsOf(isPrice: boolean): Map<string, Set<string>> {
  const goods = new Map<string, Set<string>>();
  for (const [sheet, types] of readColumnTypes()) {
    for (const [column, type] of types) {
      const place = `${sheet}.${column}`;
      const isListed = PRICES.includes(place);
      // A column for show is dropped even if it is listed as a price. Listed ones come in whatever
      // their type, since some are plain numbers.
      if (SHOWS.test(column) || (!isListed && !/ItemPair|ItemKey|Drop/.test(type))) continue;
      // The word reward outweighs the words for prices: need_reward would count as a gift, though
      // it holds "need".
      const takes = isListed || (TAKES.test(column) && !/reward/i.test(column));
      // Each column falls on one side only, so the maps of prices and of gifts never share a
      // place.
      if (takes !== isPrice) continue;
      // The cell test is used for its side effect. add returns a Set, which Boolean turns into
      // true, so each key passes as valid and is noted on the way.
      const note = (key: unknown) => Boolean(add(goods, String(key), place));
      // A listed price may be typed as a plain number. Read as an ItemKey, it reaches note like
      // any other key.
      const read = cellTest(type.replace(/^number\b/, "ItemKey"), {
        ItemKey: note,
        // Attributes are accepted but not noted, for they are no goods.
        AttrKey: () => true,
      });
      // Blank cells and 0 are skipped before reading. The verdict is not used; only what note
      // gathers counts.
      for (const row of rowsOf(sheet)) if (row[column]) read(row[column]);
    }
  }
  return goods;
}

function add(goods: Map<string, Set<string>>, key: string, place: string): Set<string> {
  const places = goods.get(key) ?? new Set();
  goods.set(key, places);
  // Returns the whole set of places, which is always truthy; note relies on that. A place that is
  // added twice stays one.
  return places.add(place);
}

/** What the rows of drawn drops pay, with the columns that name those rows. */
function addDrops(given: Map<string, Set<string>>): void {
  // The ids keep their own type, since the lookup below is strict.
  const drops = new Map(rowsOf("VQRaterewardRandom").map(({ id, reward }) => [id, reward]));
  // Columns are chosen by name here, not by type. Lists are opened up to four levels deep, and a
  // value that is no drop's id adds nothing.
  for (const [sheet, rows] of sheets)
    for (const row of rows)
      for (const [column, cell] of Object.entries(row))
        if (/reward|drop|pool|param/i.test(column))
          for (const id of [cell].flat(4))
            for (const [key] of (drops.get(id) ?? []) as [unknown, number][])
              add(given, String(key), `${sheet}.${column}`);
}

/** General fragments turn into those of any piece of their grade. */
function addExchanged(given: Map<string, Set<string>>): void {
  // A piece of quality 320 has grade 3. If a general fragment of grade 3 exists, the piece's own
  // fragment gets the place VQAntique.generalFrag, or that of VQArtifact, which PAYS looks for
  // under panels 1372 and 1329.
  for (const [sheet, setting] of EXCHANGES) {
    const general = rowsOf(setting)[0].generalFrag as [grade: number, item: number][];
    for (const { fragId, quality } of rowsOf(sheet))
      if (general.some(([grade]) => grade === Math.floor(Number(quality) / 100)))
        add(given, String(fragId), `${sheet}.generalFrag`);
  }
}

/** A currency bar sells what has a price in jade. */
function addBars(given: Map<string, Set<string>>): void {
  const sold = rowsOf("VQItem").flatMap(({ id, gold_buy }) => (gold_buy ? [id] : []));
  // The place is written as "VQModule 27", the form that the patterns in PAYS expect. Bar entries
  // without a jade price are passed over.
  for (const { id, resource_bar } of rowsOf("VQModule"))
    for (const [key] of (resource_bar ?? []) as [unknown, number][])
      if (sold.includes(key as number)) add(given, String(key), `VQModule ${id}`);
}

/** The daily levels pay on three pages. */
function addPages(given: Map<string, Set<string>>): void {
  // The type becomes part of the place: type 2 gives VQDailyLevel2.reward, which panel 1367
  // accepts. ONCE matches reward but not sweep_reward, so only sweeping counts as income that
  // comes again.
  for (const { type, reward, sweep_reward } of rowsOf("VQDailyLevel"))
    for (const [column, goods] of Object.entries({ reward, sweep_reward }))
      for (const [key] of (goods ?? []) as [unknown, number][])
        add(given, String(key), `VQDailyLevel${type}.${column}`);
}

/** What comes out of a thing is had wherever that is paid. A piece that is found again falls to fragments. */
function addMade(given: Map<string, Set<string>>): void {
  const makings = rowsOf("VQItem").flatMap(({ id, effect }) =>
    ((effect ?? []) as unknown[][]).map(([made]) => ({ made, source: id, comesAgain: false })),
  );
  // A piece and its fragment each pass their places to the other. Both directions are marked
  // comesAgain, so a place that pays once in a lifetime is not carried over.
  for (const sheet of ["VQAntique", "VQArtifact", "VQLingbao"])
    for (const { id, fragId } of rowsOf(sheet))
      makings.push(
        { made: id, source: fragId, comesAgain: true },
        { made: fragId, source: id, comesAgain: true },
      );
  // Takes the id before as the gem one level lower, so the levels of a gem need ids in sequence.
  for (const { id, level } of rowsOf("VQGemstone"))
    if (Number(level) > 1) makings.push({ made: id, source: Number(id) - 1, comesAgain: false });
  // One pass, in the order of the list: what is added early is there for later makings. Gems that
  // stand by rising level thus hand a place from level 1 to 2 and on to 3. What chests hold comes
  // first, so it reaches pieces and gems too.
  for (const { made, source, comesAgain } of makings)
    for (const place of given.get(String(source)) ?? [])
      if (!comesAgain || !ONCE.test(place)) add(given, String(made), place);
}

test("whatever a screen asks for can be had somewhere", () => {
  const given = goodsOf(false);
  addExchanged(given);
  // The item of a draw's points is the second entry of the pair.
  for (const { drawpoint } of rowsOf("VQGachaGeneral"))
    if (drawpoint) add(given, String((drawpoint as number[])[1]), "with each draw");
  for (const { item_man: look } of rowsOf("VQFashionGiftpack"))
    add(given, String(look), "for money");

  const asked = [...goodsOf(true).keys(), ...SPENT_OTHERWISE];
  // Each price must have a source, except for the marks that the server counts and for key 0.
  const missing = asked.filter(
    (key) => !given.has(key) && !LEARNED.includes(key) && key !== OWN_FRAGMENT,
  );
  expect(missing).toEqual([]);
});

test("whatever material the player gets is of use", () => {
  const given = goodsOf(false);
  const used = [...goodsOf(true).keys(), ...SPENT_OTHERWISE, ...UNUSED];
  // Only materials that a gift column names are tested; one that is never given is no fault here.
  // The failure lists names, so that the item can be found in the sheet.
  const idle = rowsOf("VQItem").filter(
    ({ id, type }) => type === MATERIAL && given.has(String(id)) && !used.includes(String(id)),
  );
  expect(idle.map(({ name }) => name)).toEqual([]);
});

test.each(EXCHANGES)(
  "the fragments of every %s are traded, and each general one has its use",
  (sheet, setting) => {
    const general = rowsOf(setting)[0].generalFrag as [grade: number, item: number][];
    const traded = rowsOf("VQExchangeCompany").map(({ id }) => id);
    const gradeOf = ({ quality }: NamedRow) => Math.floor(Number(quality) / 100);
    // Gives the general fragment for the piece's grade, or undefined if that grade has none.
    const standIn = (piece: NamedRow) => general.find(([grade]) => grade === gradeOf(piece))?.[1];
    const pieces = rowsOf(sheet);
    // It is enough that one of the two is traded: the piece's own fragment or the general one of
    // its grade.
    const beyondReach = pieces.filter(
      (piece) => !traded.includes(piece.fragId) && !traded.includes(standIn(piece)),
    );
    expect(beyondReach.map(({ name }) => name)).toEqual([]);

    // A general fragment is idle if no piece has its grade, unless it has an effect of its own.
    const asked = new Set(pieces.map(standIn));
    const idle = rowsOf("VQItem").filter(
      ({ id, effect }) =>
        general.some(([, item]) => item === id) && !asked.has(Number(id)) && !effect,
    );
    expect(idle.map(({ name }) => name)).toEqual([]);
  },
);

const sum = (numbers: number[]) => numbers.reduce((total, one) => total + one, 0);

/** What all feedings of the beast's awakening take. */
function incenseForAll(): [item: number, needed: number] {
  const [{ awake_item, awake_exp, awake_weight }] = rowsOf("VQMythicalAnimalsSetting");
  const [[incense]] = awake_item as [number, number][];
  const weights = awake_weight as number[];
  // The mean gain of a feeding, weighted by chance. Gains of 10, 20 and 50 with weights 70, 20 and
  // 10 give 1600 / 100 = 16, so 1600 points take 100 feedings. Both lists must run in parallel.
  const mean = sum((awake_exp as number[]).map((exp, i) => exp * weights[i])) / sum(weights);
  return [incense, sum(rowsOf("VQMythicalAnimalsAwake").map(({ exp }) => Number(exp))) / mean];
}

/** What the stars of all partners take. */
function tokensForAll(): [item: number, needed: number] {
  const costs = rowsOf("VQFriendshipStar").flatMap(({ up_item }) => (up_item ?? []) as number[][]);
  // The first cost names the item for all: the counts are added up as if each star took the same
  // token.
  return [costs[0][0], sum(costs.map(([, count]) => count))];
}

test.each([
  ["the beast's whole awakening", incenseForAll],
  ["the stars of all partners", tokensForAll],
])("a year's shops hold what %s takes", (_, needs) => {
  // The index is the row's limit_type. Two pieces with a purchase_limit of 5 and type 2 make 2 × 5
  // × 52 = 520 a year; type 0 adds nothing. A type beyond the list gives NaN, and the test fails
  // until it is entered here.
  const TIMES_A_YEAR = [0, 365, 52, 12, 1, 8];
  const [item, needed] = needs();
  // Looks through all sheets for rows whose itemid is a list of pairs, so a new shop of that shape
  // counts without being named.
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
  // A fragment's id is its piece's id plus 500: piece 1201 has 1701. General fragments do not help
  // here, as each piece needs its own in the trade.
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
  // A key that is no item, such as a currency's, has no type. Number makes that NaN, which is in
  // no list, so it does not last.
  const lasts = ([key]: unknown[]) =>
    traded.includes(key as number) ||
    [GEM, TICKET, HOME].includes(Number(items.get(key as number)?.type));
  // One lasting choice is enough for a chest, since the player picks. A chest with an empty list
  // fails.
  const chests = rowsOf("VQItem").filter(({ type }) => type === CHOICE);
  expect(chests.filter(({ effect }) => !(effect as unknown[][]).some(lasts))).toEqual([]);

  const paid = rowsOf("VQSeasonBattlepassLevel").flatMap(
    ({ rewardAdv }) => rewardAdv as unknown[][],
  );
  // Only materials and items of type 10 are tested; other rewards of the paid track pass unseen.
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
  // Currencies have strings as keys and are left out; the Set reports each item once.
  const left = new Set(brought.map(([key]) => key).filter((key) => typeof key === "number"));
  expect([...left].filter((id) => !traded.includes(id))).toEqual([]);
});

test("the ticket of every draw is sold, or comes from more than a lucky step", () => {
  const given = goodsOf(false);
  const sold = rowsOf("VQItem").flatMap(({ id, gold_buy }) => (gold_buy ? [id] : []));
  // From a draw's trigger the way leads by activityId to its first row in VQActivity2, which must
  // exist. A ticket is scarce if it has no jade price and all its places begin with VQRatereward.
  // A ticket that is given nowhere makes the lookup throw, which fails the test too.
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

/** As six weeks of play have shown, by item and panel. */
test.each([
  ["chests", [301, 302, 303, 304], 1379],
  ["gold dust", [652], 1354],
  ["spring water", [635], 1326],
  ["lamp oil and crystals", [641, 643, 644, 645], 1365],
  ["incense", [203], 1369],
  ["what only the guild's shop sells", [221, 2735], 1345],
])("the tip of %s begins with the place that brings most of it", (_, ids, panel) => {
  const outputs = rowsOf("VQItem").flatMap(({ id, outputid }) =>
    ids.includes(Number(id)) ? outputid : [],
  );
  const ways = rowsOf("VQOutput").filter(({ id }) => outputs.includes(id));
  // Only the first link of each way counts. Comparing sets lets several items share the panel,
  // while one tip that begins elsewhere fails the row.
  expect(new Set(ways.map(({ link }) => (link as number[])[0]))).toEqual(new Set([panel]));
});

test("the ways that a tip shows lead to where the thing is paid, again and again if it is used up", () => {
  const given = goodsOf(false);
  addDrops(given);
  addPages(given);
  addExchanged(given);
  addBars(given);
  addMade(given);
  const asked = goodsOf(true);
  // What is used up must be paid again and again. Smith's fragments are added by their type
  // because no price column names them.
  const isUsedUp = (key: string, type: unknown) => asked.has(key) || type === SMITHS_FRAGMENT;
  // link and desc run in parallel: the panel at one index belongs to the text at the same index.
  const ways = new Map(
    rowsOf("VQOutput").map(({ id, desc, link }) => [
      id,
      (link as number[]).map((panel, at) => ({ panel, text: (desc as string[])[at] })),
    ]),
  );
  const wrong = [...sheets].flatMap(([sheet, rows]) =>
    rows
      .filter(({ id, outputid }) => outputid && !NOT_GIVEN.includes(String(id)))
      .flatMap(({ id, name, define, type, outputid }) => {
        // A currency goes by its define, so its own place reads "VQCurrency MONEY", as PAYS has
        // it; an item goes by its id.
        const key = String(define ?? id);
        // The badges have a stock and numbers of their own.
        const paid = sheet === "VQFairyBadge" ? [] : [...(given.get(key) ?? [])];
        // For a thing that is used up, places that pay once in a lifetime are struck out; for one
        // that is kept, they are enough.
        const lasting = isUsedUp(key, type) ? paid.filter((place) => !ONCE.test(place)) : paid;
        return ways
          .get(outputid)!
          .filter(({ panel, text }) => {
            // A text with 首通 promises the reward of a first clear, so for it places that pay once
            // do count. The last entry is the thing itself, such as "VQItem 244", which lets PAYS
            // vouch for what no sheet pays.
            const places = [...(text.includes("首通") ? paid : lasting), `${sheet} ${key}`];
            // A panel without an entry in PAYS matches nothing, so a new link is reported until
            // its panel is added there.
            return !places.some((place) => PAYS[panel]?.test(place));
          })
          .map(({ panel, text }) => `${name}: ${text}, panel ${panel}`);
      }),
  );
  expect(wrong).toEqual([]);
});
