/** Columns that are made for showing, held against the rows that pay: a promise that isn't kept is a fault. */
import { enumItemType, slgMonsterType, unionSLGType } from "../client/message/enums";
import { USUAL_STEPS } from "../client/src/module/VQAncientTomb/rules";
import { GuildActivity } from "../client/src/module/VQGuildWorld/rules/activities";
import type { ItemPair } from "../client/src/tbl/cells";
import { drawnGains } from "../client/src/tbl/itemEffects";
import { type Column, each, type Row, type Rule, type RowsOf, type SheetName } from "./rules";

/** `VQBigMapNodeInfo.nodeType` */
const BOSS_NODE = 1;

/**
 * Compares the JSON texts, so the order of pairs counts and amounts must match exactly:
 * [["GOLD",60],["GOLDD",1]] differs from the same pairs turned round. Undefined equals only
 * undefined, not null, which is why a row that isn't found never matches a shown list.
 */
const same = (a: unknown, b: unknown): boolean => JSON.stringify(a) === JSON.stringify(b);

/** The row itself pays what it shows. */
const shows = <S extends SheetName>(
  sheet: S,
  ...columns: [shown: Column<S>, paid: Column<S>][]
): Rule[] =>
  columns.map(([shown, paid]) =>
    each(sheet, `${shown} is what ${paid} pays`, (row) => same(row[shown], row[paid])),
  );

/** One of them comes, by chance. */
const dropsOf = (rowsOf: RowsOf, id: number): ItemPair[] =>
  rowsOf("VQRaterewardRandom").find((drops) => drops.id === id)?.reward ?? [];

/**
 * [["GOLD", 60]] taken 3 times gives [["GOLD", 180]]; the order of the pairs stays, as `same`
 * needs it.
 */
const times = (pairs: readonly ItemPair[], count: number): ItemPair[] =>
  pairs.map(([key, amount]) => [key, amount * count]);

/** What a monster of the guild's map leaves behind; a golden pig at the last of its stages. */
function spoilsOf(row: Row<"VQGuildWorldMonster">, rowsOf: RowsOf): unknown {
  // "Last" means last in the sheet's order. Without a stage of this subtype the result is
  // undefined, which matches no shown list.
  const stages = rowsOf("VQGuildWorldGoldenPig").filter(({ type }) => type === row.subtype);
  return row.type === slgMonsterType.goldenPig ? stages.at(-1)?.reward : row.reward;
}

/**
 * `findFaults` runs these only after the cells have passed their types, so the rules read columns
 * without testing their form. In `shows` the shown column stands first and the paid one second;
 * the fault's text is built in that order.
 */
