/*
 * Plays fights through a test server, largely by the commands a client would send. Each test sets
 * up its own arena(), which enters a small mode under KIND, collects its settlements in `outcomes`
 * and hands back helpers to open and end fights. The first tests follow such a fight from opening
 * to settlement; others run computeFight on a lineup directly, send in reports of duels, or climb
 * the real ladders. The expected results rest on the game's own tables, so a change of balance can
 * break them.
 */
import { expect, test } from "vitest";
import {
  eCmdType,
  type FightInputs,
  type FightResult,
  fromJson,
} from "../../../client/message/commands";
import {
  ActorType,
  enumTaskType,
  eTeamtype,
  FightEndCode,
  FightRecordType,
  FightStep,
  ReportedFight,
  TurnInput,
} from "../../../client/message/enums";
import { JoinNewSceneC2GS, NewFightEndC2GS } from "../../../client/message/game/FightMsg";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { successorOf } from "../../../testing/server";
import { grant } from "../../players";
import { Refused } from "../../refuse";
import {
  againstLevel,
  againstPlayer,
  computeFight,
  expectReport,
  type FightOutcome,
  findFightRecord,
  keepFightRecord,
  onJoinScene,
  onServerFight,
} from ".";

const KIND = eTeamtype.qinlingTrial;
/**
 * Rows of the main levels. The player of arena() has to win the first and lose the second, or the
 * sums below no longer hold.
 */
const [EASY, HOPELESS] = [1, 27012];
const PRIZE = 7;

/** A mode in a few lines: the row is a main level. */
function arena() {
  const { server } = freshStart();
  const outcomes: FightOutcome[] = [];
  onServerFight(server, KIND, (player, { row }) => ({
    fight: againstLevel(player, row),
    record: FightRecordType.GongFu,
    settle(outcome) {
      outcomes.push(outcome);
      return { reward: outcome.isWin ? grant(player, [["GOLD", PRIZE]]) : undefined };
    },
  }));
  const { player, ask } = connectRival(server, { account: "阿满", lingbao: [5001, 5004, 5006] });
  // `inputs` is unknown so that malformed lists can be sent too; they travel as JSON text beside
  // the numbers.
  const open = (row: number, step = FightStep.Open, inputs: unknown = []) =>
    ask(eCmdType.teamFight, [KIND, row, 0, 0, step], [JSON.stringify(inputs)]);
  const end = (row: number, code: FightEndCode, isVoid = 0) =>
    server.act(player, eCmdType.teamFightEnd, [KIND, row, code, isVoid], []);
  return { server, player, ask, open, end, outcomes };
}

const resultOf = ({ value1 }: { value1: (string | undefined)[] }): FightResult =>
  JSON.parse(value1[1] ?? "");

test.each([
  { row: EASY, code: FightEndCode.Normal, paid: PRIZE },
  { row: EASY, code: FightEndCode.Skip, paid: PRIZE },
  { row: EASY, code: FightEndCode.Cancel, paid: 0 },
  { row: HOPELESS, code: FightEndCode.Normal, paid: 0 },
])("level $row ended with $code pays $paid, and a second end is refused", ({ row, code, paid }) => {
  const { player, open, end, outcomes } = arena();
  const before = player.data.currency.GOLD;
  // Nothing is open yet. A truthy answer is a refusal, a falsy one an accepted end.
  expect(end(row, code)).toBeTruthy();
  open(row);
  // Naming the wrong row must leave the open fight standing, or the next end would be refused as
  // well.
  expect(end(row + 1, code)).toBeTruthy();
  expect(end(row, code)).toBeFalsy();
  expect(end(row, FightEndCode.Normal)).toBeTruthy();
  // A cancelled or lost fight pays nothing but is still settled, hence one outcome in each case.
  expect([player.data.currency.GOLD - before, outcomes.length]).toEqual([paid, 1]);
});

test("an input changes the fight from its turn on, whatever has become of the player meanwhile", () => {
  const { player, open, end, outcomes } = arena();
  const [first] = resultOf(open(27003)).turns;
  // The lineup was taken at the opening, so this hundredfold attack must not show in the
  // recomputed fight.
  player.data.propFight.ATK *= 100;
  const inputs = [{ frame: 9, input: TurnInput.AutoCast }];
  const again = resultOf(open(27003, FightStep.Recompute, inputs));
  // Frames count from 0: an input at frame 9 leaves turns 0 to 8 as they were.
  expect(again.turns[0].slice(0, 9)).toEqual(first.slice(0, 9));
  expect(again.turns[0]).not.toEqual(first);
  end(27003, FightEndCode.Normal);
  // `again` came as JSON, so the settled result takes the same way before the two are compared.
  expect(JSON.parse(JSON.stringify(outcomes[0].result))).toEqual(again);
});

