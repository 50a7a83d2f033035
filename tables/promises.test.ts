/*
 * Holds the game's tables against one another, so that a text, a goal, a price or a reward in one
 * sheet agrees with the rows it rests on in others. The sheets are read once, when the module
 * loads, and the tests share those rows. Most tests gather the rows that break a promise and
 * expect that list to be empty, so that a failure prints the culprits; many also ask that
 * something was looked at, since an empty sheet would break nothing. Goals of many sheets are
 * first brought to one shape by `goalsOfDeeds`, and tests of skills go from a skill to its effects
 * and on to its buffs.
 */
import { expect, test } from "vitest";
import { FunctionConditionType, FunctionOpenType, ServerCounter } from "../client/message/enums";
import { type NamedRow, readSheets } from "./pack";

/**
 * These rows are shared, so whoever needs a changed row makes a copy, as the spreads further down
 * do.
 */
const sheets = readSheets();
/**
 * The words here are also the alternatives in `GAIN`. A word added only there would have no key,
 * and each gain told with it would be reported as wrong.
 */
const ATTRIBUTES: Record<string, string> = {
  攻击: "ATK",
  生命: "HP",
  防御: "DEF",
  速度: "SPEED",
  绝技伤害: "SKILL_DMG",
};
/**
 * Catches the word for the team if there is one, the attribute, the amount and the percent sign:
 * 全队攻击提高12.5% gives 全队, 攻击, 12.5 and %. `matchAll` throws without the `g` flag, and works on a
 * copy of the pattern, so no position is carried from one text to the next.
 */
const GAIN = /(全队|全体)?(攻击|生命|防御|速度|绝技伤害)再?(?:提高|多|加|\+)([\d.]+)(%?)/g;
/** Its numbers are those of the buffs that a fate brings. */
const ELSEWHERE = ["VQFate"];
const KINDS = 4;

/** All pairs of a text and a number, however deep they lie, and the two columns of a tower's card, which is for all. */
function pairsOf(row: NamedRow): [string, number][] {
  // The suffix lets such a card pass where a text speaks of the whole team. A row without these
  // columns gives NaN, which equals no amount.
  const found: [string, number][] = [[`${String(row.para1)}_TEAM`, Number(row.para2)]];
  const look = (cell: unknown): void => {
    if (typeof cell !== "object" || cell === null) return;
    // An array is tried as one pair itself, an object gives a pair for each of its entries. Of
    // [["ATK", 50], ["HP", 30]] the outer array fails, as its first part is no string, and the
    // search one level deeper finds both.
    const entries: unknown[] = Array.isArray(cell) ? [cell] : Object.entries(cell);
    for (const [key, value] of entries as [unknown, unknown][])
      if (typeof key === "string" && typeof value === "number") found.push([key, value]);
    Object.values(cell).forEach(look);
  };
  // Begins with the cells and not with the row, so that the name of a column with a plain number
  // in it is not taken for a key.
  Object.values(row).forEach(look);
  return found;
}

test("a text that tells how much an attribute gains has the number of its row", () => {
  const wrong: string[] = [];
  let told = 0;
  for (const [sheet, rows] of sheets) {
    if (ELSEWHERE.includes(sheet)) continue;
    for (const row of rows)
      for (const text of Object.values(row).filter((cell) => typeof cell === "string"))
        for (const [gain, team, name, amount, percent] of text.matchAll(GAIN)) {
          told++;
          // The tables keep percentages in hundredths of a percent, so 12.5% is looked for as
          // 1250. Rounding is needed because 1.1 * 100 comes out slightly above 110.
          const value = percent ? Math.round(Number(amount) * 100) : Number(amount);
          // A key needs only to begin with the attribute, so ATK_MULTI will do for 攻击. A text
          // about the team needs a key with TEAM in it; the reverse is not asked.
          const isGiven = pairsOf(row).some(
            ([key, given]) =>
              key.startsWith(ATTRIBUTES[name]) && given === value && (!team || /TEAM/.test(key)),
          );
          if (!isGiven) wrong.push(`${sheet} ${row.id}: ${gain}`);
        }
  }
  expect(wrong).toEqual([]);
  // Were the wording of the texts to change so that `GAIN` no longer matched, the list of wrong
  // ones would be empty too; this count would show it.
  expect(told).toBeGreaterThan(300);
});

test("for how many rounds a skill lasts is read out of its buff, not written into its text", () => {
  const texts = (sheets.get("VQSkillClient") ?? []).map(({ desc }) => String(desc));
  // Looks for a digit or a Chinese numeral right before 回合。, while the next check wants at least
  // ten texts with the placeholder there, so that the first cannot pass for want of texts.
  expect(texts.filter((text) => /，[一两三四五六\d]+回合。/.test(text))).toEqual([]);
  expect(texts.filter((text) => /，{buff\.\d+\.buffTime}回合。/.test(text)).length).toBeGreaterThan(
    9,
  );
});

test("the tomb's chests hold what they show, and all four kinds of pet equipment of each grade", () => {
  const pieces = new Map((sheets.get("VQPetEquipment") ?? []).map((row) => [row.id, row]));
  const kinds: Record<number, Set<unknown>> = {};
  const chests = sheets.get("VQAncientTombTreasure") ?? [];
  for (const { treasure_reward, treasure_rewardshow } of chests) {
    expect(treasure_rewardshow).toEqual(treasure_reward);
    for (const [id] of treasure_reward as [unknown, number][]) {
      // A reward that is not in the sheet of equipment is some other good, and is passed over.
      const piece = pieces.get(id as number);
      if (piece) (kinds[Number(piece.grade)] ??= new Set()).add(piece.type);
    }
  }
  // Keys that are whole numbers come out of an object in ascending order, whatever the order of
  // the chests. So a missing grade, one beyond 2 to 9, or a grade with fewer than four kinds each
  // breaks the equality.
  expect(Object.entries(kinds).map(([grade, { size }]) => [Number(grade), size])).toEqual(
    [2, 3, 4, 5, 6, 7, 8, 9].map((grade) => [grade, KINDS]),
  );
});

test("each errand brings more when those sent are well chosen", () => {
  const errands = sheets.get("VQExplorationTask") ?? [];
  // `rewardUp` counts in ten-thousandths, and less than one whole piece is no gain: with 2000 a
  // reward of 5 brings one more, a reward of 4 only 0.8. One such reward is enough for an errand.
  const gains = errands.map(({ reward, rewardUp }) =>
    (reward as [unknown, number][]).some(([, count]) => (count * Number(rewardUp)) / 10_000 >= 1),
  );
  // A set with only `true` in it also fails when there are no errands at all, where the set would
  // be empty.
  expect(new Set(gains)).toEqual(new Set([true]));
});

