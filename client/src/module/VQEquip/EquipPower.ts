import { eUnionWonderType } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import type { FormationOne } from "../../../message/game/FormationMsg";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type { EquipPos } from "../../../message/game/UserEquipMsg";
import type { PetTalenData } from "../../../message/game/userPetTalenMsg";
import { DC, UserDataVo } from "../../manager/DataCenter";
import { type AttrMap, type AttrPair, VQPetTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { WHOLE } from "../VQProp/attributes";
import { petProps, petTalentOf } from "../VQProp/fightProps";
import {
  lineupPets,
  lineupPower,
  type PowerRates,
  powerRates,
  rolePower,
  unitPower,
} from "../VQProp/power";
import { flatWonderBonus, steppedWonderBonus } from "../VQProp/wonders";
import { EquipData } from "./EquipData";
import { EquipLooks } from "./EquipLooks";
import { scoreBy } from "./rules/score";

/** The levels of the wonder `jiaoban` whose skills raise equipment. */
const FLAT_WONDER_LEVEL = 20;
const STEPPED_WONDER_LEVEL = 30;

/** The second subject of `EquipMgr`: power, scores, and which piece is the better one. */
export abstract class EquipPower extends EquipLooks {
  /** They hold for one state of the player; between changes they are swept only to stay small. */
  protected readonly scores = new Map<string, number>();
  private readonly scorers = new Map<number, (piece: EquipGS2C) => number>();
  private scoredState = "";

  /** What these attributes give the player, with the share that his lineup has in them. */
  getPower(record: SharedUserData, props: Readonly<AttrMap>): number {
    return rolePower(record, props);
  }

  /** Of one unit. */
  resetPower(props: Readonly<AttrMap>, shipGrade: number): number {
    return unitPower(props, shipGrade);
  }

  getPRateAndIgn(key: string, index: number): PowerRates {
    return powerRates(key, index);
  }

  /** What the piece adds to the player's power in its slot, whether it is worn there or not. */
  getScore(piece: EquipGS2C): number {
    const state = stateOfPower(DC.selfVo);
    if (state !== this.scoredState) {
      this.scoredState = state;
      this.scores.clear();
      this.scorers.clear();
    }
    const { cfgId, pos, pv, affixArr, affixMutilArr, affixArr2, affixArr3 } = piece;
    const key = [cfgId, pos, pv, affixArr, affixMutilArr, affixArr2, affixArr3].join(" ");
    let score = this.scores.get(key);
    if (score === undefined) {
      const scorer = this.scorers.get(pos) ?? scoreBy(DC.selfVo, pos);
      this.scorers.set(pos, scorer);
      this.scores.set(key, (score = scorer(piece)));
    }
    return score;
  }

  judgeEquipIsBetter(piece: EquipGS2C): boolean {
    const worn = ownSlots().find((slot) => slot.idx === piece.pos)?.equArr[0];
    return !worn || this.getScore(piece) > this.getScore(worn);
  }

  /** All but the best of each slot; of equals, the last one counts as the best. */
  filterWeakerEquipsByPos(pieces: readonly EquipGS2C[]): EquipGS2C[] {
    return [...pieces]
      .sort((a, b) => a.pos - b.pos || this.getScore(a) - this.getScore(b))
      .filter((piece, at, sorted) => sorted.at(at + 1)?.pos === piece.pos);
  }

  checkBetterEquipByPos(pos: number): boolean {
    return DC.getBagData().equipArr.some(
      (piece) => piece.pos === pos && this.judgeEquipIsBetter(piece),
    );
  }

  getBodyEquips(): EquipGS2C[] {
    return ownSlots().flatMap((slot) => slot.equArr.slice(0, 1));
  }

  getEquipPosArr(record: SharedUserData): EquipData[] {
    if (record instanceof UserDataVo) return DC.getEquipPosArr(0);
    return record.equipData.equipPosArr.map((slot) => new EquipData().refresh(slot.idx, slot));
  }

  getEquipTotalLv(): number {
    return this.getBodyEquips().reduce(
      (sum, { cfgId }) => sum + (this.getConfig(cfgId)?.title ?? 0),
      0,
    );
  }

  /** 0.05 is five per cent. */
  getEquipAddValue3(): [icon: string, factor: number] {
    const { jiaoban } = eUnionWonderType;
    const icon = VQGuildMgr.getWonderSkillIcon(jiaoban, FLAT_WONDER_LEVEL, true);
    return [icon, flatWonderBonus(jiaoban, FLAT_WONDER_LEVEL) / WHOLE];
  }

  getEquipAddValue4(): number {
    const levels = this.getEquipTotalLv();
    return steppedWonderBonus(eUnionWonderType.jiaoban, STEPPED_WONDER_LEVEL, levels) / WHOLE;
  }

  getDeputProp(pet: DeputyGS2C, ownerProps: Readonly<AttrMap>, record: SharedUserData): AttrPair[] {
    return petProps(pet, ownerProps, record);
  }

  /** In the lineup, or in the bag where the record has one. */
  getDeputyById(record: SharedUserData, id: number): DeputyGS2C | null {
    const inBag = record instanceof UserDataGS2C ? record.bagData.deputyBagData.deputyArr : [];
    return [...lineupPets(record), ...inBag].find((pet) => pet.id === id) ?? null;
  }

  getPetScore(record: SharedUserData = DC.selfVo): number {
    return lineupPower(record);
  }

  /** How many pets of a type would stand there without `excludedId` and with `added`. */
  GetFormationTypeCount(
    record: SharedUserData,
    formation: FormationOne | null | undefined,
    type: number,
    excludedId = 0,
    added?: DeputyGS2C | null,
  ): number {
    if (!formation || type === 0) return 0;
    const standing = formation.deputyId
      .filter((id, at) => formation.idx[at] && id !== excludedId)
      .map((id) => this.getDeputyById(record, id));
    return [...standing, added].filter((pet) => pet && VQPetTbl.getCfg(pet.cfgId)?.type === type)
      .length;
  }

  getPetTalentData(
    record: Partial<SharedUserData> | null | undefined,
    front: number | null,
    groupA: number | null,
    groupB: number | null,
  ): PetTalenData | null {
    return petTalentOf(record, front, groupA, groupB);
  }
}

/** Whatever changes the worth of an attribute changes the power too. */
function stateOfPower({ combatPower, shipGrade, propFight1, equipData }: SharedUserData): string {
  const { ATK, DEF, HP } = propFight1;
  const worn = equipData.equipPosArr.map(({ equArr }) => equArr.at(0)?.id);
  return [combatPower, shipGrade, ATK, DEF, HP, worn].join(" ");
}

function ownSlots(): EquipPos[] {
  return DC.getUserEquipData().equipPosArr;
}
