/** A resident's record: that of a free player of his level, by the pace of docs/world.md. */
import { ExploreType, Sex } from "../../client/message/enums";
import { OneTitleData } from "../../client/message/game/TitleMsg";
import { DeputyPos } from "../../client/message/game/UserDeputyData";
import { refineRowId, resonanceOf } from "../../client/src/module/VQEquip/rules/refine";
import {
  VQEquipmentTbl,
  VQEquipRefineTbl,
  VQExploreChapterTbl,
  VQHeadFrameTbl,
  VQHeadTbl,
  VQHeadTitleTbl,
  VQPetTbl,
  VQPlayerLevelTbl,
} from "../../client/src/tbl";
import { clamp } from "../../engine/core";
import type { Player } from "../Player";
import { createRole, grant, newEquip, newPet, standAt, standInLine } from "../players";
import { equipWithBelongings } from "./belongings";

const LEVELS_A_CHAPTER = 3;
/** The last one takes longer: the strongest stand in it from the beginning. */
const LEVELS_OF_LAST = 18;
const LEVELS_A_TIER = 9;
const TOP_TIER = 10;
/** The levels from which one more pet stands in the lineup. */
const PET_PLACES = [3, 6, 9, 15, 24];
/**
 * By level: the usual quality of a piece, and the usual step of a pet. One place comes to it after the other:
 * else nobody would have the power that lies between two grades.
 */
const GRADES = [
  { from: 0, quality: 1, step: 1 },
  { from: 9, quality: 2, step: 2 },
  { from: 18, quality: 3, step: 3 },
  { from: 27, quality: 4, step: 4 },
  { from: 34, quality: 4, step: 5 },
  { from: 39, quality: 4, step: 6 },
  { from: 44, quality: 4, step: 7 },
  { from: 49, quality: 4, step: 8 },
  { from: 54, quality: 5, step: 9 },
  { from: 78, quality: 6, step: 9 },
  // He stands at the last level, and what he has gets better still.
  { from: 90, quality: 7, step: 9 },
];
/** What he has may be so much better or worse than the usual. */
const LUCK = 1;
const TOP_LEVEL = 90;
const TOP_QUALITY = 7;
const TOP_STEP = 9;
/** A pet's row is kind, breed and step, in so many places each. */
const [STEPS_A_BREED, BREEDS] = [100, 100];
const BREEDS_A_KIND = 4;
const PET_KINDS = 3;
const FIRST_REFINING_LEVEL = 7;
const MAIN_LEVELS = { first: 6, levelsEach: 0.6 };
/** From this level on he may wear more than a beginner has. */
const FINERY_LEVEL = 12;
const CLOTHES = [7003, 7004, 7005, 7006, 7007, 7008];
/** A woman's clothes have the numbers of a man's, and this on top. */
const WOMANS = 500;
const WEAPON_LOOKS = [7101, 7102, 7103, 7104, 7105, 7106, 7107, 7108];
const HEADS_A_FRAME = 10_000;

/** Who he is, before he has come anywhere. */
export function settleIn(resident: Player, nickname: string, level: number): void {
  const { data, chance, server } = resident;
  const sex = chance.int(Sex.Male, Sex.Female);
  const headIcon = headsFor(sex)[0].id;
  Object.assign(data, { nickname, sex, headIcon });
  createRole(resident, server.openedAt);
  grant(resident, [
    ["GOLD", chance.int(20, 80) * level],
    ["MONEY", chance.int(1000, 6000) * level],
  ]);
}

/**
 * From one place on the road to another: see `standingOf`. What he has keeps its distance to the usual, so
 * that who was well equipped stays so.
 */
export function grow(resident: Player, from: number, to: number): void {
  const { data } = resident;
  data.shipGrade = Math.min(to, TOP_LEVEL);
  const title = VQPlayerLevelTbl.getAllCfg().find(
    ({ rolelv_limit }) => rolelv_limit >= data.shipGrade,
  );
  data.cLv = title?.player_lv ?? 1;
  if (from < FINERY_LEVEL && to >= FINERY_LEVEL) dressUp(resident);
  travel(resident, to);
  equip(resident, from, to);
  lineUp(resident, from, to);
  equipWithBelongings(resident, to);
}

const headsFor = (sex: Sex): VQHeadTbl[] =>
  VQHeadTbl.getAllCfg().filter((head) => !head.sex || head.sex === sex);

function dressUp({ data, chance }: Player): void {
  const { sex } = data;
  const isKeen = () => chance.random() < 0.6;
  const head = isKeen() ? chance.pick(headsFor(sex)).id : data.headIcon;
  const frame = isKeen() ? chance.pick(VQHeadFrameTbl.getAllCfg()).id : 0;
  data.headIcon = frame * HEADS_A_FRAME + head;
  if (isKeen()) data.skinCloth = chance.pick(CLOTHES) + (sex === Sex.Female ? WOMANS : 0);
  if (isKeen()) data.skinWeapon = chance.pick(WEAPON_LOOKS);
  if (!isKeen()) return;
  data.curTitle = chance.pick(VQHeadTitleTbl.getAllCfg().filter(({ if_limit }) => !if_limit)).id;
  data.titleData.oneArr = [OneTitleData.with({ cfgId: data.curTitle })];
}