test.each([
  { step: FightStep.Recompute, inputs: [], refusal: Refused.Outdated },
  { step: FightStep.Open, inputs: [{ frame: -1, input: 1 }], refusal: Refused.BadRequest },
  { step: FightStep.Open, inputs: [{ frame: 1, input: 99 }], refusal: Refused.BadRequest },
  { step: FightStep.Open, inputs: [null], refusal: Refused.BadRequest },
])("step $step with $inputs is refused", ({ step, inputs, refusal }) => {
  // No fight has been opened before this call, so even a well-formed Recompute has nothing to work
  // on.
  expect(arena().open(EASY, step, inputs).refusal).toBe(refusal);
});

test("a fight that is taken over keeps its dice and its lineup, a new one does not", () => {
  const { player, open, end } = arena();
  const first = resultOf(open(27003));
  // The 1 marks the end as void, after which the fight can still be taken over with its old seed
  // and lineup.
  end(27003, FightEndCode.Cancel, 1);
  player.data.propFight.ATK *= 100;
  expect(resultOf(open(27003, FightStep.TakeOver))).toEqual(first);
  expect(resultOf(open(27003))).not.toEqual(first);
});

test("a record is found under its kind only, also after a restart, until 64 more have come", () => {
  const { server, ask, open, end, outcomes } = arena();
  const played = resultOf(open(EASY));
  end(EASY, FightEndCode.Normal);
  const id = outcomes[0].recordId ?? "";
  const { value1 } = ask(eCmdType.fightRecord, [FightRecordType.GongFu], [id]);
  expect(fromJson(value1[2])).toEqual(played);
  // The same id under another kind finds nothing, although the record itself is still kept.
  expect(ask(eCmdType.fightRecord, [FightRecordType.GuildGVG], [id]).refusal).toBeTruthy();
  const restarted = successorOf(server);
  expect(fromJson(findFightRecord(restarted, FightRecordType.GongFu, id))).toEqual(played);
  // The first record is number 1 and these are 2 to 65. Its kind has 64 places and 65 % 64 is 1,
  // so only the last of them overwrites it; number 2 survives.
  const others = Array.from({ length: 64 }, () =>
    keepFightRecord(restarted, FightRecordType.GongFu, { ...played, turns: [] }),
  );
  expect(() => findFightRecord(restarted, FightRecordType.GongFu, id)).toThrow();
  expect(fromJson(findFightRecord(restarted, FightRecordType.GongFu, others[0])).turns).toEqual([]);
});

test("a big skill tapped for a turn in which the foe's comes first is cast in the one after", () => {
  const { player } = arena();
  const lineup = againstPlayer(player, player);
  // The uids are negated to match castersOf, which keeps only skill actions whose uid is below
  // zero.
  const [red, blue] = [lineup.red, ...lineup.blue].map(
    (camp) => -camp.find(({ type }) => type === ActorType.Hero)!.uid,
  );
  const castersOf = (seed: number, inputs: FightInputs) =>
    computeFight(lineup, seed, inputs).result.turns[0].map(({ actions }) =>
      actions.flatMap((action) => ("skill" in action && action.uid < 0 ? action.uid : [])),
    );
  for (let seed = 1; seed < 50; seed++) {
    // Without inputs Blue taps nothing, so this finds the first turn in which Red casts by
    // himself.
    const frame = castersOf(seed, []).findIndex((casters) => casters.includes(red));
    // Blue now taps for that very turn. If Red still casts in it, he came first, and computeFight
    // hands the overtaken tap to the next turn.
    const casters = castersOf(seed, [{ frame, input: TurnInput.CastBigSkill1 }]);
    if (!casters[frame].includes(red)) continue; // Blue has the first hand
    return expect(casters[frame + 1]).toEqual([blue]);
  }
  // Keeps the test from passing when no seed from 1 to 49 gives the wanted order.
  throw new Error("Red never has the first hand");
});

