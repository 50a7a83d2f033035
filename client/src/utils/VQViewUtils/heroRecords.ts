/*
 * Reads names, friendship rows and magic weapons of fighters out of their records and the
 * configuration tables. Nothing is kept between calls. The functions for weapon slots work on a
 * given record, or on the player's own from the data centre, and pass over empty slots. Where a
 * manager is not yet loaded, the result is an empty list.
 */
import { ActorType, MonsterSubType } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import type { AntiqueUserData, VQ_EquipPos } from "../../../message/vq/VQAntiqueMsg";
import { game } from "../../game";
import { petName } from "../../module/VQPet/rules/looks";
import {
  VQAntiqueTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipStarTbl,
  VQHQ2Tbl,
  VQMonsterTbl,
  VQNPCPartnerTbl,
  VQPartnerAppearanceTbl,
} from "../../tbl";

interface Actor {
  initParams: { type: ActorType; skills: readonly { id: number; lv: number }[] };
}

/**
 * The type is tested first because cfgID points into the monster sheet for some types only. A
 * guild boss gives false, though its name comes from that same sheet.
 */
export const isBigBoss = (type: ActorType, cfgID: number): boolean =>
  type === ActorType.Monster && VQMonsterTbl.getCfg(cfgID)?.subType === MonsterSubType.BOSS;

/** Empty for a unit whose row is missing. */
export function getActorName(params: ActorInitParams): string {
  if (params.type === ActorType.Hero) return params.name;
  if (params.type === ActorType.Partner)
    return VQPartnerAppearanceTbl.getCfg(params.apprID)?.name ?? "";
  if (params.type === ActorType.Pet)
    return petName(params.cfgID, params.petTalentData?.selectTalent);
  // The types left over here find their name by cfgID. A new actor type needs an entry, or the
  // index below gives undefined and getCfg throws.
  const sheets = {
    [ActorType.Monster]: VQMonsterTbl,
    [ActorType.GuildBoss]: VQMonsterTbl,
    [ActorType.NPC]: VQNPCPartnerTbl,
    [ActorType.Ghost]: VQHQ2Tbl,
  };
  return sheets[params.type].getCfg(params.cfgID)?.name ?? "";
}

/** The partner whose friendship has taught a pet this skill. */
export function getFriendshipConfigs(
  { initParams: { type, skills } }: Actor,
  skillID: number,
): { starCFG: VQFriendshipStarTbl; friendCFG: VQFriendshipLedgerTbl } | undefined {
  // The star row is found by skill and level together, so the level must come from the pet's own
  // list. An actor that is no pet, a skill it lacks or a missing row makes the whole result
  // undefined.
  const skill = type === ActorType.Pet ? skills.find(({ id }) => id === skillID) : undefined;
  const starCFG = skill && VQFriendshipStarTbl.getCFGBySkillIDAndSkillLV(skill.id, skill.lv);
  const friendCFG = starCFG && VQFriendshipLedgerTbl.getCfg(starCFG.npc_id);
  return starCFG && friendCFG && { starCFG, friendCFG };
}

const usedSlots = ({ equipPos1 }: AntiqueUserData): VQ_EquipPos[] =>
  Object.values(equipPos1).filter(({ antiqueId }) => antiqueId);

/** The player's own active slots that hold a magic weapon. */
export function getUsedAntiques(): VQ_EquipPos[] {
  const self = game.DataCenter?.ins.selfVo;
  return self ? usedSlots(self.vq_antique) : [];
}

/** A teammate's magic weapons. */
export function getValidAntiqueInfos(info: {
  antiqueIds: Readonly<Record<number, number>>;
  antiqueLvs: Readonly<Record<number, number>>;
}): { antiqueID: number; antiqueLV: number }[] {
  // Ids and levels share their slot keys: ids of {1: 501, 2: 0, 3: 502} leave slots 1 and 3, whose
  // levels are read under 1 and 3.
  return Object.entries(info.antiqueIds)
    .filter(([, id]) => id)
    .map(([key, antiqueID]) => ({ antiqueID, antiqueLV: info.antiqueLvs[Number(key)] }));
}

export function getHeroAntiqueInfos(
  vq_antique: AntiqueUserData,
): { antiqueID: number; star: number; damageType: number }[] {
  return usedSlots(vq_antique).map(({ antiqueId }) => ({
    antiqueID: antiqueId,
    star: vq_antique.antiquesStar[antiqueId] ?? 0,
    damageType: VQAntiqueTbl.getCfg(antiqueId)?.element ?? 0,
  }));
}

export function getHeroAntiqueSuitInfos(
  vq_antique: AntiqueUserData,
): { suitID: number; wearCount: number; minQuality: number }[] {
  const suits = game.VQMagicWeaponMgr?.getActiveSuitDatas(vq_antique) ?? [];
  return suits.map(({ suitId, wearCount, minQuality }) => ({
    suitID: suitId,
    wearCount,
    minQuality,
  }));
}
