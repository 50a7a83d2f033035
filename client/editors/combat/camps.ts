/** The two camps as the tester sets them up. */
import { storage } from "../../../engine";
import type { LingBaoBattleData } from "../../message/game/LingBaoMsg";
import {
  GetOtherDataC2GS,
  GetOtherDataGS2C,
  OtherDataGS2C,
} from "../../message/game/OtherDataGS2C";
import { MsgTool } from "../../message/messageBase";
import { DC, GSMIns } from "../../src/manager/DataCenter";
import type { AntiqueInfo } from "../../src/module/combat/combat-player/heroSkills";
import type { Vec2 } from "../../src/module/combat/core/rect";
import { Camps, IDAllocator, Positions } from "../../src/module/combat/logic";
import { PetMgr } from "../../src/module/VQPet/PetMgr";
import { VQLingBaoStarLvTbl, VQMainLevelTbl, VQMonsterGroupTbl } from "../../src/tbl";
import { HERO_UNIT } from "../kit/units";

const SAVE_KEY = "superCombatEditor";
const ANTIQUES = 3;
const ANTIQUE_SONS = 6;
const ANTIQUE_FIELDS = ["antiqueID", "antiqueQuality", "antiqueStar", "antiqueLV"];
/** Where lingbao lie with the player: the active ones, then the passive ones. */
const FIRST_SLOT = 1;
const FIRST_SON_SLOT = 11;

export enum TalentType {
  /** What the player's own record has. */
  Own,
  /** `stage` is a node of the role talents. */
  Role,
  /** `stage` is how far the pet's talents have come. */
  Pet,
}

export interface TalentInfo {
  type: TalentType;
  stage: number;
}

export interface UnitInfo {
  /** 0 for an empty place. */
  id: number;
  lv: number;
  talent: TalentInfo;
}

export interface CampEditor {
  camp: Camps;
  /** The main level whose monsters can be loaded. */
  levelID: number;
  /** Another player, whose team this camp then is; 0 for none. */
  userID: number;
  /** Active lingbao, and the passive ones. */
  antiques: AntiqueInfo[];
  antiqueSons: AntiqueInfo[];
  units: UnitInfo[];
  useDog: boolean;
  dogStage: number;
  useGhost: boolean;
  /** Each lane is a team of its own. */
  simTeam: boolean;
  /** "ATK:100,HP:-50", on top of what the heroes have. */
  statsMod: string;
  userdata?: OtherDataGS2C;
}

export interface UnitsEditor {
  /** How far the panels are scrolled. */
  offset: Vec2;
  /** The place that is being filled: `camp * Positions.Num + pos + 1`, or 0. */
  selection: number;
  blue: CampEditor;
  red: CampEditor;
  idAllocator: IDAllocator;
}

export type BothCamps = Pick<UnitsEditor, "blue" | "red">;

export function makeTalentInfo(): TalentInfo {
  return { type: TalentType.Own, stage: 0 };
}

export function makeAntiqueInfo(): AntiqueInfo {
  return { antiqueID: 0, antiqueQuality: 0, antiqueStar: 0, antiqueLV: 0 };
}

export function makeUnitInfos(): UnitInfo[] {
  const make = (): UnitInfo => ({ id: 0, lv: 1, talent: makeTalentInfo() });
  return Array.from({ length: Positions.NormalFightPosNum }, make);
}

export function makeCampEditor(camp: Camps): CampEditor {
  return {
    camp,
    levelID: 0,
    userID: 0,
    antiques: Array.from({ length: ANTIQUES }, makeAntiqueInfo),
    antiqueSons: Array.from({ length: ANTIQUES }, makeAntiqueInfo),
    units: makeUnitInfos(),
    useDog: true,
    dogStage: 0,
    useGhost: false,
    simTeam: false,
    statsMod: "",
  };
}

export function makeUnitEditor(): UnitsEditor {
  const { blue, red } = loadUnitsEditor() ?? {
    blue: makeCampEditor(Camps.Blue),
    red: makeCampEditor(Camps.Red),
  };
  fixSaveData(blue);
  fixSaveData(red);
  return { offset: { x: 0, y: 0 }, selection: 0, blue, red, idAllocator: new IDAllocator() };
}

/** Brings a camp that was saved earlier up to date. */
export function fixSaveData(camp: CampEditor): void {
  while (camp.antiqueSons.length < ANTIQUE_SONS) camp.antiqueSons.push(makeAntiqueInfo());
  for (const unit of camp.units) unit.talent ??= makeTalentInfo();
  camp.statsMod ??= "";
}

/** Both camps as a JSON text, without the players that were fetched. */
export function campsToText({ blue, red }: BothCamps): string {
  const [blueData, redData] = [blue.userdata, red.userdata];
  blue.userdata = red.userdata = undefined;
  const text = JSON.stringify({ blue, red });
  blue.userdata = blueData;
  red.userdata = redData;
  return text;
}

