/** A resident's record: that of a free player of his level, by the pace of docs/world.md. */
import { ExploreType } from "../../client/message/enums";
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
import { createRole, grant, newEquip, newPet, refreshPower, standAt, standInLine } from "../player";

const LEVELS_A_CHAPTER = 3;
const LEVELS_A_TIER = 9;
const TOP_TIER = 10;
/** The levels from which one more pet stands in the lineup. */
const PET_PLACES = [3, 6, 9, 15, 24];
/** By level: the usual quality of a piece, and the usual step of a pet. */
const GRADES = [
  { from: 0, quality: 1, step: 1 },
  { from: 9, quality: 2, step: 2 },
  { from: 18, quality: 3, step: 3 },
  { from: 27, quality: 4, step: 4 },
  { from: 45, quality: 4, step: 5 },
  { from: 60, quality: 5, step: 7 },
  { from: 78, quality: 6, step: 8 },
];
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

export function grow(resident: Player, nickname: string, level: number): void {
  const { data, chance, server } = resident;
  const title = VQPlayerLevelTbl.getAllCfg().find(({ rolelv_limit }) => rolelv_limit >= level);
  Object.assign(data, { nickname, shipGrade: level, cLv: title?.player_lv ?? 1 });
  createRole(resident, server.openedAt);
  dress(resident);
  travel(resident);
  equip(resident);
  lineUp(resident);
  grant(resident, [
    ["GOLD", chance.int(20, 80) * level],
    ["MONEY", chance.int(1000, 6000) * level],
  ]);
  refreshPower(resident);
}

function dress({ data, chance }: Player): void {
  const hasFinery = () => data.shipGrade >= FINERY_LEVEL && chance.random() < 0.6;
  const sex = chance.int(1, 2);
  const heads = VQHeadTbl.getAllCfg().filter((head) => !head.sex || head.sex === sex);
  const head = hasFinery() ? chance.pick(heads) : heads[0];
  const frame = hasFinery() ? chance.pick(VQHeadFrameTbl.getAllCfg()).id : 0;
  Object.assign(data, { sex, headIcon: frame * HEADS_A_FRAME + head.id });
  if (hasFinery()) data.skinCloth = chance.pick(CLOTHES) + (sex === 2 ? WOMANS : 0);
  if (hasFinery()) data.skinWeapon = chance.pick(WEAPON_LOOKS);
  if (!hasFinery()) return;
  data.curTitle = chance.pick(VQHeadTitleTbl.getAllCfg().filter(({ if_limit }) => !if_limit)).id;
  data.titleData.oneArr = [OneTitleData.with({ cfgId: data.curTitle })];
}

function travel(resident: Player): void {
  const { shipGrade, playerData } = resident.data;
  const line = VQExploreChapterTbl.getAllCfg().filter(
    ({ chapterType }) => chapterType === ExploreType.explore,
  );
  const at = clamp(Math.floor(shipGrade / LEVELS_A_CHAPTER) - 1, 0, line.length - 1);
  standAt(resident, line[at].id, resident.chance.int(6, 18));
  const cleared = Math.max(Math.floor((shipGrade - MAIN_LEVELS.first) / MAIN_LEVELS.levelsEach), 0);
  Object.assign(playerData, {
    censhu: cleared,
    mainLevelOverId: cleared,
    mainLevelId: cleared + 1,
  });
}

function equip(resident: Player): void {
  const { data, chance } = resident;
  const { shipGrade, equipData } = data;
  const tier = clamp(Math.round((shipGrade - LEVELS_A_CHAPTER) / LEVELS_A_TIER), 1, TOP_TIER);
  for (const slot of equipData.equipPosArr) {
    const quality = Math.max(gradeOf(shipGrade).quality + chance.int(-1, 1), 1);
    const cfgId = 400_000 + tier * 1000 + slot.idx * 100 + quality * 10;
    if (slot.idx > shipGrade || !VQEquipmentTbl.getCfg(cfgId)) continue;
    slot.equArr = [newEquip(resident, cfgId)];
    const level = shipGrade - chance.int(0, 5);
    if (shipGrade >= FIRST_REFINING_LEVEL && VQEquipRefineTbl.getCfg(refineRowId(slot.idx, level)))
      slot.level = level;
  }
  equipData.refineSuitId = resonanceOf(equipData.equipPosArr);
}

/** The kinds take turns, and no breed stands twice. */
function lineUp(resident: Player): void {
  const { data, chance } = resident;
  const { shipGrade } = data;
  const [firstKind, firstBreed] = [chance.int(1, PET_KINDS), chance.int(1, BREEDS_A_KIND)];
  const places = PET_PLACES.filter((from) => from <= shipGrade).map((_, at) => {
    const breed =
      (((firstKind + at) % PET_KINDS) + 1) * 100 + ((firstBreed + at) % BREEDS_A_KIND) + 1;
    const cfgId = breed * 100 + gradeOf(shipGrade).step + chance.int(0, 1);
    const top = VQPetTbl.getCfg(cfgId)?.max_level ?? 1;
    const deputy = newPet(resident, cfgId, clamp(shipGrade - chance.int(0, 3), 1, top));
    return DeputyPos.with({ idx: at + 2, deputy });
  });
  standInLine(resident, places);
}

function gradeOf(level: number): (typeof GRADES)[number] {
  return GRADES.findLast(({ from }) => from <= level) ?? GRADES[0];
}
