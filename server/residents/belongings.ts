/** What a resident has beside gear and pets: as much as a free player of his level. */
import { ArtifactType, eRankType, GrowthLine, SkillPos } from "../../client/message/enums";
import type { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { LingBaoItem, LingBaoPos, LingBaoSlotData } from "../../client/message/game/LingBaoMsg";
import { OneArtifactData } from "../../client/message/game/OneArtifactData";
import { SkillMSG } from "../../client/message/game/SkillMSG";
import { VQ_EquipPos } from "../../client/message/vq/VQAntiqueMsg";
import { suitOf } from "../../client/src/module/VQCultivation/rules";
import {
  isSlotOpen,
  SLOT_KINDS,
  slotGrades,
  slotsOf,
} from "../../client/src/module/VQMagicWeapon/rules/slots";
import { bondProps } from "../../client/src/module/VQPet/rules/bonds";
import { slotOf, wear, wornIn } from "../../client/src/module/VQPetEquip/rules";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import { lineupPets } from "../../client/src/module/VQProp/power";
import {
  VQAntiqueTbl,
  VQArtifactTbl,
  VQLingBaoPosTbl,
  VQLingBaoTbl,
  VQPetBondTbl,
  VQRoleTalentActivationTbl,
} from "../../client/src/tbl";
import { lerp } from "../../engine/core";
import type { Player } from "../Player";
import { bondsOf, newEquip, shelveArtifacts } from "../players";
import { moodOf } from "./zeal";

/** Straight lines between what `npm run bench -- month` tells of its player. Levels and stars are each thing's. */
const USUAL = {
  level: [1, 12, 24, 43, 60, 75, 90, 105],
  cultivation: [0, 4, 15, 41, 67, 85, 90, 90],
  weapons: [0, 2, 6, 9, 13, 15, 18, 20],
  weaponLevel: [0, 10, 17, 37, 49, 62, 78, 89],
  weaponStar: [0, 0, 1, 4, 15, 18, 21, 28],
  artifacts: [0, 8, 20, 42, 62, 75, 84, 87],
  artifactLevel: [0, 0, 1, 2, 2, 3, 4, 10],
  artifactStar: [0, 0, 0, 0, 1, 2, 3, 9],
  lingbao: [0, 0, 0, 2, 4, 5, 7, 9],
  lingbaoStar: [0, 0, 0, 2, 5, 9, 12, 22],
  bonds: [0, 1, 5, 20, 29, 36, 40, 48],
  awakenings: [0, 0, 0, 3, 3, 3, 3, 3],
};
type Thing = keyof typeof USUAL;
/**
 * Indexed by a row's `skillPos` less one, so position 1 is Skill2 and position 3 is Skill4.
 */
const AWAKENED = [SkillPos.Skill2, SkillPos.Skill3, SkillPos.Skill4];
const INTEGRITY = 62;
/** Its tiers rise with the levels, a kind after the other; only the strongest find finer pieces. */
const PET_GEAR = {
  ...{ fromLevel: 36, firstTier: 3, levelsATier: 9, lastTier: 10 },
  ...{ quality: 3, fineFrom: 76, levelsAStep: 4, best: 7 },
  ...{ row: 500_000, kinds: [3, 4, 5, 6] },
};
/** So many levels after the keenest collectors do the careless find the same. */
const CARELESSNESS = 15;

/** `level` may lie beyond the last one: see `standingOf`. */
export function usualOf(level: number, thing: Thing): number {
  const { level: levels, [thing]: counts } = USUAL;
  // The stretch that holds the level: 50 lies between 43 and 60, so `at` is 3. The cap keeps `at +
  // 1` inside the table from level 105 on. Below 1 no entry fits, so a level must be at least 1.
  const at = Math.min(
    levels.findLastIndex((from) => from <= level),
    levels.length - 2,
  );
  const share = (level - levels[at]) / (levels[at + 1] - levels[at]);
  // For artifacts at level 50 the share is 7/17, and 42 + 20 × 7/17 is rounded down to 50. From
  // 105 on the share stays 1, so the last counts are the ceiling.
  return Math.floor(lerp(counts[at], counts[at + 1], Math.min(share, 1)));
}

/** Gives him what he has by now; his power is to be worked out anew. */
export function equipWithBelongings(resident: Player, level: number): void {
  // Relies on `shipGrade` and the lineup being those of this level, as `grow` leaves them: weapon
  // and lingbao slots open by `shipGrade`, and bonds and gear go to the pets in line.
  const { data } = resident;
  data.shipLvArr = [0, 1, 2].map(() => usualOf(level, "cultivation"));
  data.shipLvSuit = suitOf(data.shipLvArr);
  collectArtifacts(resident, level);
  takeWeapons(resident, level);
  takeLingbao(resident, level);
  awaken(resident, level);
  const bonds = bondsOf(resident);
  // The bonds with the smallest second number in their first condition come first, so a higher
  // level only adds to the list.
  bonds.ids = VQPetBondTbl.getAllCfg()
    .toSorted((a, b) => a.condition[0][1] - b.condition[0][1])
    .slice(0, usualOf(level, "bonds"))
    .map(({ id }) => id);
  setLineProps(GrowthLine.PetBond, data, bondProps(bonds.ids, lineupPets(data)));
  for (const pet of lineupPets(data)) dress(resident, pet, level);
}

/**
 * Puts one piece of each kind on a pet, its row made of tier, kind and quality. At level 48 kind 3
 * gives round(42 / 9) = 5 and row 505330, kind 6 gives round(39 / 9) = 4 and row 504630. From
 * `fromLevel` on the tier is at least 3, so only its upper end is capped.
 */
function dress(resident: Player, pet: DeputyGS2C, level: number): void {
  const { fromLevel, firstTier, levelsATier, lastTier, row, kinds } = PET_GEAR;
  const { quality, fineFrom, levelsAStep, best } = PET_GEAR;
  if (level < fromLevel) return;
  // Nothing finer up to level 79; 80 gives one step more, and 92 gives four, which reaches `best`.
  const finer = Math.floor(Math.max(level - fineFrom, 0) / levelsAStep);
  const step = Math.min(quality + finer, best);
  for (const kind of kinds) {
    const tier = Math.round((level - firstTier - kind) / levelsATier);
    const piece = newEquip(
      resident,
      row + Math.min(tier, lastTier) * 1000 + kind * 100 + step * 10,
    );
    const slot = slotOf(piece);
    // A pet that already wears this row keeps its own piece.
    if (wornIn(pet, slot)?.cfgId !== piece.cfgId) wear(pet, [piece], slot, piece.id);
  }
}

/** Along the road lie the same for all; who has an eye for them finds them sooner. */
function collectArtifacts(resident: Player, level: number): void {
  const { artifactArr: owned } = resident.data.vq_artifact;
  // A mood of 1 means no delay, a mood of 0 the full 15 levels. At level 60 a mood of 0.4 leaves
  // him with what is usual at 51: 51 artifacts in place of 62. The floor of 1 below keeps
  // `usualOf` within its table.
  const behind = CARELESSNESS * (1 - moodOf(resident, eRankType.artifacts));
  const found = VQArtifactTbl.getAllCfg()
    .filter(({ type }) => type === ArtifactType.Normal)
    .slice(0, usualOf(Math.max(level - behind, 1), "artifacts"));
  // What he already owns stays as it is; only the missing ones are created.
  for (const { id } of found) owned[id] ??= Object.assign(new OneArtifactData(), { id });
  // Level and star follow his real level, not the delayed one.
  const [lv, star] = [usualOf(level, "artifactLevel"), usualOf(level, "artifactStar")];
  shelveArtifacts(resident, () => ({ score: INTEGRITY, lv, star }));
}

/** Neighbours have others in their hands. */
function takeWeapons(resident: Player, level: number): void {
  const { vq_antique: weapons, shipGrade } = resident.data;
  const owned = VQAntiqueTbl.getAllCfg().slice(0, usualOf(level, "weapons"));
  for (const { id, max_star } of owned) {
    weapons.antiques[id] = weapons.antiqueNum[id] = 1;
    weapons.antiquesStar[id] = Math.min(usualOf(level, "weaponStar"), max_star);
  }
  for (const kind of SLOT_KINDS) {
    const fitting = owned.filter(({ type }) => type === kind);
    // Residents with neighbouring ids start at different weapons: with three that fit, id 7 starts
    // at the second, then takes the third and the first. The lower bound of 1 avoids a remainder
    // by zero, which would be NaN.
    const first = resident.id % Math.max(fitting.length, 1);
    const inTurn = [...fitting.slice(first), ...fitting.slice(0, first)];
    slotGrades(kind).forEach((_, at) => {
      if (!isSlotOpen(kind, at, shipGrade) || !inTurn[at]) return;
      // A slot that is already filled keeps its weapon, and growth changes only its level.
      const slot = (slotsOf(weapons, kind)[at] ??= VQ_EquipPos.with({ antiqueId: inTurn[at].id }));
      slot.level = usualOf(level, "weaponLevel");
    });
  }
}

function takeLingbao({ data }: Player, level: number): void {
  const { lingbaobattleData: battle, bagData, shipGrade } = data;
  const [count, star] = [usualOf(level, "lingbao"), usualOf(level, "lingbaoStar")];
  const slots = VQLingBaoPosTbl.getAllCfg().filter(({ unlockLv }) => unlockLv <= shipGrade);
  // Keeps two slots of one type from getting the same row.
  const taken: VQLingBaoTbl[] = [];
  battle.lingbaoArr = slots.slice(0, count).flatMap(({ id: pos, type }) => {
    const row = VQLingBaoTbl.getAllCfg().find((one) => one.type === type && !taken.includes(one));
    // An empty list makes `flatMap` drop the slot when its type has no row left.
    if (!row) return [];
    taken.push(row);
    const lingbao = LingBaoItem.with({ cfgId: row.id, starLvId: row.starLv + star });
    return LingBaoPos.with({ pos, lingbao });
  });
  // Covers the filled slots only, and borrows the weapons' usual level, as `USUAL` has none for
  // these slots.
  battle.slotArr = battle.lingbaoArr.map(({ pos }) =>
    LingBaoSlotData.with({ pos, lv: usualOf(level, "weaponLevel") }),
  );
  bagData.lingbaoArr = battle.lingbaoArr.map(({ lingbao }) => lingbao.copyOne());
}

/** In place of the kitchen knife's tricks. */
function awaken({ data }: Player, level: number): void {
  // The first comes at level 31, the second at 37, the third at 43.
  const rows = VQRoleTalentActivationTbl.getAllCfg().slice(0, usualOf(level, "awakenings"));
  data.userRoleTalentData.talentSkillArr = rows.map(({ id }) => id);
  // He may have a skill from an earlier growth, so it is added only when its id is absent.
  for (const { skill, skillPos } of rows)
    for (const id of skill)
      if (!data.skillArr.some((one) => one.id === id))
        data.skillArr.push(SkillMSG.with({ id, pos: AWAKENED[skillPos - 1], equip: 1 }));
}