/** None when the text is not that of two camps. */
export function campsFromText(text: string): BothCamps | undefined {
  try {
    const { blue, red } = JSON.parse(text) as Partial<BothCamps>;
    const camps = { blue: campFrom(blue, Camps.Blue), red: campFrom(red, Camps.Red) };
    return camps.blue && camps.red ? (camps as BothCamps) : undefined;
  } catch {
    return undefined;
  }
}

export function saveUnitsEditor(editor: BothCamps): void {
  storage.setItem(SAVE_KEY, campsToText(editor));
}

export function loadUnitsEditor(): BothCamps | undefined {
  return campsFromText(storage.getItem(SAVE_KEY) ?? "");
}

/** The player's own lingbao and lineup. Places beyond the lineup stay as they are. */
export function loadLocalPlayerData(camp: CampEditor): void {
  loadAntiqueData(camp, DC.selfVo.lingbaobattleData);
  const formation = DC.getFormationForFight();
  for (let pos = 0; pos < formation.length; pos++) {
    const [unit, entry] = [camp.units[pos], formation[pos]];
    if (!entry) unit.id = 0;
    else if (PetMgr.petDataIsMe(entry))
      Object.assign(unit, { id: HERO_UNIT, lv: DC.selfVo.shipGrade });
    else Object.assign(unit, { id: entry.cfgId, lv: entry.lv });
  }
}

export function loadAntiqueData(
  camp: CampEditor,
  { lingbaoArr, slotArr }: LingBaoBattleData,
): void {
  const read = (slot: number): AntiqueInfo => {
    const lingbao = lingbaoArr.find(({ pos }) => pos === slot)?.lingbao;
    const star = lingbao && VQLingBaoStarLvTbl.getCfg(lingbao.starLvId);
    if (!star) return makeAntiqueInfo();
    return {
      antiqueID: lingbao.cfgId,
      antiqueQuality: star.quality,
      antiqueStar: star.star,
      antiqueLV: slotArr.find(({ pos }) => pos === slot)?.lv ?? 0,
    };
  };
  camp.antiques = camp.antiques.map((_, at) => read(FIRST_SLOT + at));
  camp.antiqueSons = camp.antiqueSons.map((_, at) => read(FIRST_SON_SLOT + at));
}

/** The slot of each lingbao of a camp. */
export function* slotsOf(camp: CampEditor): Generator<[slot: number, antique: AntiqueInfo]> {
  for (const [at, antique] of camp.antiques.entries()) yield [FIRST_SLOT + at, antique];
  for (const [at, antique] of camp.antiqueSons.entries()) yield [FIRST_SON_SLOT + at, antique];
}

export function loadMonsterFromLevel(camp: CampEditor): void {
  const level = VQMainLevelTbl.getCfg(camp.levelID);
  const group = level && VQMonsterGroupTbl.getCfg(level.monsterGroup);
  if (!group) return;
  group.monster.forEach((id, pos) => {
    if (camp.units[pos]) Object.assign(camp.units[pos], { id: id ?? 0, lv: group.monsterLevel });
  });
}

/** Asks the server for the player whom the camp names. */
export function requestUserdata(camp: CampEditor): void {
  camp.userdata = undefined;
  if (camp.userID > 0)
    GSMIns.sendServer(GetOtherDataC2GS.with({ usernameArr: [String(camp.userID)] }));
}

export function onGetOtherData({ blue, red }: BothCamps, reply: GetOtherDataGS2C): void {
  const { otherDataArr } = MsgTool.copyDataB2A(new GetOtherDataGS2C(), reply);
  MsgTool.copyDataArrB2A(OtherDataGS2C, otherDataArr, reply.otherDataArr);
  const player = otherDataArr.at(0);
  if (!player) return;
  for (const camp of [blue, red]) if (camp.userID === player.ID) camp.userdata = player;
}

/** A camp with all its parts, the missing ones as new. */
function campFrom(saved: CampEditor | undefined, camp: Camps): CampEditor | undefined {
  if (!saved?.units) return undefined;
  const whole = { ...makeCampEditor(camp), ...saved, camp, userdata: undefined };
  const areWhole =
    areEntries(whole.units, Positions.NormalFightPosNum, ["id", "lv"]) &&
    [whole.antiques, whole.antiqueSons].every((list) => areEntries(list, ANTIQUES, ANTIQUE_FIELDS));
  return areWhole ? whole : undefined;
}

function areEntries(list: unknown, least: number, fields: readonly string[]): boolean {
  return (
    Array.isArray(list) &&
    list.length >= least &&
    list.every((entry) => fields.every((field) => Number.isInteger(entry?.[field])))
  );
}