test("what a screen shows in a single cell is one reward", () => {
  const isBox = ({ type }: NamedRow) => type === ServerCounter.WeeklyBox;
  // A sheet, its columns of rewards and, where only some rows are shown in a single cell, the test
  // that picks them. Without one all rows count.
  const cells: [sheet: string, columns: string[], isShown?: (row: NamedRow) => boolean][] = [
    // Those of the lands have a list.
    ["VQFundGrowth", ["rewardNormal", "reward1", "reward2"], ({ type }) => Number(type) < 300],
    ["VQBattlePass", ["rewardNormal", "rewardAdv"]],
    ["VQActiveTask", ["reward"], isBox],
    ["VQWeekTask", ["reward"], isBox],
    ["VQDailyExplore", ["reward"]],
    ["VQGuildActiveReward", ["reward"]],
    ["VQActivitylotteryModule", ["reward"]],
    ["VQRogueScoreReward", ["reward"]],
    ["VQSeasonTrialTaskReward", ["reward"]],
    ["VQSeasonScoreStandard", ["reward"]],
    ["VQHuoshopTask", ["reward"]],
    ["VQHorcrux2Level", ["array_raward"]],
    ["VQActivityduobao", ["cleitem"]],
  ];
  for (const [sheet, columns, isShown = () => true] of cells) {
    // An absent cell counts as an empty list, so a row may lack a reward.
    const rewards = (sheets.get(sheet) ?? [])
      .filter(isShown)
      .flatMap((row) => columns.map((column) => (row[column] ?? []) as unknown[]));
    // The longest list must have exactly one reward: two would not fit, and 0 or -Infinity means
    // that the columns or the sheet were empty. The name of the sheet is compared along with it so
    // that a failure tells which one it was.
    expect([sheet, Math.max(...rewards.map(({ length }) => length))]).toEqual([sheet, 1]);
  }
});

test("each pack of looks stands beside one that the looks' pages show", () => {
  // A look is known by what it costs to activate, and by its own id where it has no such cost.
  const shown = ["VQHero", "VQWeaponAppearance", "VQTent"]
    .flatMap((sheet) => sheets.get(sheet) ?? [])
    .map(({ id, activate_cost }) => activate_cost ?? id);
  const packs = sheets.get("VQFashionGiftpack") ?? [];
  expect(packs.filter(({ item_man }) => !shown.includes(item_man))).toEqual([]);
  expect(packs).not.toEqual([]);
});

test("what is bought bears the name of its shelf, and each play has the screen of its name", () => {
  const rowsOf = (sheet: string) => sheets.get(sheet) ?? [];
  const products = new Map(rowsOf("VQRecharge").map((row) => [row.id, row.name]));
  // The default can use `rechargeID` because that is bound earlier in the same pattern, so their
  // order matters. Gifts with neither column, or with 0, are not bought with a product and are
  // skipped.
  for (const { name, rechargeID, recharge_id = rechargeID } of [
    ...rowsOf("VQHuoshopGift"),
    ...rowsOf("VQAreaGift"),
  ])
    if (recharge_id) expect(products.get(recharge_id as number)).toBe(name);
  const screens = rowsOf("VQGamePanel").map((row) => row.name);
  for (const { name } of rowsOf("VQGamePlay")) expect(screens).toContain(name);
});

test("whoever was away when a festival began is told of it, with its picture", () => {
  const told = sheets.get("VQActivitypush")?.map(({ bg }) => bg);
  const festivals = sheets.get("VQActivity1")?.filter(({ trigger }) => trigger === "Hub") ?? [];
  // Without the sheet of notices `told` is undefined, and then every festival is listed here.
  expect(festivals.filter(({ imagic }) => !told?.includes(imagic))).toEqual([]);
  expect(festivals).not.toEqual([]);
});

test("a contest whose last day only shows the places says so", () => {
  const contests = sheets.get("VQActivity1")?.filter(({ limitday }) => Number(limitday) > 0) ?? [];
  expect(contests.filter(({ desc }) => !String(desc).includes("最后一天"))).toEqual([]);
  expect(contests).not.toEqual([]);
});

/** The rows of all activities of a kind, with the group that joins tasks and their track. */
function entriesOf(kind: string): NamedRow[] {
  // By id, to give each entry below the columns of the activity that it belongs to.
  const activities = new Map(sheets.get("VQActivity1")?.map((row) => [row.id, row]));
  // The entry is spread last, so its own columns win over those of its activity: `id` stays that
  // of the entry, while `trigger` may come from either.
  return (sheets.get("VQActivity2") ?? [])
    .map((row) => ({ ...activities.get(row.activityId), ...row }))
    .filter(({ trigger }) => trigger === kind);
}

/**
 * A missing sheet gives an empty list and no error, which is why a test that expects no offenders
 * should also check that it had rows.
 */
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];

const [WEEK, SEASON, PASS] = [7, 42, 30];
/** Of quick exploring. */
const STEPS_AT_ONCE = 5;

