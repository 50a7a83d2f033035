/** What the lookups rely on without testing it. Each rule gives the faults that it finds. */
import { enumItemType, FunctionConditionType } from "../client/message/enums";
import type { MazeLayout } from "../client/src/module/VQExploreSideTower/rules";
import type { Base } from "../client/src/tbl/Base";
import type { tbl } from "../client/src/tbl/tblMax";

export type SheetName = keyof typeof tbl;
export type Row<S extends SheetName> = InstanceType<(typeof tbl)[S]>;
/**
 * Leaves out what a row inherits from Base and any key that is no string, so that a misspelt
 * column in a rule fails to compile.
 */
export type Column<S extends SheetName> = Exclude<keyof Row<S>, keyof Base> & string;

/** The rows of a sheet by column name, in the order in which they load. */
export type RowsOf = <S extends SheetName>(sheet: S) => Row<S>[];
/**
 * An empty list means that the rule holds.
 */
export type Rule = (rowsOf: RowsOf) => string[];

/** A rule about each row; `holds` also gets the rows before it. */
export function each<S extends SheetName>(
  sheet: S,
  claim: string,
  holds: (row: Row<S>, at: number, rows: Row<S>[], rowsOf: RowsOf) => boolean,
): Rule {
  // flatMap drops the empty array of a sound row and takes in the bare string of a faulty one.
  // Rows are told from 1, so index 2 reads "row 3". An empty sheet has no faults.
  return (rowsOf) =>
    rowsOf(sheet).flatMap((row, at, rows) =>
      holds(row, at, rows, rowsOf) ? [] : `${sheet}, row ${at + 1}: ${claim}`,
    );
}

/**
 * Makes place and number interchangeable: the row numbered n stands at index n - 1. With 1, 2, 4,
 * 5 the third row and the fourth are both reported, since each is measured by its own place.
 */
function counted<S extends SheetName>(sheet: S, column: Column<S>): Rule {
  return each(sheet, `${column} counts from 1 without gaps`, (row, at) => row[column] === at + 1);
}

/** A tier's threshold is a number, or the lower end of a range. `within` starts the order anew. */
function rising<S extends SheetName>(sheet: S, column: Column<S>, within?: Column<S>): Rule {
  // A plain 5 and a range [5, 9] both give 5. An empty range gives NaN, which is below nothing, so
  // the comparison fails and the row is reported.
  const threshold = (row: Row<S>) => Number([row[column]].flat()[0]);
  return each(sheet, `${column} rises from row to row`, (row, at, rows) => {
    // Finds the nearest earlier row of the same group, so groups may be mixed. With type 1 at 10,
    // type 2 at 5 and type 1 at 20, the last is compared with 10. Equal thresholds are a fault.
    const before = rows.findLast(
      (other, i) => i < at && (!within || other[within] === row[within]),
    );
    return !before || threshold(before) < threshold(row);
  });
}

/** What asks for a higher role level than there is would stay shut for ever. */
function withinReach<S extends SheetName>(sheet: S, column: Column<S>): Rule {
  return each(sheet, `${column} is a level that a role reaches`, (row, _at, _rows, rowsOf) => {
    // A blank cell asks for level 0, which passes. The highest level is the id of the last row of
    // VQRoleGrade, so that sheet must not be empty and its highest level must stand last.
    return Number(row[column] ?? 0) <= rowsOf("VQRoleGrade").at(-1)!.id;
  });
}

function sourceFirst<S extends "VQSkill" | "VQBuff">(sheet: S): Rule {
  return each(sheet, "a clone stands after its source", (row, at, rows) => {
    // One pass in load order can thus copy a source that it has already met. A clone whose source
    // does not exist, or which names itself, is reported as well.
    return !row.clone || rows.some((source, i) => source.id === row.clone && i < at);
  });
}

function groupsOf<S extends SheetName>(sheet: S, column: Column<S>, size: number): Rule {
  return each(sheet, `each ${column} has ${size} rows`, (row, _, rows) => {
    // Counts over the whole sheet, so the rows of a group need not be neighbours. A group that is
    // one short reports each of its rows: 11 faults for a sequence of 11.
    return rows.filter((other) => other[column] === row[column]).length === size;
  });
}

/** Two sheets tell of one thing: whoever meets it in both reads one name. */
function namedLike<S extends SheetName, Other extends SheetName>(
  sheet: S,
  column: Column<S>,
  other: Other,
  name: Column<Other>,
): Rule {
  return each(sheet, `${column} is the ${name} of ${other}`, (row, _at, _rows, rowsOf) => {
    // Rows are matched by id, not by place. A row without a counterpart in the other sheet passes.
    const same = rowsOf(other).find((one) => Reflect.get(one, "id") === Reflect.get(row, "id"));
    return !same || row[column] === (same[name] as unknown);
  });
}