function travel(resident: Player, to: number): void {
  const { shipGrade, playerData } = resident.data;
  const line = VQExploreChapterTbl.getAllCfg().filter(
    ({ chapterType }) => chapterType === ExploreType.explore,
  );
  const at = clamp(Math.floor(to / LEVELS_A_CHAPTER) - 1, 0, line.length - 1);
  const levels = to - (at + 1) * LEVELS_A_CHAPTER + resident.chance.between(0.15, 0.9);
  const isLast = at === line.length - 1;
  const walked = clamp(levels / (isLast ? LEVELS_OF_LAST : LEVELS_A_CHAPTER), 0, 0.95);
  standAt(resident, line[at].id, Math.floor(line[at].total * walked));
  const cleared = Math.max(Math.floor((shipGrade - MAIN_LEVELS.first) / MAIN_LEVELS.levelsEach), 0);
  Object.assign(playerData, {
    censhu: cleared,
    mainLevelOverId: cleared,
    mainLevelId: cleared + 1,
  });
}

function equip(resident: Player, from: number, to: number): void {
  const { data, chance } = resident;
  const { shipGrade, equipData } = data;
  const tier = clamp(Math.round((shipGrade - LEVELS_A_CHAPTER) / LEVELS_A_TIER), 1, TOP_TIER);
  for (const slot of equipData.equipPosArr) {
    const worn = slot.equArr.at(0)?.cfgId;
    const [before, now] = [from, to].map((level) => gradeOf(level - slot.idx).quality);
    const luck = worn ? clamp(pieceQuality(worn) - before, -LUCK, LUCK) : chance.int(-LUCK, LUCK);
    const quality = clamp(now + luck, 1, TOP_QUALITY);
    const cfgId = 400_000 + tier * 1000 + slot.idx * 100 + quality * 10;
    if (slot.idx > shipGrade || !VQEquipmentTbl.getCfg(cfgId)) continue;
    if (worn !== cfgId) slot.equArr = [newEquip(resident, cfgId)];
    const behind = slot.level > 0 ? Math.min(from, TOP_LEVEL) - slot.level : chance.int(0, 5);
    const level = Math.min(to - behind, TOP_LEVEL);
    if (shipGrade >= FIRST_REFINING_LEVEL && VQEquipRefineTbl.getCfg(refineRowId(slot.idx, level)))
      slot.level = level;
  }
  equipData.refineSuitId = resonanceOf(equipData.equipPosArr);
}

const pieceQuality = (cfgId: number): number => Math.floor(cfgId / 10) % 10;

/** The kinds take turns, and no breed stands twice. The pets stay the same, and grow with him. */
function lineUp(resident: Player, from: number, to: number): void {
  const { data, chance } = resident;
  const { shipGrade } = data;
  const held = data.deputyData.deputyPosArr.map(({ deputy }) => deputy);
  const first = Math.floor((held.at(0)?.cfgId ?? 0) / STEPS_A_BREED);
  const [firstKind, firstBreed] = held.length
    ? [Math.floor(first / BREEDS) - 1, (first % BREEDS) - 1]
    : [chance.int(1, PET_KINDS), chance.int(1, BREEDS_A_KIND)];
  const places = PET_PLACES.filter((least) => least <= shipGrade).map((_, at) => {
    const breed =
      (((firstKind + at) % PET_KINDS) + 1) * BREEDS + ((firstBreed + at) % BREEDS_A_KIND) + 1;
    const pet = held.at(at);
    const [before, now] = [from, to].map((level) => gradeOf(level - at).step);
    const luck = pet ? clamp((pet.cfgId % STEPS_A_BREED) - before, 0, LUCK) : chance.int(0, LUCK);
    const step = clamp(now + luck, 1, TOP_STEP);
    const cfgId = breed * STEPS_A_BREED + step;
    const top = VQPetTbl.getCfg(cfgId)?.max_level ?? 1;
    const behind = pet ? clamp(Math.min(from, TOP_LEVEL) - pet.lv, 0, 3) : chance.int(0, 3);
    const lv = clamp(to - behind, 1, Math.min(top, shipGrade));
    const deputy = pet ? Object.assign(pet, { cfgId, lv }) : newPet(resident, cfgId, lv);
    return DeputyPos.with({ idx: at + 2, deputy });
  });
  standInLine(resident, places);
}

function gradeOf(level: number): (typeof GRADES)[number] {
  return GRADES.findLast(({ from }) => from <= level) ?? GRADES[0];
}