/** Every goal that counts a deed, with the days that there are for it. */
function goalsOfDeeds() {
  /** By `trigger` of the season's pass and by `VQActivity1.dailyreset`: the whole run, a day, a week. */
  const daysOf = (period: unknown, run: unknown) => [Number(run), 1, WEEK][Number(period)];
  // For sheets that count nothing but explorations and so name no deed: a copy of each row gets it
  // as `limit`, where the festivals' tasks have theirs.
  const explored = (rows: NamedRow[]): NamedRow[] =>
    rows.map((row) => ({ ...row, limit: ServerCounter.Explorations }));
  // One entry with a child is enough to take its whole activity out of `bySteps`, with all the
  // other entries of it.
  const byTasks = entriesOf("Pass").flatMap((row) => (row.activityChildId ? row.activityId : []));
  // What remains is counted in explorations. An entry with a `parameterone` counts something else,
  // as the lanterns' sign does further down.
  const bySteps = entriesOf("Pass").filter(
    ({ parameterone, activityId }) => !parameterone && !byTasks.includes(activityId),
  );
  const festivals = [
    ...entriesOf("Task"),
    ...entriesOf("Battle_Pass_Party"),
    ...explored([...entriesOf("Level"), ...bySteps]),
  ];
  const played = rowsOf("VQSeasonScoreRule").filter(({ maintype }) => maintype === 1);
  // The sheet gives how often one may explore quickly, not how far that is: a `boom_time` of 3
  // becomes a goal of 15 steps.
  const quick = explored(rowsOf("VQBoomDaily")).map((row) => ({
    ...row,
    steps: Number(row.boom_time) * STEPS_AT_ONCE,
  }));
  // For sheets whose goals all have the same time. The names of the columns are passed in, as they
  // differ from sheet to sheet, and `again` is true unless the caller overrides it.
  const always = (rows: NamedRow[], deed: string, goal: string, days: number) =>
    rows.map((row) => ({ row, deed: row[deed], goal: row[goal], days, again: true }));
  // `row` is kept for the place that a goal leads to, and `goal` stays as the cell has it, so
  // readers turn it into a number. `again` tells whether the goal comes round once more; for
  // festivals that hangs on `timeStage`.
  return [
    ...festivals.map((row) => ({
      row,
      deed: row.limit,
      goal: row.value,
      days: daysOf(row.dailyreset, row.duration),
      again: !!row.timeStage,
    })),
    ...rowsOf("VQSeasonBattlepassMission").map((row) => ({
      row,
      deed: row.type,
      goal: row.value,
      days: daysOf(row.trigger, SEASON),
      again: true,
    })),
    ...always(rowsOf("VQSeasonTrialTask"), "mission", "value", SEASON),
    ...always(rowsOf("VQSeasonMedal"), "type", "condition", SEASON),
    ...always(played, "condition1", "condition2", SEASON),
    ...always(rowsOf("VQActiveTask"), "type", "max", 1),
    ...always(rowsOf("VQWeekTask"), "type", "max", WEEK),
    ...always(explored(rowsOf("VQBattlePassCareer")), "limit", "exp", PASS),
    ...always(explored(rowsOf("VQDailyExplore")), "limit", "daily_num", 1),
    ...always(explored(rowsOf("VQExploreEventExtra")), "limit", "explore_val", 1),
    ...always(rowsOf("VQGuildWeektask"), "type", "max", WEEK),
    ...always(quick, "limit", "steps", 1),
    ...always(rowsOf("VQTrialTask"), "mission", "value1", WEEK).map((goal) => ({
      ...goal,
      again: false,
    })),
  ];
}

test("whoever plays in the evenings only gets as far as every goal of steps asks him to", () => {
  // What the kitchen has gathered, and supper: 204 体力 at 5 a step. Cakes are his reserve.
  const STEPS_A_DAY = 41;
  // One evening in ten he has something else to do.
  const evenings = (days: number) => Math.max(1, Math.floor(days * 0.9));
  // Each step meets somebody.
  const steps: unknown[] = [ServerCounter.Explorations, ServerCounter.MonstersBeaten];
  const asked = goalsOfDeeds().filter(({ deed }) => steps.includes(deed));
  // A day allows 41 steps, as at least one evening always counts; a week has 6 evenings and so 246
  // steps; a season of 42 days has 37, which makes 1517.
  expect(asked.filter(({ goal, days }) => Number(goal) > STEPS_A_DAY * evenings(days))).toEqual([]);
  expect(asked.length).toBeGreaterThan(200);
});

/**
 * The key is a number for an item and a string such as WEEKEXP for other goods, hence `unknown`.
 */
type Goods = [key: unknown, count: number][];

/** Of an item, on the way, in a week of evenings but one. */
function foundInEvenings(item: number): number {
  // Six evenings at 41 steps make 246 steps, and rates are out of 10,000.
  const [STEPS_A_WEEK, WHOLE] = [41 * 6, 10_000];
  // `rate` runs beside `reward`: the place of an item in the one is the place of its chance in the
  // other.
  const rates = rowsOf("VQRaterewardRandom").flatMap(({ reward, rate }) =>
    (reward as Goods).flatMap(([key], at) => (key === item ? (rate as number[])[at] : [])),
  );
  // Reckons with the lowest rate among the rows that bring the item. A rate of 500 gives 500 * 246
  // / 10,000, or 12.3 pieces.
  return (Math.min(...rates) * STEPS_A_WEEK) / WHOLE;
}

/**
 * An absent cell or an item that is not in it counts as 0. Only the first pair of an item is read.
 */
const countIn = (goods: unknown, item: number): number =>
  ((goods ?? []) as Goods).find(([key]) => key === item)?.[1] ?? 0;

test.each([
  ["crackers", 902],
  ["moon cakes", 903],
  ["red packets", 904],
  ["leaves", 906],
  ["pearls", 907],
  ["small fireworks", 908],
])("a week of evenings finds the %s that the dearest goods of an exchange cost", (_, item) => {
  // Entries that ask for a `viplevel` are left out, so that what is given here comes to whoever
  // pays nothing.
  const free = entriesOf("Pass").filter(({ viplevel }) => !viplevel);
  const given = free.reduce((sum, { bonus }) => sum + countIn(bonus, item), 0);
  const goods = ["Exchange", "Level"].flatMap(entriesOf);
  const prices = goods.map(({ cost }) => countIn(cost, item));
  // Makes sure that the item is a price somewhere, as a dearest price of 0 would be met by
  // anything.
  expect(Math.max(...prices)).toBeGreaterThan(0);
  // Each price is looked at alone: the find and the gifts must pay for the dearest goods once, not
  // for all of them together.
  expect(foundInEvenings(item) + given).toBeGreaterThanOrEqual(Math.max(...prices));
});

test("at the lantern fair a week of evenings lights the whole sign, also for whoever has no friends", () => {
  const [LANTERN, EVENINGS] = [901, 6];
  // The bonuses of the tasks are taken as those of one day and multiplied by the evenings below.
  // Tasks that need gifts to friends give nothing here.
  const aDay = entriesOf("Task")
    .filter(({ limit }) => limit !== ServerCounter.FriendGifts)
    .reduce((sum, { bonus }) => sum + countIn(bonus, LANTERN), 0);
  // These are the entries that count lanterns, and the highest `value` among them is the end of
  // the sign.
  const sign = entriesOf("Pass").filter(({ parameterone }) => parameterone === LANTERN);
  const top = Math.max(...sign.map(({ value }) => Number(value)));
  expect(aDay * EVENINGS + foundInEvenings(LANTERN)).toBeGreaterThanOrEqual(top);
});

test("the side towers stand there once the function that tells of them has opened, and not before", () => {
  const { require } = rowsOf("VQFunctionOpen").find(({ id }) => id === FunctionOpenType.SideTower)!;
  const towers = new Set(rowsOf("VQExploreSideTownSetting").map(({ open_sideId }) => open_sideId));
  // The events of the towers themselves, each with the event that must be finished before the
  // tower stands there.
  const points = rowsOf("VQExploreSideEvent")
    .filter(({ id, openConditionType }) => towers.has(id) && openConditionType === 15)
    .map((row) => row.openConditionSubType);
  // A tower without such a condition would give no point and slip through the loop below, so there
  // must be as many points as towers.
  expect(points).toHaveLength(towers.size);
  for (const point of points)
    expect(require).toContainEqual([FunctionConditionType.FinishEventId, point]);
});

