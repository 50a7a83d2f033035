import { expect, test } from "vitest";
import { ServerCounter } from "../client/message/enums";
import { type NamedRow, readSheets } from "./pack";

const sheets = readSheets();
const ATTRIBUTES: Record<string, string> = {
  攻击: "ATK",
  生命: "HP",
  防御: "DEF",
  速度: "SPEED",
  绝技伤害: "SKILL_DMG",
};
const GAIN = /(全队|全体)?(攻击|生命|防御|速度|绝技伤害)再?(?:提高|多|加|\+)([\d.]+)(%?)/g;
/** Its numbers are those of the buffs that a fate brings. */
const ELSEWHERE = ["VQFate"];
const KINDS = 4;

/** All pairs of a text and a number, however deep they lie, and the two columns of a tower's card, which is for all. */
function pairsOf(row: NamedRow): [string, number][] {
  const found: [string, number][] = [[`${String(row.para1)}_TEAM`, Number(row.para2)]];
  const look = (cell: unknown): void => {
    if (typeof cell !== "object" || cell === null) return;
    const entries: unknown[] = Array.isArray(cell) ? [cell] : Object.entries(cell);
    for (const [key, value] of entries as [unknown, unknown][])
      if (typeof key === "string" && typeof value === "number") found.push([key, value]);
    Object.values(cell).forEach(look);
  };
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
          const value = percent ? Math.round(Number(amount) * 100) : Number(amount);
          const isGiven = pairsOf(row).some(
            ([key, given]) =>
              key.startsWith(ATTRIBUTES[name]) && given === value && (!team || /TEAM/.test(key)),
          );
          if (!isGiven) wrong.push(`${sheet} ${row.id}: ${gain}`);
        }
  }
  expect(wrong).toEqual([]);
  expect(told).toBeGreaterThan(300);
});

test("the tomb's chests hold what they show, and all four kinds of pet equipment of each grade", () => {
  const pieces = new Map((sheets.get("VQPetEquipment") ?? []).map((row) => [row.id, row]));
  const kinds: Record<number, Set<unknown>> = {};
  const chests = sheets.get("VQAncientTombTreasure") ?? [];
  for (const { treasure_reward, treasure_rewardshow } of chests) {
    expect(treasure_rewardshow).toEqual(treasure_reward);
    for (const [id] of treasure_reward as [unknown, number][]) {
      const piece = pieces.get(id as number);
      if (piece) (kinds[Number(piece.grade)] ??= new Set()).add(piece.type);
    }
  }
  expect(Object.entries(kinds).map(([grade, { size }]) => [Number(grade), size])).toEqual(
    [2, 3, 4, 5, 6, 7, 8, 9].map((grade) => [grade, KINDS]),
  );
});

test("each errand brings more when those sent are well chosen", () => {
  const errands = sheets.get("VQExplorationTask") ?? [];
  const gains = errands.map(({ reward, rewardUp }) =>
    (reward as [unknown, number][]).some(([, count]) => (count * Number(rewardUp)) / 10_000 >= 1),
  );
  expect(new Set(gains)).toEqual(new Set([true]));
});

test("what is bought bears the name of its shelf, and each play has the screen of its name", () => {
  const rowsOf = (sheet: string) => sheets.get(sheet) ?? [];
  const products = new Map(rowsOf("VQRecharge").map((row) => [row.id, row.name]));
  for (const { name, rechargeID, recharge_id = rechargeID } of [
    ...rowsOf("VQHuoshopGift"),
    ...rowsOf("VQAreaGift"),
  ])
    if (recharge_id) expect(products.get(recharge_id as number)).toBe(name);
  const screens = rowsOf("VQGamePanel").map((row) => row.name);
  for (const { name } of rowsOf("VQGamePlay")) expect(screens).toContain(name);
});

/** The rows of all activities of a kind, with the group that joins tasks and their track. */
function entriesOf(kind: string): NamedRow[] {
  const activities = new Map(sheets.get("VQActivity1")?.map((row) => [row.id, row]));
  return (sheets.get("VQActivity2") ?? [])
    .map((row) => ({ ...activities.get(row.activityId), ...row }))
    .filter(({ trigger }) => trigger === kind);
}

const dayTasks = entriesOf("Task").map((row) => ({ ...row, mission: row.limit, exp: row.score }));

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
])("the last reward of %s needs no guild, friend or team", (_, track, goals, goal, tasks) => {
  const { TeamRealms, FriendGifts } = ServerCounter;
  const isAlone = ({ mission }: NamedRow) =>
    Number(mission) < TeamRealms || Number(mission) > FriendGifts;
  const beyondReach = goals!.filter((row) => {
    // Where tasks give no points, the track counts something else.
    const own = tasks!.filter((task: NamedRow) => task[track] === row[track] && task.exp);
    const points = own.filter(isAlone).reduce((sum, { exp }) => sum + Number(exp), 0);
    return own.length > 0 && points < Number(row[goal]);
  });
  expect(beyondReach).toEqual([]);
  expect(tasks!.some((task: NamedRow) => !isAlone(task))).toBe(true);
});
