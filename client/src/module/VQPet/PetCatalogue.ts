import {
  type DisplayNode,
  itemURL,
  runCallback,
  type Callback,
  type Skeleton,
} from "../../../../engine";
import { PET_QUALITY_S, PET_QUALITY_SSS, PetTypeEm } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { PetTalenData, UserPetTalenData } from "../../../message/game/userPetTalenMsg";
import type { SkillStars } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { VQBuffTbl, VQPetTbl, VQSkillClientTbl, VQSkinTbl } from "../../tbl";
import { showMonsterBySkin } from "../../utils/VQViewUtils/skeletons";
import { iconUrl } from "../item/rewardLook";
import { petTalentOf } from "../VQProp/fightProps";
import { qualityOf } from "./rules/compose";
import { breedOf } from "./rules/formation";
import { petName, petSkin } from "./rules/looks";
import { fillSkillText, getCfgByKeyAndId } from "./skillText";

/** A higher level shows as one big star with its number. */
const MOST_SMALL_STARS = 5;
/** Each rebirth adds so much to the grade. */
const REBIRTH_GRADES = 10;

const TYPE_NAMES: Partial<Record<number, string>> = {
  [PetTypeEm.Animal]: "百兽系",
  [PetTypeEm.Machine]: "神机系",
  [PetTypeEm.Sprite]: "古灵系",
};

/** The first subject of `PetMgr`: what a kind of pet is called, and how it looks. */
export class PetCatalogue {
  /** From this quality on a pet evolves, and every new one is presented. */
  static readonly PET_QUALITY_S = PET_QUALITY_S;
  /** From this quality on a starred pet learns talents. */
  static readonly PET_QUALITY_SSS = PET_QUALITY_SSS;

  static readonly getCfgByKeyAndId = getCfgByKeyAndId;

  /** A material for composing, which never fights. */
  static petIsCommon(cfgId: number): boolean {
    return Boolean(VQPetTbl.getCfg(cfgId)?.common);
  }

  static getPetQuality(cfgId: number): [isStarred: boolean, grade: number, plus: number] {
    const row = VQPetTbl.getCfg(cfgId);
    return row
      ? [Boolean(row.if_special), Math.floor(row.quality / 100), row.quality % 100]
      : [false, 1, 0];
  }

  static getPetQualityIcon(cfgId: number): [grade: string, plus: string] {
    if (!VQPetTbl.getCfg(cfgId)) return ["", ""];
    const [isStarred, grade, plus] = PetCatalogue.getPetQuality(cfgId);
    const sign = PetCatalogue.getPetQualitySign(grade, isStarred);
    return [sign, plus ? `${sign}_${plus}` : ""];
  }

  static getPetQualitySign(grade: number, isStarred: boolean): string {
    return itemURL("VQCommon", `qualitysign_${isStarred ? "b" : "a"}_${grade}`);
  }

  static getPetTypeCN(cfgId: number): string {
    return PetCatalogue.getPetTypeCN2(VQPetTbl.getCfg(cfgId)?.type ?? 0);
  }

  static getPetTypeCN2(type: number): string {
    return TYPE_NAMES[type] ?? "";
  }

  /** Of its own skin, whatever its talents. */
  static getPetIcon(cfgId: number): string {
    const skin = VQSkinTbl.getCfg(VQPetTbl.getCfg(cfgId)?.skinID ?? 0);
    return skin ? `dynamic/icon/${skin.icon}` : "";
  }

  /** The same of the player's own pets, whose talents may have changed them. */
  static getPetFace(cfgId: number): string {
    const skinId = PetCatalogue.getPetSkinID(cfgId, DC.selfVo.userPetTaletData);
    return iconUrl(VQSkinTbl.getCfg(skinId ?? 0)?.icon);
  }

  static getPetUIIcon(cfgId: number): string {
    if (!VQPetTbl.getCfg(cfgId)) return "";
    const skin = VQSkinTbl.getCfg(
      PetCatalogue.getPetSkinID(cfgId, DC.selfVo.userPetTaletData) ?? 0,
    );
    return skin ? `dynamic/${skin.uiCardPic}` : "";
  }

  static getPetIconBig(cfgId: number): string {
    return VQPetTbl.getCfg(cfgId) ? `dynamic/icon/VQhead/${cfgId}.png` : "";
  }