type Pairs = readonly (readonly [key: string, value: number])[];

/** The sum of what a magic weapon takes from a row. */
const weaponGains = ({ prop, specialProp }: Row<"VQAntique">, pairs: Pairs): number =>
  pairs.reduce(
    (sum, [key, value]) => (prop.includes(key) || specialProp.includes(key) ? sum + value : sum),
    0,
  );

export const RULES: Rule[] = [
  counted("VQTreasureChat", "id"),
  counted("VQMapbossChat", "id"),
  counted("VQTeamChallengeChat", "id"),
  counted("VQGuildForbiddenLandBossChat", "id"),
  counted("VQTeamChallengeMa", "id"),
  counted("VQTeamChallengeRank", "id"),
  counted("VQTeamChapter", "id"),
  counted("VQTeamChapterTask", "id"),
  counted("VQActivitymine", "id"),
  counted("VQArenaGroup", "id"),
  counted("VQEtaskfresh", "id"),
  counted("VQPlayerLevel", "player_lv"),
  counted("VQGuildLevel", "id"),
  counted("VQTreasurepot", "pot_lv"),

  rising("VQDailyExplore", "id"),
  rising("VQAntiqueSacrificeExp", "id"),
  rising("VQTravelWeekreward", "id"),
  rising("VQPartnerInteractIntimacy", "id"),
  rising("VQPartnerTurntableAdd", "id"),
  rising("VQPlayerlevelGift", "unlock_level"),
  rising("VQArenaGroup", "duan_exp"),
  rising("VQTeamChapter", "opencondition"),
  rising("VQTeamChallengeRank", "rank"),
  rising("VQTeamChallengeMa", "proportion"),
  rising("VQActivitymineShop", "layer"),
  rising("VQHorcrux2Prayer", "appear"),
  rising("VQMirageCar", "pet"),
  rising("VQMirageCarGift", "need"),
  rising("VQMirageCarGift", "together_need"),
  rising("VQGuildRuinHunt", "title_level"),
  rising("VQGuildWorldMvpReward", "pointInterval"),
  rising("VQGuildWorldGoldenPig", "pointinterval", "type"),
  rising("VQGuildWonder", "wonder_level", "type"),
  rising("VQTurntableTime", "need"),
  rising("VQAreaReward", "star", "mapId"),
  rising("VQSeasonBattlepassLevel", "level", "season"),
  rising("VQMainTower", "landlayer", "landtype"),
  rising("VQFriendshipLevel", "level", "npc_id"),

  withinReach("VQMainLevel", "need_grade"),
  withinReach("VQMainTower", "need_grade"),
  withinReach("VQAntiqueLv", "grade_limit"),
  withinReach("VQArtifactLv", "lvLimit"),
  withinReach("VQEquipmentMarkLevel", "role_level"),
  withinReach("VQGuildMaster", "firstlevel"),

  namedLike("VQGemstone", "name", "VQItem", "name"),
  namedLike("VQAntique", "name", "VQItem", "name"),
  namedLike("VQArtifact", "name", "VQItem", "name"),
  namedLike("VQLingbao", "name", "VQItem", "name"),
  namedLike("VQMojinNoteFunction", "name", "VQFunctionOpen", "desc"),
  each("VQFunctionOpen", "it opens under its name", ({ desc, title }) => !title || title === desc),

  sourceFirst("VQSkill"),
  sourceFirst("VQBuff"),
  groupsOf("VQBoomRoulette", "grade", 9),
  groupsOf("VQTurntable", "sequence", 12),

  // A cell that nobody comes to would keep its maze from ever ending.
  each("VQExploreSideFB", "the ways from pos lead to each node, and nowhere else", (row) => {
    const layout = row.node as unknown as Partial<MazeLayout>;
    const reached = new Set([row.pos.join("_")]);
    // A Set hands out entries that are added while it is walked, so this loop spreads from pos
    // until no new cell turns up. Repeats are dropped, and ways that lead in a circle still end.
    for (const cell of reached)
      for (const next of layout[cell]?.nextXY ?? []) if (next) reached.add(next);
    const cells = Object.keys(layout);
    // Equal size alone is not enough: with nodes A, B, C and reached cells A, B, D both count 3,
    // but C is never reached. The two tests together mean the same set.
    return cells.length === reached.size && cells.every((cell) => reached.has(cell));
  }),
  each("VQExploreSideEventRoulette", "a roulette has 22 rewards", (row) => row.bonus.length === 22),
  each("VQPet", "a pet's id is 10000 or more", (row) => row.id >= 10000),
  each("VQPet", "a pet has a name, a reborn one too", (row) => Boolean(row.name)),
  // A reborn pet stands before its chain, so that composing ends at the step below it.
  each(
    "VQPet",
    "a pet stands after its predecessor, a reborn one before",
    (row, at, rows, rowsOf) => {
      const reborn = rowsOf("VQPetRebirth").some((rebirth) => rebirth.rebirth_id === row.id);
      const from = rows.findIndex((pet) => pet.id === row.compound_deputy);
      // Reads as (from > at) === reborn. An ordinary pet at index 7 may have its predecessor at 4;
      // a reborn one at 2 needs it further down. Without a predecessor in the sheet, from is -1
      // and the pet passes.
      return from < 0 || from > at === reborn;
    },
  ),
  each("VQEquipmentRefine", "the next step of a position has the next id", (row, at, rows) => {
    const before = rows[at - 1];
    // Works both ways: if one position ends at 110, the next may not begin at 111, or a step up by
    // id would run on into it. For the first row the sum is NaN, which equals no id.
    return before?.tag === row.tag ? row.id === before.id + 1 : row.id !== before?.id + 1;
  }),
  each("VQMainLevel", "the main line's levels follow one another", (row, at) => {
    // The main line must fill the top of the sheet without gaps: row 5 has id 5. Levels from 1000
    // up may have any id, but have to stand below it.
    return row.id >= 1000 || row.id === at + 1;
  }),
  each("VQLingbao", "its star levels begin after a gap", (row, _at, _rows, rowsOf) => {
    const ids = rowsOf("VQLingbaoStarLv").map((star) => star.id);
    // With starLv 301, the id 301 must exist and 300 must not, so a walk down by id stops at the
    // lingbao's own first star.
    return ids.includes(row.starLv) && !ids.includes(row.starLv - 1);
  }),
  each("VQLingbao", "its item and fragment are of its quality", (row, _at, _rows, rowsOf) => {
    const begins = rowsOf("VQLingbaoStarLv").find(({ id }) => id === row.starLv);
    return rowsOf("VQItem")
      .filter(({ id }) => id === row.id || id === row.fragId)
      .every(({ quality }) => quality === begins?.quality);
  }),
  each("VQItem", "lingbao and fragments lie in the bag by quality", (row, _at, rows) => {
    if (row.type !== enumItemType.tp_19 && row.type !== enumItemType.tp_20) return true;
    // The first item of the type sets the distance between sort and quality. If it has sort 1004
    // and quality 4, one of quality 5 needs sort 1005.
    const { sort, quality } = rows.find(({ type }) => type === row.type) ?? row;
    return row.sort - row.quality === sort - quality;
  }),
  each("VQLingbaoStarLv", "a star lowers no attribute", (row, at, rows) => {
    const before = rows[at - 1];
    // No id directly before it means that a new chain of stars begins, with nothing to compare.
    if (before?.id !== row.id - 1) return true;
    const now = new Map<string, number>(row.starProp);
    // An attribute that the new star leaves out counts as 0, so dropping a positive one is a
    // fault. Equal values pass.
    return (before.starProp as [string, number][]).every(
      ([key, was]) => (now.get(key) ?? 0) >= was,
    );
  }),
  each("VQLingbaoLv", "a level gives active and passive lingbao more", (row, at, rows, rowsOf) => {
    const [setting] = rowsOf("VQLingbaoSetting");
    const given = (level: typeof row | undefined, keys: readonly string[] | null) =>
      (level?.Prop ?? []).reduce((sum, [key, value]) => sum + (keys?.includes(key) ? value : 0), 0);
    // Each of the two key lists must gain by itself. Only the sum counts: 100 and 50 may become 90
    // and 70, as 160 is above 150.
    return [setting.prop1, setting.prop2].every(
      (keys) => at === 0 || given(row, keys) > given(rows[at - 1], keys),
    );
  }),
  each("VQAntiqueLv", "a level gives every magic weapon more", (row, at, rows, rowsOf) =>
    rowsOf("VQAntique").every((weapon) => {
      // The hundreds of the quality choose the columns: quality 300 reads levelProp3 and
      // levelSpecialProp3. A new grade needs both columns, since spreading an absent one throws.
      const given = (level: typeof row) =>
        weaponGains(weapon, [
          ...(Reflect.get(level, `levelProp${Math.floor(weapon.quality / 100)}`) as Pairs),
          ...(Reflect.get(level, `levelSpecialProp${Math.floor(weapon.quality / 100)}`) as Pairs),
        ]);
      return at === 0 || given(row) > given(rows[at - 1]);
    }),
  ),
  each("VQAntiqueStarLv", "a star gives every magic weapon more", (row, at, rows, rowsOf) =>
    rowsOf("VQAntique")
      .filter(({ quality }) => quality === row.quality)
      .every((weapon) => {
        const given = ({ starProp, starSpecialProp }: typeof row) =>
          weaponGains(weapon, [...starProp, ...(starSpecialProp ?? [])]);
        // Star 0 is the start of a quality. Any other star is compared with the row directly
        // above, so the stars of a quality must stand together and in order.
        return row.star === 0 || given(row) > given(rows[at - 1]);
      }),
  ),
  each("VQArtifact", "its item and fragment are of its quality", (row, _at, _rows, rowsOf) => {
    return rowsOf("VQItem")
      .filter(({ id }) => id === row.id || id === row.fragId)
      .every(({ quality }) => quality === Math.floor(row.quality / 100));
  }),
  each("VQArtifactSign", "a special mark is found on some artifact", (row, _at, _rows, rowsOf) => {
    const isOn = ({ sign, firstSign }: Row<"VQArtifact">) =>
      Boolean(sign?.includes(row.id) || firstSign?.includes(row.id));
    return row.type === 1 || rowsOf("VQArtifact").some(isOn);
  }),
  each("VQMonsterGroup", "nobody stands behind the boss's head", ({ monster }, _at, _r, rowsOf) => {
    const BOSS = 3;
    const [leader, inUpperLane] = monster ?? [];
    // Only the second place of a group is tested. A blank there passes, and so does a leader that
    // VQMonster does not know.
    return !inUpperLane || rowsOf("VQMonster").find(({ id }) => id === leader)?.subType !== BOSS;
  }),
  each("VQPetTower", "a way tells the kind of its monsters", (row, _at, _rows, rowsOf) =>
    [1, 2, 3].every((way) => {
      const shown = Reflect.get(row, `showmonster${way}`);
      const kind = rowsOf("VQMonster").find(({ id }) => id === shown)?.monsterType;
      // Compares showmonster1 with monstertype1, and so on. A monster that is not in VQMonster
      // tells no kind and passes.
      return kind === undefined || kind === Reflect.get(row, `monstertype${way}`);
    }),
  ),
  each("VQLadderBattle", "the steps rise by duan_exp", (row, at, rows) => {
    // Steps with dan of 0 or less are neither tested nor compared with. With duan_exp 100, then
    // such a step, then 200, the last is measured against 100.
    const before = rows.slice(0, at).findLast((step) => step.dan > 0);
    return row.dan <= 0 || !before || before.duan_exp < row.duan_exp;
  }),
  each("VQCollectibleVolume", "a volume opens by title", (row) => {
    return row.open.every(([type]) => type === FunctionConditionType.PlayerLevel);
  }),
  each("VQHead", "a head shows who brings it, or is won", (row, _at, _rows, rowsOf) => {
    // A pet's picture is its name with .png, so renaming a pet also calls for a new head_id here.
    // An achievement is matched by unlock instead.
    const isShownBy = (picture: string) => picture === row.head_id;
    return (
      row.unlock === 0 ||
      rowsOf("VQFriendshipLedger").some(({ head }) => isShownBy(head)) ||
      rowsOf("VQPet").some(({ name }) => isShownBy(`${name}.png`)) ||
      rowsOf("VQHeadTitleAchievenment").some(({ reward }) => reward === row.unlock)
    );
  }),
  each("VQAntiqueStarLv", "id = quality + star", (row) => row.id === row.quality + row.star),
  each("VQSuperWeaponLv", "id = weapon × 1000 + level", (row) => row.id % 1000 === row.level),
  each(
    "VQBigMapNodeInfo",
    "id = map × 100 + node",
    (row) => row.id === row.mapId * 100 + row.nodeId,
  ),
  each("VQGuildScience", "a level above the first follows the id before it", (row) => {
    // Ids come in tens: 21 is a first level, and 22 must name 21 among its former ones.
    return row.id % 10 === 1 || row.former.includes(row.id - 1);
  }),
  each("VQHorcrux2Stone", "ids count from 101", (row, at) => row.square === 101 + at),
  each(
    "VQExploresideTownSetting",
    "the id is the land of its towers",
    (row, _at, _rows, rowsOf) => {
      return rowsOf("VQExploresideTown").some((floor) => floor.mapid === row.id);
    },
  ),
];