test("the main line asks for nothing again that he has done before it came to that", () => {
  const afresh = rowsOf("VQTask").filter((row) => row.task_type === 1 && row.achieve_type === 1);
  expect(afresh.map(({ desc }) => desc)).toEqual([]);
});

test("what comes round again asks for no deed that comes to an end", () => {
  // Counters that cannot grow for ever: once such a deed is done to the end, a goal that starts
  // again could not be reached. Goals with `again` false may ask for them. The type is wide
  // because `deed` comes from a cell and is unknown.
  const ends: unknown[] = [
    ServerCounter.EquipRefined,
    ServerCounter.SideLines,
    ServerCounter.Idols,
    ServerCounter.MainTower,
    ServerCounter.WeaponLevels,
    ServerCounter.LampsLit,
    ServerCounter.Cultivation,
    ServerCounter.PartnerGifts,
  ];
  expect(goalsOfDeeds().filter(({ deed, again }) => again && ends.includes(deed))).toEqual([]);
});

test("goals of the same deed lead to the same place, and those that stay to none that goes", () => {
  const counting = (sheet: string): NamedRow[] =>
    rowsOf(sheet).filter(({ achieve_type }) => Number(achieve_type) <= 2);
  // Pairs of a deed and the place its goal leads to, from the sheets whose goals stay. Each sheet
  // has its own name for the column of the place.
  const forGood = [
    ...counting("VQAchievement").map((row) => [row.sub_type, row.moduleID]),
    ...counting("VQTask").map((row) => [row.sub_type, row.direction]),
    ...["VQPlayerlevelTask", "VQAreaTask"].flatMap((sheet) =>
      counting(sheet).map((row) => [row.sub_type, row.jump_id]),
    ),
  ];
  // From each deed to all the places that its goals lead to. Goals without a place are left out,
  // and a deed with two places in its set is a fault of the tables.
  const ways = new Map<unknown, Set<unknown>>();
  const others = goalsOfDeeds().map(({ row, deed }) => [deed, row.jump ?? row.moduleID]);
  for (const [deed, way] of [...forGood, ...others])
    // Whoever reads of his login has done it.
    if (way && deed !== ServerCounter.LoginDays)
      ways.set(deed, (ways.get(deed) ?? new Set()).add(way));
  expect([...ways].filter(([, places]) => places.size > 1)).toEqual([]);
  const pages = rowsOf("VQActivity1").map(({ clientkey }) => clientkey);
  // A panel passes away when the first part of its `data` is the key of an activity.
  // `[data].flat()[0]` reads that part from a list and from a single value alike.
  const passing = rowsOf("VQGamePanel").filter(({ data }) => pages.includes([data].flat()[0]));
  expect(forGood.filter(([, way]) => passing.some(({ id }) => id === way))).toEqual([]);
  expect(ways.size).toBeGreaterThan(30);
});

test("a goal that names a place leads there, and not to one whose name is part of it", () => {
  const places = rowsOf("VQGamePanel").map(({ id, name, data }) => ({
    ...{ id, name: String(name) },
    view: [data].flat()[0],
  }));
  const astray: string[] = [];
  for (const sheet of ["VQAchievement", "VQTask", "VQPlayerlevelTask", "VQAreaTask"])
    for (const row of rowsOf(sheet)) {
      // Each sheet has one of these columns, so the first that is present is the place.
      const way = row.moduleID ?? row.direction ?? row.jump_id;
      const led = places.find(({ id }) => id === way);
      const text = String(row.desc ?? row.task_desc);
      // If a text names 跨服竞技场 but its goal leads to 竞技场, the shorter name is found in the text as
      // well, so the longer one has to be looked for. The place is wrong only if the two also show
      // different views; a goal without a known place is passed over.
      const meant = places.find(
        ({ name, view }) =>
          led && text.includes(name) && name.includes(led.name) && view !== led.view,
      );
      if (meant) astray.push(`${sheet} ${row.id}: ${text} leads to ${led?.name}`);
    }
  expect(astray).toEqual([]);
});

test("no achievement asks for more refining than there are levels", () => {
  // The number of rows stands for the highest level, which holds as long as the sheet has one row
  // for each level.
  const levels = rowsOf("VQEquipmentRefine").length;
  const asked = rowsOf("VQAchievement").filter(
    ({ achieve_type, sub_type }) => achieve_type === 2 && sub_type === ServerCounter.EquipRefined,
  );
  expect(asked.filter(({ param2 }) => Number(param2) > levels)).toEqual([]);
  expect(asked).not.toEqual([]);
});

/**
 * Gives the tasks of the week the columns that the table of tracks below reads. The constant
 * `week` puts them all on one track, and `exp` is undefined for a task that brings no WEEKEXP. All
 * this is done while the module loads, because `test.each` needs its table then.
 */
const ofWeek = rowsOf("VQWeekTask").map((row) => ({
  ...row,
  week: 1,
  mission: row.type,
  exp: (row.reward as [string, number][]).find(([key]) => key === "WEEKEXP")?.[1],
}));
const weekBoxes = ofWeek.filter(({ mission }) => mission === ServerCounter.WeeklyBox);
const dayTasks = entriesOf("Task").map((row) => ({ ...row, mission: row.limit, exp: row.score }));

// Each line has the column that joins tasks to their track, the rows of rewards, the column with
// the points that a reward asks for, and the tasks that give points.
test.each([
  ["a title's trial", "trial_id", sheets.get("VQTrialLevel"), "uplimit", sheets.get("VQTrialTask")],
  [
    "a season's trial",
    "season",
    sheets.get("VQSeasonTrialTaskReward"),
    "score",
    sheets.get("VQSeasonTrialTask"),
  ],
  ["an activity", "group", entriesOf("Score"), "value", dayTasks],
  ["a week", "week", weekBoxes, "max", ofWeek],
])("the last reward of %s needs no guild, friend or team", (_, track, goals, goal, tasks) => {
  const { TeamRealms, FriendGifts } = ServerCounter;
  // Rests on the order of the enum: every counter from `TeamRealms` to `FriendGifts`, both
  // included, is taken to need others. A counter put between them would count as such too.
  const isAlone = ({ mission }: NamedRow) =>
    Number(mission) < TeamRealms || Number(mission) > FriendGifts;
  const beyondReach = goals!.filter((row) => {
    // Where tasks give no points, the track counts something else.
    const own = tasks!.filter((task: NamedRow) => task[track] === row[track] && task.exp);
    // With tasks of 40 and 30 points that one does alone and one of 50 for a guild, a reward at 70
    // is within reach and one at 80 is not.
    const points = own.filter(isAlone).reduce((sum, { exp }) => sum + Number(exp), 0);
    return own.length > 0 && points < Number(row[goal]);
  });
  expect(beyondReach).toEqual([]);
  // If no task needed others, the check above would prove nothing about them.
  expect(tasks!.some((task: NamedRow) => !isAlone(task))).toBe(true);
});

