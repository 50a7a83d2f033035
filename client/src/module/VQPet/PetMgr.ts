import { FIGHT_POSITION_OF_SLOT } from "../../../message/lineup";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { HERO_ID } from "../../../message/lineup";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import type { SkillStars } from "../../../res/ui/VQCommon";
import { game } from "../../game";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQPetLvTbl, VQPetTbl, VQSkillClientTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { fillSkillText } from "./skillText";

/** A higher level shows as one big star with its number. */
const MOST_SMALL_STARS = 5;

type Verdict = [ok: boolean, message: string];

export enum PetShowType {
  Preview,
  Other,
}

export class PetMgr {
  static get ins(): PetMgr {
    return single(PetMgr);
  }

  /** From this quality on a pet evolves, and every new one is presented. */
  static readonly PET_QUALITY_S = 500;
  /** Slot of the formation, from 0, to the function that opens it. */
  static readonly FormationSlotOpenIdMap: ReadonlyMap<number, number> = new Map(
    [1150, 1151, 1152, 1153, 1154, 1155].entries(),
  );
  /** Slot of the formation screen to position in a fight, both from 1. */
  static readonly UI_PET_POSITION_MAP_FIGHT_POSITION = FIGHT_POSITION_OF_SLOT;

  /** A material for composing, which never fights. */
  static petIsCommon(cfgId: number): boolean {
    return Boolean(VQPetTbl.getCfg(cfgId)?.common);
  }

  /** Whether the entry of a lineup stands for the hero. */
  static petDataIsMe(entry: { id: number } | null | undefined): boolean {
    return entry?.id === HERO_ID;
  }

  /** Markup; empty without a row. */
  static parseSkillDesc(skillId: number, level = 0, isShort = false, forcedColour = ""): string {
    const row = VQSkillClientTbl.getCfg(skillId);
    return fillSkillText((isShort ? row?.desc2 : row?.desc) ?? "", level, forcedColour);
  }

  static showSkillStar(cell: SkillStars, level: number, grade: number): void {
    const isBig = level > MOST_SMALL_STARS;
    cell.m_star.itemRenderer = (_, star) => (star.m_style.selectedIndex = grade - 1);
    cell.m_star.numItems = level;
    cell.m_bigStar.title = String(level);
    cell.m_bigStar.m_style.selectedIndex = grade - 1;
    cell.m_starNum.selectedIndex = isBig ? 1 : 0;
  }

  static openOthersPet(pet: DeputyGS2C, owner?: SharedUserData | null): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTipsPetPreviewView, {
      args: [pet, owner, PetShowType.Other],
      showAni: enumWindowAniType.Scale,
    });
  }

  /** Whether it can rise, and if not, why. Only the next level's cost counts, whatever the target. */
  static checkCanUp(pet: DeputyGS2C | null | undefined, targetLv = 0): Verdict {
    if (!pet) return [false, ""];
    const verdict = PetMgr.checkLvUpCondition(pet, targetLv || pet.lv + 1);
    if (!verdict[0]) return verdict;
    const cost = VQPetLvTbl.getCfg(pet.cfgId, pet.lv + 1)?.getCost() ?? [];
    return game.DataCenter?.ins.chkItemCostEnough(cost, false) ? verdict : [false, "消耗不足"];
  }

  static checkLvUpCondition({ cfgId }: DeputyGS2C, targetLv: number): Verdict {
    if (!VQPetLvTbl.getCfg(cfgId, targetLv)) return [false, "当前已满级"];
    const grade = game.DataCenter?.ins.getShipGrade() ?? 0;
    return targetLv > grade ? [false, "灵兽等级不能超过角色等级"] : [true, ""];
  }

  /** Whether it can be composed, and from which pets. None can. */
  static checkCanCompose2(_pet: DeputyGS2C): [ok: boolean, materials: DeputyGS2C[]] {
    return [false, []];
  }

  static findFormationPetHaveSameBreed(cfgId: number): boolean {
    const breed = VQPetTbl.getCfg(cfgId)?.breed;
    const lineup = game.DataCenter?.ins.getDeputyLineUp(true) ?? [];
    return lineup.some((pet) => pet.id !== HERO_ID && VQPetTbl.getCfg(pet.cfgId)?.breed === breed);
  }

  /** A lesser pet is presented once on a device; `skip` spends that once without a show. */
  static isNeedShowSpecial(cfgId: number, skip = false): boolean {
    const row = VQPetTbl.getCfg(cfgId);
    if (!row) return false;
    if (row.quality >= PetMgr.PET_QUALITY_S) return !skip;
    const { _localPetKey: key } = PetMgr.ins;
    const shown = LocalUtil.getAnyLocal<number[]>(key) ?? [];
    if (shown.includes(cfgId)) return false;
    LocalUtil.setAnyLocal(key, [...shown, cfgId]);
    return !skip;
  }

  readonly _localPetKey = "vq_shownPets";

  checkTalentCanUp(_pet: DeputyGS2C): boolean {
    return false;
  }
}

declare module "../../game" {
  interface Game {
    PetMgr: typeof PetMgr;
  }
}
game.PetMgr = PetMgr;
