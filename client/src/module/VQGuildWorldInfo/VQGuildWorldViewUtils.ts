/** How those who fought are drawn in a report, and what their numbers come to. */
import type { FightSums, UnitSum } from "../../../message/commands";
import { ActorType, UnitType } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { signURL } from "../../../res/ui/VQCommon";
import type { UnitIcon } from "../../../res/ui/VQGuildWorldInfo";
import { VQHQ2Tbl, VQMonsterTbl, VQPetTbl, VQSkinTbl } from "../../tbl";
import { isRestrain } from "../combat/logic/cast/elements";
import { frameUrl } from "../item/rewardLook";

/** By `VQMonster.subType`, from 1. */
const MONSTER_FRAMES = [3, 4, 5];
const [HEAD, CELL] = [0, 1];

/** `hpPercent` is a fraction; without it the bar is not shown. */
export function setUnitIconHPInfo(icon: UnitIcon, hpPercent?: number): void {
  icon.m_c2.selectedIndex = Number(hpPercent !== undefined);
  icon.m_dead.visible = hpPercent === 0;
  icon.m_hp.max = 100;
  icon.m_hp.value = Math.ceil(100 * (hpPercent ?? 0));
}

export function setUnitIcon(icon: UnitIcon, unit: ActorInitParams, hpPercent?: number): void {
  icon.m_c1.selectedIndex = unit.type === ActorType.Hero ? HEAD : CELL;
  icon.m_type.visible = false;
  if (unit.type === ActorType.Hero)
    icon.m_head.setHeroHead(unit.headIcon, unit.level, 0, unit.showPlayerArgs.sex);
  else if (unit.type === ActorType.Monster || unit.type === ActorType.GuildBoss)
    setMonsterHeadIcon(icon, unit.cfgID);
  else if (unit.type === ActorType.Pet) icon.m_cell.setData(unit.cfgID);
  else if (unit.type === ActorType.Ghost)
    icon.m_cell.setData(VQHQ2Tbl.getCfg(unit.cfgID)?.icon ?? 0);
  else if (unit.type === ActorType.Partner) {
    icon.m_cell.m_bg.icon = frameUrl(MONSTER_FRAMES[0]);
    icon.m_cell.m_icon.icon = signURL("dog");
  }
  icon.m_cell.m_count.text = "";
  setUnitIconHPInfo(icon, hpPercent);
}

export function setMonsterHeadIcon(icon: UnitIcon, cfgID: number): void {
  const row = VQMonsterTbl.getCfg(cfgID);
  const skin = VQSkinTbl.getCfg(row?.skin ?? 0);
  icon.m_cell.m_bg.icon = frameUrl(MONSTER_FRAMES[(row?.subType ?? 1) - 1] ?? MONSTER_FRAMES[0]);
  icon.m_cell.m_icon.icon = skin ? `dynamic/icon/${skin.icon}` : "";
  icon.m_type.visible = Boolean(row?.monsterLogo);
  icon.m_type.icon = row?.monsterLogo ? `ui://VQCommon/pettype_${row.monsterLogo}` : "";
}

/** The element of a pet or a monster; all others have none. */
export function getUnitType(unit: ActorInitParams): UnitType {
  if (unit.type === ActorType.Monster)
    return VQMonsterTbl.getCfg(unit.cfgID)?.monsterType ?? UnitType.None;
  if (unit.type === ActorType.Pet) return VQPetTbl.getCfg(unit.cfgID)?.type ?? UnitType.None;
  return UnitType.None;
}

/** Weighs each of the own against each of the enemy's. */
export function getRestrainDesc(blue: readonly UnitType[], red: readonly UnitType[]): string {
  const weigh = (own: UnitType, other: UnitType) =>
    isRestrain(own, other) ? 1 : -Number(isRestrain(other, own));
  const sum = blue.reduce(
    (all, own) => red.reduce((sub, other) => sub + weigh(own, other), all),
    0,
  );
  if (sum >= 5) return "我方阵营完全克制敌方阵营";
  if (sum >= 3) return "我方阵营大致克制敌方阵营";
  if (sum <= -5) return "我方阵营被完全克制";
  if (sum <= -3) return "我方阵营被敌方阵营大致克制";
  return "无克制";
}

export interface UnitLine extends Omit<UnitSum, "uid"> {
  unit: ActorInitParams;
}

/**
 * A unit that was in several of the fights has the sum of all; its life is that after the last one.
 * What a hero's treasures do counts for him; it stands under his number, turned round. So does what
 * a summon does for its summoner.
 */
export function linesOf(
  units: readonly (ActorInitParams | null)[],
  fights: readonly FightSums[],
  side: keyof FightSums,
): UnitLine[] {
  return units.flatMap((unit) => {
    const own = fights.flatMap((fight) => fight[side].filter(({ uid }) => uid === unit?.uid));
    const last = own.at(-1);
    if (!unit || !last) return [];
    const helpers = fights.flatMap((fight) =>
      fight[side].filter(
        ({ uid, summoner = 0 }) => uid === -unit.uid || Math.abs(summoner) === unit.uid,
      ),
    );
    const total = (sums: readonly UnitSum[], key: "damage" | "beDamage" | "heal") =>
      sums.reduce((sum, one) => sum + one[key], 0);
    const all = [...own, ...helpers];
    const { lastHP, maxHP } = last;
    const sums = {
      damage: total(all, "damage"),
      beDamage: total(own, "beDamage"),
      heal: total(all, "heal"),
    };
    return [{ unit, lastHP, maxHP, ...sums }];
  });
}