// The id of the function that opens, then the sheet, the row and the column where the first price
// stands.
test.each([
  ["the altar", 202, "VQAntiqueSacrifice", 1, "cost"],
  ["the hall of idols", 280, "VQExploreSideEventItem", 317, "cost"],
  ["the talents", 1730, "VQRoleTalentActivation", 1, "item"],
])(
  "the opening of %s brings the price of the first deed there",
  (_, opening, sheet, deed, cell) => {
    const rowOf = (name: string, id: number) => sheets.get(name)!.find((row) => row.id === id)!;
    const [price] = rowOf(sheet, deed)[cell] as [number, number][];
    // Item and count must both be the same: a reward with more of the item would not match.
    expect(rowOf("VQFunctionOpen", opening).reward).toContainEqual(price);
  },
);

test("the shelf opens with the first piece for it, and the price of its first further cell", () => {
  const { reward } = rowsOf("VQFunctionOpen").find(({ id }) => id === 1210)!;
  const keys = (reward as [unknown, number][]).map(([key]) => key);
  // Of all that the opening brings, exactly one must be a piece for the shelf.
  expect(rowsOf("VQCollectibleInfo").filter(({ id }) => keys.includes(id))).toHaveLength(1);
  // The first slot with a cost; those without one are free and need no gift.
  const { cost } = rowsOf("VQCollectibleSlot").find((slot) => slot.cost)!;
  expect(reward).toEqual(expect.arrayContaining(cost as unknown[]));
});

test("the main task before the first ruin brings the map for it", () => {
  const first = rowsOf("VQTask").find(({ sub_type }) => sub_type === ServerCounter.Relics)!;
  // The tasks form a chain by `next`, so the one before is found by who points to the first ruin,
  // and not by its place in the sheet.
  const before = rowsOf("VQTask").find(({ next }) => next === first.id)!;
  const [[map, count]] = rowsOf("VQTomb")[0].costitem as [number, number][];
  expect(before.reward).toContainEqual([map, count]);
});

test("in the ruins the slab that leads inwards pays the first draw there", () => {
  for (const row of sheets.get("VQActivityduobao")!) {
    // The first price is skipped, as no slab leads to the outer ring.
    const [, middle, inner] = row.cost as unknown[];
    // `outerspecial` is the place in the ring, counted from 0, of the slab that leads on. It must
    // hold the very pair of item and count that a draw in the next ring costs.
    expect((row.outercircleitem as unknown[])[Number(row.outerspecial)]).toEqual(middle);
    expect((row.middlecircleitem as unknown[])[Number(row.middleouterspecial)]).toEqual(inner);
  }
});

test("what only the hero has acts on him: he has no element, and gains rage in whole points", () => {
  // The rows are searched as one string, so a key is found however deep it lies in a cell.
  for (const sheet of ["VQRoleTalent", "VQEquitmentMarkAffix", "VQCollectibleAffix"])
    expect(JSON.stringify(rowsOf(sheet))).not.toMatch(/ANTI_RESTRAINT_DMG|CHARGE_RATE/);
});

/** By `VQSkillEffect.target`: what a skill puts on its caster, on his camp, and on foes. */
const [ON_CAMP, ON_CASTER, ON_FOES] = [[2, 3], [4], [1, 6]];
/**
 * The `skillType` of an effect that puts on buffs; their ids are in its `param4`.
 */
const BUFF = 5;

/**
 * Takes a single id, a list or a list of lists: 7 gives [7], and [[7, 1], [8, 0]] gives [7, 1, 8].
 * Zeros, texts and absent cells fall away.
 */
const idsIn = (cell: unknown): number[] =>
  [cell].flat(2).filter((id) => typeof id === "number" && id > 0) as number[];

const idsOf = (rows: readonly NamedRow[], ...columns: string[]): number[] =>
  rows.flatMap((row) => columns.flatMap((column) => idsIn(row[column])));

/**
 * A skill without effects of its own has those of the skill that its `clone` names. This goes one
 * step only: the clone of a clone is not followed.
 */
function effectsOf(skill: number): NamedRow[] {
  const model = rowsOf("VQSkill").find(({ id }) => id === skill)?.clone;
  const [own, cloned] = [skill, model].map((id) =>
    rowsOf("VQSkillEffect").filter(({ skillID }) => skillID === id),
  );
  return own.length > 0 ? own : cloned;
}

/**
 * Each buff comes once for a skill, even if several of its effects bring it. `sharedBuffs` relies
 * on that, or a skill would clash with itself.
 */
function buffsOf(skill: number, targets: readonly number[]): number[] {
  const effects = effectsOf(skill).filter(
    ({ skillType, target }) => skillType === BUFF && targets.includes(Number(target)),
  );
  return [...new Set(idsOf(effects, "param4"))];
}

/** The buffs that more than one of the skills brings: they would not add up. */
function sharedBuffs(skills: readonly number[], targets: readonly number[]): number[] {
  const buffs = skills.flatMap((skill) => buffsOf(skill, targets));
  // Skills with the buffs 10, 11 and 11, 12 give 10, 11, 11, 12. The second 11 is kept, since the
  // first stands before it. A skill that is passed in twice shares all its buffs.
  return buffs.filter((buff, at) => buffs.indexOf(buff) < at);
}

test("no two skills of a pet bring it the same buff, on either way of its talents", () => {
  const wrong = rowsOf("VQPet").flatMap((pet) =>
    [pet.talentGroupA, pet.talentGroupB].flatMap((way) => {
      // The front group goes with either way, while the two ways are looked at apart, so the same
      // buff in both of them is no clash.
      const talents = rowsOf("VQPetTalent").filter(({ talentGroup }) =>
        [way, pet.frontTalentgroup].includes(talentGroup),
      );
      const weapon = rowsOf("VQSuperWeapon").filter(({ id }) => id === pet.superWeapon);
      const skills = [
        ...idsOf([pet], "active_id", "star_id", "passive_ids"),
        ...idsOf(talents, "skill_passive_id"),
        ...idsOf(weapon, "exSkill1", "exSkill2"),
      ];
      return sharedBuffs(skills, ON_CASTER).map((buff) => `${String(pet.name)} ${buff}`);
    }),
  );
  expect(wrong).toEqual([]);
});