  /** The aura of a reborn pet; empty for any other. */
  static getPetReburnEff(cfgId: number): string {
    const [, grade] = PetCatalogue.getPetQuality(cfgId);
    if (grade <= REBIRTH_GRADES) return "";
    const type = VQPetTbl.getCfg(cfgId)?.type ?? PetTypeEm.Animal;
    return `pet/common/tx_p_${type}_aura_${Math.floor(grade / REBIRTH_GRADES)}`;
  }

  /** All pets whose rows name the same three groups share it. */
  static getPetTalentData(
    cfgId: number,
    userPetTaletData: UserPetTalenData = DC.selfVo.userPetTaletData,
  ): PetTalenData | undefined {
    const row = VQPetTbl.getCfg(cfgId);
    if (!row) return undefined;
    const { frontTalentgroup, talentGroupA, talentGroupB } = row;
    return (
      petTalentOf({ userPetTaletData }, frontTalentgroup, talentGroupA, talentGroupB) ?? undefined
    );
  }

  static getPetTalentStage(cfgId: number): number | undefined {
    if (!requireRow(cfgId)) return undefined;
    const talent = PetCatalogue.getPetTalentData(cfgId);
    return talent?.selectTalent ? talent.talentStage : 0;
  }

  /** With `talents`, that of the way which they have chosen. */
  static getPetSkinID(cfgId: number, talents?: UserPetTalenData): number | undefined {
    const row = requireRow(cfgId);
    return row && petSkin(cfgId, wayOf(cfgId, talents));
  }

  static getPetName(cfgId: number, talents?: UserPetTalenData): string | undefined {
    return requireRow(cfgId) && petName(cfgId, wayOf(cfgId, talents));
  }

  /** Markup; empty without a row. No template rests on the standard attributes. */
  static parseSkillDesc(
    skillId: number,
    level = 0,
    isShort = false,
    forcedColour = "",
    _stdPropLv = 0,
  ): string {
    const row = VQSkillClientTbl.getCfg(skillId);
    return fillSkillText((isShort ? row?.desc2 : row?.desc) ?? "", level, forcedColour);
  }

  static parseBuffDesc(buffId: number, level = 0, _stdPropLv = 0): string {
    return fillSkillText(VQBuffTbl.getCfg(buffId)?.desc ?? "", level);
  }

  static parseSkillIcon(skillId: number): string {
    return VQSkillClientTbl.getCfg(skillId)?.getSkillIcon() ?? "";
  }

  static showSkillStar(cell: SkillStars, level: number, grade: number): void {
    cell.m_star.itemRenderer = (_, star) => (star.m_style.selectedIndex = grade - 1);
    cell.m_star.numItems = level;
    cell.m_bigStar.title = String(level);
    cell.m_bigStar.m_style.selectedIndex = grade - 1;
    cell.m_starNum.selectedIndex = level > MOST_SMALL_STARS ? 1 : 0;
  }

  /** By breed; of equals, the first. */
  static getBreedMaxQuality(pets: readonly DeputyGS2C[]): Map<number, DeputyGS2C> {
    const best = new Map<number, DeputyGS2C>();
    for (const pet of pets) {
      const breed = breedOf(pet);
      if (breed === undefined) continue;
      const kept = best.get(breed);
      if (!kept || qualityOf(pet) > qualityOf(kept)) best.set(breed, pet);
    }
    return best;
  }

  /** Copies, by rising id. */
  static getAllPets(withLineup = true, isStarredOnly = false, withCommon = false): DeputyGS2C[] {
    return DC.getAllDeputy([], withCommon).filter(
      ({ id, cfgId }) =>
        (withLineup || !DC.isDeputyUsed(id)) &&
        (!isStarredOnly || VQPetTbl.getCfg(cfgId)?.if_special),
    );
  }

  /** The figure, in the skin that `talents` give it. `noDestroy` leaves what the container holds. */
  static async createPetSpine(
    cfgId: number,
    container: DisplayNode,
    scale = 1,
    noDestroy = false,
    onShown?: Callback<[Skeleton]> | null,
    talents?: UserPetTalenData,
  ): Promise<Skeleton | undefined> {
    const skinId = PetCatalogue.getPetSkinID(cfgId, talents) ?? 0;
    const figure = await showMonsterBySkin(skinId, container, scale, noDestroy);
    if (figure) runCallback(onShown, figure);
    return figure;
  }
}

const wayOf = (cfgId: number, talents?: UserPetTalenData): number | undefined =>
  talents && PetCatalogue.getPetTalentData(cfgId, talents)?.selectTalent;

function requireRow(cfgId: number): VQPetTbl | undefined {
  const row = VQPetTbl.getCfg(cfgId);
  if (!row) console.error("未找到宠物", cfgId);
  return row;
}