export const PROMISES: Rule[] = [
  ...shows("VQAncientTombTreasure", ["treasure_rewardshow", "treasure_reward"]),
  ...shows("VQBoomDaily", ["reward_show", "reward"]),
  ...shows("VQBoomHintMonster", ["itemShow", "reward"]),
  ...shows("VQExpdCircle", ["circlerewardshow", "circlereward"]),
  ...shows(
    "VQExpdFight",
    ["rewardshow1", "reward1"],
    ["rewardshow2", "reward2"],
    ["rewardshow3", "reward3"],
  ),
  ...shows("VQExpdRewardItem", ["show", "reward"]),
  ...shows("VQExploreBossList", ["rewardDisplay", "bossReward"]),
  ...shows("VQExploreSideEventItem", ["rewardShow", "reward"]),
  ...shows("VQExploreSideEventMinigame", ["itemshow", "reward"]),
  ...shows("VQExploreSideEventRoom", ["itemShow", "reward"]),
  ...shows("VQExploreSideEventTeamFight", ["itemshow", "captain_reward"]),
  ...shows("VQGuildBoss", ["damageshow", "atkreward"], ["helpdamageshow", "atkreward"]),
  ...shows("VQGuildBossHelp", ["helpshow", "helploot"]),
  ...shows("VQGuildEscortgoodsAd", ["reward_show", "reward"]),
  ...shows("VQGuildEscortgoodsRank", ["rank_reward2_show", "rank_reward2"]),
  ...shows("VQGuildForbiddenLandBoss", ["boss_reward_show", "boss_reward"]),
  ...shows("VQGuildForbiddenLandBossRank", ["rank_reward2_show", "rank_reward2"]),
  ...shows("VQGuildMine", ["rewardshow", "reward"]),
  ...shows("VQGuildTrapReward", ["trap_rewardshow", "trap_reward"]),
  ...shows("VQGuildWonderDiceReward", ["reward_show", "reward"]),
  ...shows(
    "VQGuildWonderRank",
    ["rank_reward1_show", "rank_reward1"],
    ["rank_reward2_show", "rank_reward2"],
  ),
  ...shows(
    "VQGuildWonderbuild",
    ["reward_show", "reward"],
    ["reward_show2", "reward2"],
    ["reward_show3", "reward3"],
  ),
  ...shows("VQGuildWorldActivity", ["showactivityreward", "activityreward"]),
  ...shows("VQGuildWorldBossRank", ["rank_reward_show", "rank_reward"]),
  ...shows("VQGuildWorldBossReward", ["showReward", "reward"]),
  ...shows("VQGuildWorldExplore", ["showreward", "reward"]),
  ...shows("VQGuildWorldExplore1", ["reward_show", "reward"]),
  ...shows("VQGuildWorldGoldenPig", ["showreward", "reward"]),
  ...shows("VQIdleSideLv", ["itemshow", "reward"]),
  ...shows("VQMirageCarGift", ["show", "reward"]),
  ...shows("VQPartnerTurntable", ["show_item", "reward"]),
  ...shows("VQTeamChapterPara", ["OnlineassistanceShow", "Onlineassistance"]),
  ...shows("VQTreasureCompetition", ["rewardShow", "victoryReward"]),
  ...shows("VQTreasureMain", ["show", "reward1"]),
  ...shows("VQTreasureMonsterReward", ["reward_show", "reward"]),

  each(
    "VQAncientTombExploration",
    "a usual chest holds what is shown",
    (layer, _at, _rows, rowsOf) => {
      // Only chests of the layer's own group count, with a quality from `first_quality` up to
      // USUAL_STEPS above it, both ends included. A find that lies only in a chest of higher
      // quality must not be shown as usual.
      const chests = rowsOf("VQAncientTombTreasure").filter(
        ({ group, treasure_type: quality }) =>
          group === layer.treasure_reward &&
          quality >= layer.first_quality &&
          quality <= layer.first_quality + USUAL_STEPS,
      );
      const held = chests.flatMap(({ treasure_reward }) => treasure_reward);
      // Holds one way only: each shown pair must lie in some chest with the same amount, but the
      // chests may hold more than is shown.
      return layer.reward_show.every((pair) => held.some((one) => same(one, pair)));
    },
  ),
  each("VQArena", "win_show is what a won fight may bring", (row, _at, _rows, rowsOf) =>
    same(row.win_show, dropsOf(rowsOf, row.win_reward)),
  ),
  each("VQExpdRewardPoint", "each shown reward is paid", ({ reward_show, reward }) =>
    reward_show.every((pair, at) => reward[at].some((one) => same(one, pair))),
  ),
  each(
    "VQBigMapNodeInfo",
    "a room's stop shows the find of the room",
    (stop, _at, _rows, rowsOf) => {
      const events = rowsOf("VQExploreEventSpecial").filter(({ note2 }) => note2 === stop.nodeName);
      // An event's id is its chapter's id times 1000 plus the point: chapter 12, point 7 is 12007.
      // Of the chapters of this land, the first navigation entry whose event carries the stop's
      // name gives the find; without one it is undefined.
      const [find] = rowsOf("VQExploreChapter")
        .filter(({ mainLandId }) => mainLandId === stop.mapId)
        .flatMap(({ id, chapterNavigation }) =>
          (chapterNavigation ?? []).flatMap(([point, thing]) =>
            events.some((event) => event.id === id * 1000 + point) ? [thing] : [],
          ),
        );
      // Stops of bosses are exempt. An empty `antique_id` may be null, so it is turned into
      // undefined to equal a find that doesn't exist. A stop without an antique thus fails if its
      // room has one.
      return stop.nodeType === BOSS_NODE || (stop.antique_id ?? undefined) === find;
    },
  ),
  each("VQExploreDifficulty", "shows what its levels pay", (row, _at, _rows, rowsOf) => {
    // The level is found by id and must pay exactly what is shown, in the same order. A level
    // without a row pays nothing and so fails.
    const pays = (level: number, shown: unknown) =>
      rowsOf("VQMainLevel").some(({ id, reward }) => id === level && same(reward, shown));
    return (
      pays(row.mainlevel1, row.itemShow1) &&
      pays(row.mainlevel2, row.itemShow2) &&
      pays(row.mainlevel3, row.itemShow3)
    );
  }),
  // The end of a maze without a last chest pays what it shows.
  each(
    "VQExploreSideFB",
    "its last chest holds what is shown",
    ({ type2_bx, itemShow }) => !type2_bx || same(type2_bx, itemShow),
  ),
  each("VQExploresideTown", "a storey shows what its maze pays", (row, _at, _rows, rowsOf) =>
    rowsOf("VQExploreSideFB").some(
      ({ id, itemShow }) => id === row.fbId && same(itemShow, row.rewardShow),
    ),
  ),
  each("VQGuildBox", "reward_show is what the box may hold", (row, _at, _rows, rowsOf) =>
    same(row.reward_show, dropsOf(rowsOf, row.reward_id)),
  ),
  each("VQGuildGift", "a bag shows its finds with their weights", (row, _at, _rows, rowsOf) =>
    rowsOf("VQRaterewardRandom").some(
      ({ id, reward, rate }) =>
        id === row.drop && same(reward, row.showreward) && same(rate, row.showrewardweight),
    ),
  ),
  each("VQGachaGeneral", "a box holds the same in the bag", (row, _at, _rows, rowsOf) => {
    // The key of the first cost is the id of the box in the bag, and the first entry of `pool1` is
    // the id of its drops.
    const box = rowsOf("VQItem").find(({ id }) => id === row.cost1[0][0]);
    const drops = rowsOf("VQRaterewardRandom").find(({ id }) => id === row.pool1[0]);
    // Only items of this type are compared; a cost that is no VQItem passes as well.
    if (box?.type !== enumItemType.tp_3) return true;
    const shares = drawnGains(box).map(({ gain, weight }) => [gain, weight]);
    const whole = (weights: readonly number[]) => weights.reduce((sum, one) => sum + one, 0);
    // The two sheets may weigh on different scales, so the weights of the drops are stretched to
    // the sum of the box's. Weights 50 and 150 against rates 1 and 3 give 200 / 4 = 50, and the
    // rates become 50 and 150.
    const scale = whole(shares.map(([, weight]) => Number(weight))) / whole(drops?.rate ?? []);
    // Pairs and weights must agree in the same order. Without a row of drops the second value is
    // undefined, so the rule fails.
    return same(
      shares,
      drops?.reward.map((pair, at) => [pair, drops.rate[at] * scale]),
    );
  }),
  each(
    "VQGuildWorldActivity",
    "a day at the mirage brings what is shown",
    (row, _at, _rows, rowsOf) => {
      // Reads the first row of VQMirage before the activity is looked at, so that sheet must not
      // be empty.
      const [{ car_reward, car_time }] = rowsOf("VQMirage");
      // Activities other than the mirage pass here. For the mirage the reward of one ride counts
      // `car_time` times: 60 with 3 rides must be shown as 180.
      return (
        row.id !== GuildActivity.Mirage || same(row.showactivityreward, times(car_reward, car_time))
      );
    },
  ),
  each(
    "VQGuildWorldExplore",
    "a great one shows what its monster leaves",
    (row, _at, _rows, rowsOf) => {
      // The monster needs both the type named in `para` and the level of the row, as one type may
      // stand at several levels.
      const monster = rowsOf("VQGuildWorldMonster").find(
        ({ type, level }) => type === row.para && level === row.level,
      );
      // Rows of other types pass. If no monster fits, the reward is undefined and the shown list
      // counts as a fault.
      return row.type !== unionSLGType.jijie || same(row.showreward, monster?.reward);
    },
  ),
  each("VQGuildWorldMonster", "showreward is what it leaves", (row, _at, _rows, rowsOf) =>
    same(row.showreward, spoilsOf(row, rowsOf)),
  ),
  each("VQExploreEventWabao", "a map holds what it shows", (map, _at, _rows, rowsOf) => {
    // These four columns hold ids of drops, while `reward3` and `reward6` hold pairs themselves;
    // all are brought into one list of pairs.
    const drops = [map.reward1, map.reward2, map.reward4, map.reward5];
    const finds = [...map.reward3, ...map.reward6, ...drops.flatMap((id) => dropsOf(rowsOf, id))];
    // A shown pair needs its exact amount among the finds, but a find that isn't shown is no
    // fault.
    return map.turnShow.every((pair) => finds.some((one) => same(one, pair)));
  }),
  each("VQPetTower", "showreward is the storey's own", (row, _at, _rows, rowsOf) =>
    rowsOf("VQPetTowerReward").some(
      ({ storey, reward }) => storey === row.storey && same(reward, row.showreward),
    ),
  ),
  each("VQRogueSystemSetting", "what is shown lies in the maze", (row, _at, _rows, rowsOf) => {
    const chests = rowsOf("VQRogueReward").flatMap(({ loot }) => loot);
    const floors = rowsOf("VQRogueChapter").flatMap((floor) => [...floor.loot, ...floor.bossLoot]);
    // Only the keys are kept, so a preview may name any amount of a thing that lies in a chest or
    // on a floor.
    const found = [...chests, ...floors].map(([key]) => key);
    return row.rewardPreview.every(([key]) => found.includes(key));
  }),
  each("VQTreasurepot", "what is unlocked lies in its lots", (pot) => {
    // Puts the three lots into one list in their order, leaving out empty ones.
    const lots = [pot.extra_reward1, pot.extra_reward2, pot.extra_reward3].flat().filter(Boolean);
    // An entry is unlocked if its level is not above the pot's: with levels 1, 3 and 5 a pot of
    // level 3 shows the first two. Those must equal the lots in number, order and amount.
    const unlocked = pot.extra_reward_show.filter(
      (_, at) => pot.extra_reward_unlock[at] <= pot.pot_lv,
    );
    return same(unlocked, lots);
  }),
];