test("what rests on a state of foes belongs to a pet that brings them into it", () => {
  const [CANNOT_ACT, ON_HOLDING, AMPLIFY, BY_TAGS] = [3, 8, 16, 4];
  // Buffs that strengthen only against foes with certain tags, each with the tags it asks for.
  const against = new Map(
    rowsOf("VQBuffEffect")
      .filter(({ buffType, param1 }) => buffType === AMPLIFY && idsIn(param1)[0] === BY_TAGS)
      .map(({ buffID, param4 }) => [buffID, idsIn(param4)]),
  );
  const resting = rowsOf("VQPet").flatMap((pet) => {
    const weapon = rowsOf("VQSuperWeapon").filter(({ id }) => id === pet.superWeapon);
    const skills = [
      ...idsOf([pet], "active_id", "star_id", "passive_ids"),
      ...idsOf(weapon, "exSkill1", "exSkill2"),
    ];
    // All buffs that the pet's own skills and those of its weapon put on the given targets.
    const given = (targets: number[]) => {
      const ids = skills.flatMap((skill) => buffsOf(skill, targets));
      return rowsOf("VQBuff").filter(({ id }) => ids.includes(Number(id)));
    };
    const tags = given(ON_FOES).flatMap((buff) => idsIn(buff.tags));
    return given(ON_CASTER).flatMap(({ id, name, triggerType }) => {
      // A buff that is set off by holding needs foes that cannot act, one from `against` needs its
      // own tags. All others rest on no state and drop out. One tag in common is enough: a need
      // for 3 or 7 is met by a pet that brings 7.
      const states = triggerType === ON_HOLDING ? [CANNOT_ACT] : against.get(id);
      if (!states) return [];
      return {
        what: `${String(pet.name)} ${String(name)}`,
        works: states.some((tag) => tags.includes(tag)),
      };
    });
  });
  expect(resting.filter(({ works }) => !works)).toEqual([]);
  expect(resting).not.toEqual([]);
});

test("only normal attacks take rage by the way: a move at all foes would keep all their great skills waiting", () => {
  const [RAGE, HIT, NORMAL] = [8, 2, 1];
  // A negative first value means that rage is taken and not given.
  const taking = rowsOf("VQBuffEffect")
    .filter(({ buffType, basePoint }) => buffType === RAGE && (basePoint as number[])[0] < 0)
    .map(({ buffID }) => buffID);
  const buffs = rowsOf("VQBuff").filter(
    ({ id, triggerType }) => triggerType === HIT && taking.includes(id),
  );
  expect(buffs.filter(({ triggerSubType }) => triggerSubType !== NORMAL)).toEqual([]);
  expect(buffs).not.toEqual([]);
});

test("a treasure takes rage from two foes at most: from all, no other would be worth its place", () => {
  const [CHANGE, RAGE, FOES] = [2, 5, 1];
  const skills = rowsOf("VQLingbao").flatMap(({ trueSkill }) => idsIn(trueSkill));
  const taking = rowsOf("VQSkillEffect").filter(
    ({ skillID, skillType, param1, basePoint }) =>
      skills.includes(Number(skillID)) &&
      skillType === CHANGE &&
      idsIn(param1).includes(RAGE) &&
      (basePoint as number[])[0] < 0,
  );
  // The rows are compared with copies of themselves that have the wanted target and limit, so a
  // failure shows just the cells that differ.
  const few = { target: FOES, targetNumLimit: 2 };
  expect(taking).toEqual(taking.map((row) => ({ ...row, ...few })));
  expect(new Set(taking.map(({ skillID }) => skillID)).size).toBe(4);
});

test("a beast's move adds to what its other skills, the treasures and the lamps bring", () => {
  const beasts = rowsOf("VQMythicalAnimals");
  const moves = idsOf([...beasts, ...rowsOf("VQMythicalAnimalsSkin")], "unlock_skill1");
  const beside = [...rowsOf("VQArtifact"), ...rowsOf("VQHorcrux2Level")];
  // A set, because the same skill may stand in several rows, as at the levels of a lamp, and would
  // then clash with itself.
  const others = new Set(idsOf(beside, "skill"));
  for (const move of moves) {
    // The pairs among the other skills are compared as well, not only those with the move. What
    // they put on the caster and on the camp is checked apart.
    expect(sharedBuffs([move, ...idsOf(beasts, "unlock_skill2")], ON_CASTER)).toEqual([]);
    expect(sharedBuffs([move, ...others], ON_CAMP)).toEqual([]);
  }
  expect(moves).not.toEqual([]);
});

test("each level of a skill is stronger than the last", () => {
  /** Points of rage are few, and whole: these stay alike for some levels. */
  const FEW = 50;
  // Sizes are compared without their sign, so that what takes from foes is measured like what
  // gives. Buffs with a single level or a small first value are left out.
  const levels = rowsOf("VQBuffEffect")
    .map(({ id, basePoint }) => ({ id, values: (basePoint as number[]).map(Math.abs) }))
    .filter(({ values }) => values.length > 1 && values[0] >= FEW);
  // Asks that no two levels are alike: 50, 60, 60 has three values but a set of two, and is
  // listed.
  expect(levels.filter(({ values }) => new Set(values).size < values.length)).toEqual([]);
  expect(levels.length).toBeGreaterThan(100);
});

test("no rise of a lingbao to the next quality makes its skill weaker", () => {
  // The quality that uses the first entry of `trueSkill`, so quality 4 uses the second.
  const BEGINS = 3;
  /** What the skill and its buffs do at a star, number by number. */
  const strengthsOf = (skill: number, star: number) => {
    // The list keeps the order of the sheets, the skill's effects first and then those of its
    // buffs, as it is compared place by place with the list of the next step. A star without a
    // value counts as 0.
    const buffs = buffsOf(skill, [...ON_CAMP, ...ON_CASTER, ...ON_FOES]);
    return [
      ...effectsOf(skill),
      ...rowsOf("VQBuffEffect").filter(({ buffID }) => buffs.includes(Number(buffID))),
    ].flatMap(({ basePoint }) => Math.abs((basePoint as number[]).at(star) ?? 0));
  };
  const rises = rowsOf("VQLingbao").flatMap(({ name, starLv, trueSkill }) => {
    // The ids of the steps begin with the hundreds of `starLv`: 300 takes those from 300 to 399.
    const steps = rowsOf("VQLingbaoStarLv").filter(
      ({ id }) => Math.floor(Number(id) / 100) === Number(starLv) / 100,
    );
    // As the first step is cut off, `at` points in `steps` to the one before the present step.
    return steps.slice(1).map(({ quality, star }, at) => {
      const [before, after] = [steps[at], { quality, star }].map((step) =>
        strengthsOf((trueSkill as number[])[Number(step.quality) - BEGINS], Number(step.star)),
      );
      return { at: `${name} ${quality}/${star}`, before, after };
    });
  });
  expect(rises.length).toBeGreaterThan(100);
  // One number that falls is enough, even if others rise.
  expect(rises.filter(({ before, after }) => after.some((one, at) => one < before[at]))).toEqual(
    [],
  );
});

