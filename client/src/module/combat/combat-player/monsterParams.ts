/** Init parameter records of monsters. */
import type { MonsterInitParams } from "../../../../message/fight/actorParams";
import { type AttrMap, VQMonsterGroupTbl, VQMonsterTbl } from "../../../tbl";
import { BP } from "../core/determinate";
import { ActorType, type IDAllocator, MonsterStatSource, Positions } from "../logic";

export type BossGroup = Pick<VQMonsterGroupTbl, "monster" | "monsterTitle" | "monsterLevel">;
/**
 * The index is the fight position. Holes are allowed, and so is a list that is missing altogether:
 * `makeMonstersInitParams` puts in the defaults.
 */
type ByPosition<T> = readonly (T | null | undefined)[] | null | undefined;

/**
 * `BP` is the neutral `attrAdj`; `makeBossInitParams` puts it in for a 0 as well.
 */
export function makeMonsterInitParams(
  ids: IDAllocator,
  pos: Positions,
  cfgID: number,
  extraAttID: number,
  level = 1,
  attrAdj = BP,
  uniqueAttID = 0,
  monsterTitle = 1,
): MonsterInitParams {
  const statSource = MonsterStatSource.FromConfig;
  return {
    type: ActorType.Monster,
    uid: ids.alloc(),
    pos,
    cfgID,
    statSource,
    extraAttID,
    level,
    attrAdj,
    uniqueAttID,
    monsterTitle,
  };
}

export function makeCustomMonsterInitParams(
  ids: IDAllocator,
  pos: Positions,
  cfgID: number,
  props: AttrMap,
  uniqueAttID = 0,
  monsterTitle = 1,
): MonsterInitParams {
  // Level, extra attribute and adjustment get plain fillers here. The spread below must precede
  // `statSource`, or `FromConfig` would replace `FromCustom`.
  const record = makeMonsterInitParams(ids, pos, cfgID, 0, 1, BP, uniqueAttID, monsterTitle);
  return { ...record, statSource: MonsterStatSource.FromCustom, props };
}

/**
 * Walks the positions, not the lists: entries from `NormalFightPosNum` on are ignored, and a
 * position whose id is 0 or absent gives no record and takes no uid.
 */
export function makeMonstersInitParams(
  ids: IDAllocator,
  monsterIDs: ByPosition<number>,
  extraAttIDs: ByPosition<number | string>,
  level: number,
  attrAdj: number,
  uniqueAttIDs?: ByPosition<number>,
  titles?: ByPosition<number>,
): MonsterInitParams[] {
  const records: MonsterInitParams[] = [];
  for (let pos = 0; pos < Positions.NormalFightPosNum; pos++) {
    const cfgID = monsterIDs?.[pos];
    if (!cfgID) continue;
    // An `extraAttIDs` entry may be text, so "12" becomes 12. A title of 0 turns into 1 because of
    // `||`, whereas a missing unique attribute stays 0.
    records.push(
      makeMonsterInitParams(
        ids,
        pos,
        cfgID,
        Number(extraAttIDs?.[pos] ?? 0),
        level,
        attrAdj,
        uniqueAttIDs?.[pos] ?? 0,
        titles?.[pos] || 1,
      ),
    );
  }
  return records;
}

/** A wanted boss, or one of the tower, with his helpers. A monster without a row leaves its place empty. */
export function makeBossInitParams(
  ids: IDAllocator,
  { monster, monsterLevel, monsterTitle }: BossGroup,
  attrAdj: number,
  uniqueAttID = 0,
): MonsterInitParams[] {
  // An unknown id becomes 0 instead of being filtered out, since the index is the position: of [5,
  // 6, 7] without a row for 6, [5, 0, 7] remains and 7 keeps position 2.
  const monsters = monster.map((id) => (VQMonsterTbl.getCfg(id) ? id : 0));
  const uniqueAtts = monsters.map(() => uniqueAttID);
  // Boss and helpers share one `uniqueAttID` and have no extra attributes. An `attrAdj` of 0 is
  // replaced by `BP` here.
  return makeMonstersInitParams(
    ids,
    monsters,
    [],
    monsterLevel,
    attrAdj || BP,
    uniqueAtts,
    monsterTitle,
  );
}

/** Throws for a group without a row: a fight against nobody would count as won. */
export function makeMonstersInitParamsFromGroup(
  ids: IDAllocator,
  groupID: number,
): MonsterInitParams[] {
  const group = VQMonsterGroupTbl.getCfg(groupID);
  if (!group) throw new Error(`VQMonsterGroup has no row ${groupID}`);
  const { monster, extraAttIDs, monsterLevel, attAdj, uniqueAtt, monsterTitle } = group;
  // Here `attAdj` goes on just as the row has it: a 0 is not turned into `BP`, unlike for a boss.
  return makeMonstersInitParams(
    ids,
    monster,
    extraAttIDs,
    monsterLevel,
    attAdj,
    uniqueAtt,
    monsterTitle,
  );
}