test("the next team meets what the first has left", () => {
  const { player } = arena();
  const lineup = againstLevel(player, HOPELESS);
  // The same team goes in twice. It must lose the first time, since computeFight stops at the
  // first win and would then give one list of turns.
  const { statistics, result } = computeFight(
    { ...lineup, blue: [...lineup.blue, ...lineup.blue] },
    1,
  );
  const [first, second] = statistics.map(({ red }) => red.reduce((hp, one) => hp + one.lastHP, 0));
  expect(result.turns).toHaveLength(2);
  expect(second).toBeLessThan(first);
});

test("a blessing wears off with the fights that the blessed hero has fought, or left", () => {
  const { player, open, end } = arena();
  const fate = player.data.userFateData;
  const leftAfter = (code: FightEndCode, isVoid = 0) => (end(EASY, code, isVoid), fate.buffTime);
  // Opened before the blessing is put on, so its lineup has none and its end leaves buffTime at 3.
  open(EASY);
  Object.assign(fate, { fateId: 1, level: 1, isApply: 1, buffTime: 3 });
  expect(leftAfter(FightEndCode.Normal)).toBe(3);
  open(EASY);
  expect(leftAfter(FightEndCode.Cancel, 1)).toBe(3);
  open(EASY);
  expect(leftAfter(FightEndCode.Cancel)).toBe(2);
  open(EASY);
  expect(leftAfter(FightEndCode.Skip)).toBe(1);
});

test("one report is taken for each fight that has been opened, whatever else is open beside it", () => {
  const { server, player } = arena();
  const reports: unknown[] = [];
  const taskType = enumTaskType.type_arena2;
  onJoinScene(server, taskType, () => ({
    opponent: player,
    settle: (isWin) => reports.push(isWin),
  }));
  const { Duel, Contest } = ReportedFight;
  // True means refused: act gives undefined for a report that was taken.
  const report = (fight: ReportedFight) =>
    server.act(player, NewFightEndC2GS.with({ isWin: true, fight })) !== undefined;
  expect(report(Duel)).toBe(true);
  server.act(player, JoinNewSceneC2GS.with({ taskType }));
  expectReport(player, Contest, againstLevel(player, 1), () => reports.push("contest"));
  // Each kind is awaited under its own key, so opening the contest does not displace the duel, and
  // each is used up by one report.
  expect([Duel, Duel, Contest, Contest].map(report)).toEqual([false, true, false, true]);
  expect(reports).toEqual([true, "contest"]);
});

test.each([
  { power: 0.5, counts: true },
  { power: 1.1, counts: true }, // one fight of twenty
  { power: 2, counts: false },
])("a reported win over a foe of $power times the power counts: $counts", ({ power, counts }) => {
  const { server, player } = arena();
  // The first resident with at least this share of the player's power, so the factor is a lower
  // bound.
  const rival = server.residents.find(
    ({ data }) => data.combatPower >= player.data.combatPower * power,
  )!;
  const reports: boolean[] = [];
  const settle = (isWin: boolean) => reports.push(isWin);
  onJoinScene(server, enumTaskType.type_arena2, () => ({ opponent: rival, settle }));
  // A report uses up its duel, so each round joins anew. A reported loss stays a loss whatever the
  // powers.
  for (const isWin of [true, false]) {
    server.act(player, JoinNewSceneC2GS.with({ taskType: enumTaskType.type_arena2 }));
    server.act(player, NewFightEndC2GS.with({ isWin }));
  }
  expect(reports).toEqual([counts, false]);
});

test("the last main level pays once, and a tower is climbed layer by layer", () => {
  const { server, player, ask } = arena();
  const fight = (kind: eTeamtype, row: number) => {
    const { refusal } = ask(eCmdType.teamFight, [kind, row]);
    // Sent even if the opening was refused; then there is no fight to settle and nothing is paid.
    server.act(player, eCmdType.teamFightEnd, [kind, row, FightEndCode.Skip], []);
    return refusal;
  };
  // The last level has no successor, so mainLevelId stays on it and the second try meets the check
  // for cleared levels instead of the one for outdated rows.
  player.data.playerData.mainLevelId = 26001;
  expect([26001, 26001, 1].map((row) => fight(eTeamtype.mainLevel, row))).toEqual([
    0,
    "已通关",
    Refused.Outdated,
  ]);
  const locked = Refused.LayerLocked;
  // A tower begins at layer 0 and takes only the next one: layer 2 is locked until layer 1 is won,
  // and a won layer is locked again.
  expect([1002, 1001, 1001, 1002].map((row) => fight(eTeamtype.mainTower, row))).toEqual([
    locked,
    0,
    locked,
    0,
  ]);
});