test("each drum before the sandworm makes its blows count for more: the worm harms nobody", () => {
  const drums = rowsOf("VQGuildWorldBossDrum").map((row) => String(row.attribute_id));
  expect(drums.filter((key) => /^(DEF|HP|SPEED)_/.test(key))).toEqual([]);
  expect(drums).not.toEqual([]);
});

test.each([
  ["VQGemstone", "level", "prop"],
  ["VQGemstone2", "level", "prop"],
  ["VQGuildWonder", "wonder_level", "attribute"],
])("each level of %s gives more than the last", (sheet, level, gives) => {
  const rows = rowsOf(sheet);
  const amountOf = (row: NamedRow) => (row[gives] as [string, number][])[0][1];
  // Only a row with a higher level than the row above is compared, so the start of a new series is
  // passed over. For the first row the comparison is with NaN and false, which keeps `amountOf`
  // from reading a row that is not there.
  const alike = rows.filter(
    (row, at) =>
      Number(row[level]) > Number(rows[at - 1]?.[level]) && amountOf(row) <= amountOf(rows[at - 1]),
  );
  expect(alike).toEqual([]);
  expect(rows).not.toEqual([]);
});

test("a team's hall shows whom each column meets first, from left to right", () => {
  const byId = (sheet: string, key: string, id: unknown) =>
    rowsOf(sheet).find((row) => row[key] === id)!;
  const halls = rowsOf("VQTeamTreasure").filter(
    (row) => (row.monster_sign as unknown[]).length > 1,
  );
  for (const { monster_sign: signs, monster_room_id: waves } of halls) {
    // Only the first group of the room counts, since it is the one that is met first.
    const [first] = byId("VQTeamTreasureMon", "id", waves).monster_group as number[];
    const foes = byId("VQMonsterGroup", "group_id", first).monster as number[];
    // The first of a group stands in the middle.
    const met = [1, 0, 2].map((place) => byId("VQMonster", "id", foes[place]));
    // For a group of the monsters 7, 8 and 9 the signs must be those of 8, 7 and 9, each with name
    // and type.
    expect(signs).toEqual(met.map(({ name, monsterType }) => [name, monsterType]));
  }
  expect(halls).not.toEqual([]);
});

test("what is chosen in the pet tower and on the expedition, and what partners and fates teach, is felt: speed and a few points of shield win no fight", () => {
  // Ids of what partners and fates teach, matched below with the `buffID` of effects to find the
  // attributes they touch.
  const taught = new Set([
    ...rowsOf("VQFriendshipStar").map(({ skill }) => skill),
    ...rowsOf("VQFate").flatMap(({ buff1, buff2, buff3, buff4 }) => [buff1, buff2, buff3, buff4]),
    ...rowsOf("VQFateSetting").flatMap(({ skills1 }) => skills1),
  ]);
  const chosen = [
    ...rowsOf("VQBuffEffect").flatMap(({ buffID, param4 }) => (taught.has(buffID) ? param4 : [])),
    ...rowsOf("VQPetTowerTreasure").map(({ para1 }) => String(para1)),
    ...rowsOf("VQExpdTreasure").map(({ subtype1 }) => String(subtype1)),
  ];
  expect(chosen.filter((key) => /^(SPEED|SHIELD)/.test(String(key)))).toEqual([]);
  // Shows that keys were really gathered, and in the form that the pattern above expects.
  expect(chosen).toContain("ATK_MULTI");
});

test("a title opens five functions at most, and none later than a task leads to it", () => {
  const [TITLE, EVENT] = [2, 6];
  const [MAIN_LINE, GROWTH, RISEN, CLEARED] = [1, 3, 6, 15];
  const requireOf = (row: NamedRow) => row.require as [number, number][];
  const ofTitles = rowsOf("VQFunctionOpen").filter((row) => requireOf(row)[0][0] === TITLE);
  // Only functions that are switched on and wait for nothing but the title count towards its five.
  const titles = ofTitles
    .filter((row) => row.switch === 1 && requireOf(row).length === 1)
    .map((row) => requireOf(row)[0][1]);
  const crowded = titles.filter((title) => titles.filter((other) => other === title).length > 5);
  expect([...new Set(crowded)]).toEqual([]);

  const panels = new Map(rowsOf("VQGamePanel").map((row) => [row.id, row.funid]));
  // True if the function behind a panel asks for a higher title or a later event than the task's
  // reader has; the same one is early enough. The tasks of title 3 pass 5001 as their event, from
  // (2 * 3 - 1) * 1000 + 1.
  const opensLater = (panel: NamedRow[string], title: number, event: number) =>
    ofTitles.some(
      (row) =>
        row.id === panels.get(panel) &&
        requireOf(row).some(([type, least]) =>
          type === TITLE ? least > title : type === EVENT && least > event,
        ),
    );
  // A title follows on the boss of its number less one.
  const ofTitle = rowsOf("VQPlayerlevelTask").filter(({ level, jump_id }) =>
    opensLater(jump_id, Number(level), (2 * Number(level) - 1) * 1000 + 1),
  );
  // How far the main line has come. The filter below moves these on as it goes through the tasks,
  // so it depends on their order in the sheet.
  let [title, event] = [1, 0];
  const ofLine = rowsOf("VQTask").filter((row) => {
    if (row.task_type !== MAIN_LINE) return false;
    const reached = row.achieve_type === GROWTH && row.sub_type;
    // Moved on before the task's own place is checked: a task that asks for a title may lead to
    // what that very title opens.
    if (reached === RISEN) title = Number(row.param1);
    if (reached === CLEARED) event = Number(row.param1);
    return opensLater(row.direction, title, event);
  });
  expect([...ofTitle, ...ofLine].map(({ id }) => id)).toEqual([]);
});

