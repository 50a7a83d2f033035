/*
 * Holds dialogues, chat, guides, gifts and the looks of monsters against the course of the story.
 * Before the tests run, `met` is filled once from the dialogue groups with the earliest event at
 * which each speaker is heard. The tests on strangers turn each occasion into an event number too,
 * so that both can be compared. The others pair events, rooms, monsters and skins by their ids,
 * and return the offenders by name so that a failure says where to look.
 */
import { expect, test } from "vitest";
import { ExploreEventType, SkillEffectType } from "../client/message/enums";
import { campGates } from "../client/src/module/VQMainCampsite/campGates";
import { actOf } from "../client/src/module/VQLevel/rules";
import * as sayings from "../server/features/chat/sayings";
import { actOfTopics } from "../server/features/chat/topics";
import { type NamedRow, readSheets } from "./pack";

const sheets = readSheets();
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];
const byId = (sheet: string) => new Map(rowsOf(sheet).map((row) => [row.id, row]));

const lines = byId("VQDialog");
const groups = byId("VQDialogGroup");
const functions = byId("VQFunctionOpen");
const sideEvents = byId("VQExploreSideEvent");

/** Groups of the story's own points: this or twice this, and the event. */
const STORY = 100_000;
/** Those whom the story greets as strangers. All others the town has long known. */
const STRANGERS = ["石敢", "小鱼", "铁心", "云娘", "木生", "阿九", "何翁"];

/**
 * An unknown group gives an empty list; a line id without a row gives undefined in its place.
 */
const speakers = (group: unknown): unknown[] =>
  ((groups.get(group as number)?.dialog_id ?? []) as number[]).map((id) => lines.get(id)?.title);

/** A title follows on the boss of its number less one. */
const eventOfTitle = (title: number): number => (2 * title - 1) * 1000 + 1;

/** What opens by a number of explorations has no place in the story, and is left out. */
function eventOfFunction(id: unknown): number {
  const needs = (functions.get(id as number)?.require ?? []) as [number, number][];
  // Type 2 names a title: title 3 gives (2 * 3 - 1) * 1000 + 1 = 5001. Type 6 is an event already.
  // Any other need gives Infinity, which is never earlier than a meeting, and so takes the
  // function out of the comparison.
  const events = needs.map(([type, least]) =>
    type === 2 ? eventOfTitle(least) : type === 6 ? least : Infinity,
  );
  // The latest need counts. The 0 lets a function without needs open at the very start; `Math.max`
  // of nothing would be -Infinity.
  return Math.max(0, ...events);
}

function eventOfSide({ openConditionType: type, openConditionSubType: of }: NamedRow): number {
  // Type 14 names another side event and takes its point in the story, so a chain of these must
  // end at a row of a different type.
  if (type === 14) return eventOfSide(sideEvents.get(of as number)!);
  return type === 15 ? Number(of) : eventOfTitle(Number(of));
}

/** By whom: the first event at which he speaks. */
const met = new Map<unknown, number>();
for (const id of groups.keys()) {
  const event = Number(id) % STORY;
  // Keeps groups 100000 to 299999. The remainder drops the offset, so 105001 and 205001 both
  // belong to event 5001.
  if (Number(id) < STORY || Number(id) >= 3 * STORY) continue;
  for (const name of speakers(id)) met.set(name, Math.min(event, met.get(name) ?? event));
}

test("the town's chat names nobody whom its listener has not met", () => {
  // Takes every quoted piece of the module's JSON at whatever depth, property names included.
  const said = JSON.stringify(sayings).match(/"[^"]+"/g) ?? [];
  const early = said.filter((text) =>
    STRANGERS.some(
      (name) => text.includes(name) && actOfTopics(text) < actOf(Math.floor(met.get(name)! / 1000)),
    ),
  );
  expect(said.length).toBeGreaterThan(100);
  expect(early).toEqual([]);
});

test("the storyteller asks the whole chat about nothing beyond the first land", () => {
  const lands = rowsOf("VQExploreWorldMap").flatMap(({ id, name }) =>
    id === 1 ? [] : [`${name}`],
  );
  const asked = rowsOf("VQQuestion").flatMap((row) =>
    row.group === 2 ? [JSON.stringify(row)] : [],
  );
  // Neither list may be empty, or the last check would pass without comparing anything.
  expect(Math.min(asked.length, lands.length)).toBeGreaterThan(0);
  const isBeyond = (text: string) =>
    actOfTopics(text) > 3 || lands.some((land) => text.includes(land));
  expect(asked.filter(isBeyond)).toEqual([]);
});

test("from the tenth act on somebody speaks at least at every tenth point", () => {
  const way = rowsOf("VQExploreEventSpecial").flatMap(({ id }) => {
    const event = Number(id);
    return event > 20_000 && event < STORY ? event : [];
  });
  // A point counts as told if it has a group under either offset.
  const told = way.map((event) => [STORY, 2 * STORY].some((first) => groups.has(first + event)));
  // The window is the point itself and up to nine before it: index 12 looks at 3 to 12. It is
  // shorter at the start, so the very first point must have a speaker of its own.
  const silent = way.filter((_, at) => !told.slice(Math.max(0, at - 9), at + 1).includes(true));
  expect(way.length).toBeGreaterThan(1000);
  expect(silent).toEqual([]);
});