test("an area tells what opens in it, and so do the notes of the same area", () => {
  const [TITLE, EVENT, EXPLORATIONS] = [2, 6, 7];
  /** Two chapters each. An area's title is that of its number, and the last boss opens nothing in his own. */
  const areaOf = ([type, least]: [number, number]) =>
    type === EVENT
      ? Math.floor((least - 2) / 2000)
      : type === EXPLORATIONS
        ? 3 // the 68th is in the second chapter of the third
        : type === TITLE
          ? least
          : 0;
  const told = rowsOf("VQFunctionOpen").filter((row) => row.switch === 1);
  const ofNotes = new Map(rowsOf("VQMojinNoteArea").map((row) => [row.id, row.function]));
  for (const { id, new_gameplay } of rowsOf("VQArea")) {
    // A function with several conditions opens in the area of the last of them. Title 2 and event
    // 7001 give 2 and 3, so it belongs to area 3.
    const opening = told.filter(
      ({ require }) => Math.max(...(require as [number, number][]).map(areaOf)) === id,
    );
    const shown = (new_gameplay ?? []) as number[];
    // Sorted copies, as the order does not matter and the shared rows must stay as they are.
    // Numbers are sorted as texts here, which does no harm since both sides are.
    expect(shown.toSorted()).toEqual(opening.map((row) => row.id).toSorted());
    expect(shown).toEqual(expect.arrayContaining((ofNotes.get(id) ?? []) as number[]));
  }
});

test("the pot's dots wait for the pot", () => {
  const [dots, pot] = [144, 1540].map((id) =>
    rowsOf("VQFunctionOpen").find((row) => row.id === id),
  );
  expect(dots?.require).toEqual(pot?.require);
});

test("a title that opens something is told by its name", () => {
  const nameOf = new Map(rowsOf("VQPlayerLevel").map((row) => [row.player_lv, row.lv_name]));
  const locked = ["VQBossTower", "VQBossWanted", "VQDailyLevel"].flatMap(rowsOf);
  const scored = rowsOf("VQSeasonScoreRule").filter(({ condition1 }) => condition1 === 106);
  // Pairs of a text and the number of the title it must name, which locked rows have as the second
  // part of `unlock`.
  const told = [
    ...locked.map((row) => [row.unlock_desc, (row.unlock as number[])[1]]),
    ...scored.map((row) => [row.desc, row.condition2]),
  ];
  expect(told.length).toBeGreaterThan(0);
  // The name must follow directly on 当上 or 升到. A title without a name would put "undefined" into
  // the pattern and so fail.
  for (const [words, title] of told)
    expect(words).toMatch(new RegExp(`(当上|升到)${nameOf.get(title)}`));
});

test("no skill that is paid for gives speed alone: it wins no fight", () => {
  const effects = rowsOf("VQBuffEffect");
  const ofSpeed = rowsOf("VQBuff").flatMap(({ id }) => {
    const own = effects.filter(({ buffID }) => buffID === id);
    // Buffs without effects are ruled out first, because `every` is true for an empty list. A list
    // with only SPEED becomes that very text, one with a second key does not.
    return own.length > 0 && own.every(({ param4 }) => String(param4) === "SPEED") ? [id] : [];
  });
  // What moves bring, a talent of the wind, the dog in low spirits.
  expect(ofSpeed).toEqual([50060, 62531, 63011]);
});

test.each([
  ["VQEquitmentMarkAffix", "prop"],
  ["VQEquitmentMarkResonance", "prop"],
  ["VQGemstone2", "prop"],
  ["VQCollectibleAffix", "prop_1"],
])("no row of %s gives speed alone, which adds no power either", (sheet, gives) => {
  const rows = rowsOf(sheet);
  const keysOf = (row: NamedRow) => (row[gives] as [string, number][]).map(([key]) => key);
  // A row with no keys at all would be listed too, as `every` is true for it.
  expect(rows.filter((row) => keysOf(row).every((key) => key.startsWith("SPEED")))).toEqual([]);
  const rates = rowsOf("VQPower").filter(({ attribute }) => String(attribute).startsWith("SPEED"));
  // Holds the second half of the title: if speed came to add power, or got a further rate, this
  // would fail.
  expect(rates.map(({ power_rate }) => power_rate)).toEqual([0, 0, 0, 0]);
});

test("the tip of a shop's coin names each shop that takes it", () => {
  // For each sheet of a shop, the words by which a coin's tip must name it.
  const shops = {
    VQArenaShop: "竞技场",
    VQArenaCrossShop: "跨服竞技场",
    VQKungfuShop: "周赛",
    VQLadderBattleShop: "天梯",
    VQGuildShop: "团里",
    VQExpdShop: "骰子远征",
    VQTravelShop: "旅行",
    VQPetTowerShop: "灵兽塔",
    VQFairybadgeShop: "名牌铺子",
    VQTeamChapterShop: "戏班铺子",
    VQHorcrux2Shop: "魂灯",
    VQRogueStore: "迷阵",
    VQShopwabao: "挖宝铺",
    VQShopArtifact: "兑换",
  };
  // Currencies are known by `define` and items by id. Both become strings, as the keys of the
  // coins do below, or a number would never find its tip.
  const tips = new Map(
    [...rowsOf("VQItem"), ...rowsOf("VQCurrency")].map((row) => [
      String(row.define ?? row.id),
      `${String(row.desc)}${String(row.desc2 ?? "")}`,
    ]),
  );
  const silent = Object.entries(shops).flatMap(([sheet, name]) => {
    const coins = rowsOf(sheet).flatMap(({ cost }) =>
      (cost as [unknown, number][]).map(([key]) => String(key)),
    );
    // GOLD is exempt, and each coin is listed once for a shop. A coin without any tip counts as
    // silent.
    return [...new Set(coins)]
      .filter((coin) => coin !== "GOLD" && !tips.get(coin)?.includes(name))
      .map((coin) => `${sheet}: ${tips.get(coin)}`);
  });
  expect(silent).toEqual([]);
});

test("what a lingbao or a partner says in short, his skill does", () => {
  const skills = new Map(rowsOf("VQSkillClient").map(({ id, desc }) => [id, String(desc)]));
  const untrue = [
    ...rowsOf("VQLingbao").filter(({ effectArea, trueSkill }) => {
      // Checked both ways: a skill for the whole team must be announced as such, and one that is
      // not must not be.
      const isForAll = skills.get((trueSkill as number[])[0])!.startsWith("全队");
      return isForAll !== (effectArea === "全队");
    }),
    ...rowsOf("VQFriendshipStar").filter(({ skill, skill_desc }) => {
      // The attribute that the skill's full text raises must stand in the short one. Where the
      // full text raises neither of the two, nothing is asked.
      const gain = skills.get(skill)?.match(/(攻击|防御)提高/)?.[1] ?? "";
      return !String(skill_desc).includes(gain);
    }),
  ];
  expect(untrue).toEqual([]);
});