test("nobody talks to the player before the story has met him as a stranger", () => {
  const guides = rowsOf("VQNoviceGuide").filter((row) => row.func_open && row.add_dialog_id);
  // Each entry gives the name for the report, the event from which the talk can come, and those
  // who speak in it.
  const talks: [what: string, event: number, names: unknown[]][] = [
    ...campGates.map(({ name, type, dialog }): (typeof talks)[0] => [
      name,
      eventOfFunction(type),
      speakers(dialog),
    ]),
    ...guides.map((row): (typeof talks)[0] => [
      `guide ${row.id}`,
      eventOfFunction(row.func_open),
      [lines.get(row.add_dialog_id as number)?.title],
    ]),
    ...rowsOf("VQExploreSideEvent").map((row): (typeof talks)[0] => [
      `side line ${row.id}`,
      eventOfSide(row),
      [...speakers(row.dialog), ...speakers(row.exploreSideEventId)],
    ]),
    // Only a title has its place in the story. What else brings an offer may do so on the first evening.
    ...rowsOf("VQDynamicGift").map((row): (typeof talks)[0] => [
      `gift ${row.id}`,
      row.type === 1 ? eventOfTitle(Number(row.below)) : 0,
      [row.npc],
    ]),
  ];
  // A talk at the very event of the first meeting is allowed; only an earlier one is reported.
  const early = talks.flatMap(([what, event, names]) =>
    STRANGERS.filter((name) => names.includes(name) && event < met.get(name)!).map(
      (name) => `${what}: ${name}`,
    ),
  );
  expect(early).toEqual([]);
  // A stranger missing from `met` would slip through above, because a comparison with undefined is
  // false.
  expect(STRANGERS.filter((name) => !met.has(name))).toEqual([]);
});

test("every fight on the way has its own monster; of a land's monsters, the one that talks there is the one fought", () => {
  const events = rowsOf("VQExploreEventSpecial");
  // The id without its last two digits: monsters 1203 and 1217 both give 12.
  const landOf = (monster: unknown) => Math.floor(Number(monster) / 100);
  const wrong = rowsOf("VQExploreRoom").flatMap(({ id: room, monsterSet }) => {
    const fought = (monsterSet ?? []) as number[];
    const fights = events.filter(
      ({ room_id, type, mainLevel }) =>
        room_id === room && type !== ExploreEventType.Dialogue && !mainLevel,
    );
    // Fights and monsters are paired by position below, which needs equal counts. A room without
    // such fights is let through, whatever its `monsterSet` holds.
    if (fights.length > 0 && fights.length !== fought.length) return [`room ${room}`];
    return fights.flatMap(({ id }, at) => {
      const land = rowsOf("VQMonster").filter((one) => landOf(one.id) === landOf(fought[at]));
      return [STORY, 2 * STORY].flatMap((first) => {
        const names = speakers(first + Number(id));
        const talking = land.filter(({ name }) => names.includes(name));
        // Passes if no monster of this land speaks, or if one of those who speak is the one
        // fought. Monsters may share a name, so the id decides.
        return talking.length === 0 || talking.some((one) => one.id === fought[at])
          ? []
          : [`event ${id}`];
      });
    });
  });
  expect(wrong).toEqual([]);
});

test("at a talk on the way no monster speaks afterwards who was not there before", () => {
  const monsters = new Set<unknown>(rowsOf("VQMonster").map(({ name }) => name));
  const talks = rowsOf("VQExploreEventSpecial").filter(
    ({ type }) => type === ExploreEventType.Dialogue,
  );
  const strange = talks.flatMap(({ id }) => {
    // The group at the first offset is the talk before, the one at twice the offset the talk
    // afterwards.
    const before = speakers(STORY + Number(id));
    return speakers(2 * STORY + Number(id))
      .filter((name) => monsters.has(name) && !before.includes(name))
      .map((name) => `event ${id}: ${name}`);
  });
  expect(talks.length).toBeGreaterThan(50);
  expect(strange).toEqual([]);
});

test("in the labyrinth the traps look like enemies, and what helps or lets pass does not", () => {
  const [monsters, skins] = [byId("VQMonster"), byId("VQSkin")];
  // The path of the skin decides, not the kind of monster. A skin without a row counts as no
  // enemy.
  const isEnemy = ({ monsterId }: NamedRow) => {
    const { skin } = monsters.get(monsterId as number)!;
    return String(skins.get(skin as number)?.res).startsWith("monster/");
  };
  const helpers = ["NewBoon", "Recover", "Reward", "Door", "Portal"];
  expect(helpers.flatMap((kind) => rowsOf(`VQRogue${kind}`).filter(isEnemy))).toEqual([]);
  expect(rowsOf("VQRogueTrap").every(isEnemy)).toBe(true);
});

test("whom a pet calls into a fight does not look like an enemy", () => {
  const [monsters, skins] = [byId("VQMonster"), byId("VQSkin")];
  const calls = rowsOf("VQSkillEffect").filter(
    ({ skillType }) => skillType === SkillEffectType.Summon,
  );
  // `param4` of a summoning effect lists monster ids; each must have a row, or the lookup of its
  // skin throws.
  const called = calls.flatMap(({ param4 }) => param4 as number[]);
  const looks = called.map((id) => skins.get(monsters.get(id)!.skin as number)?.res);
  expect(looks.filter((look) => !String(look).startsWith("pet/"))).toEqual([]);
  expect(called.length).toBeGreaterThan(0);
});
