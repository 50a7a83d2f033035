/** How the battle's views tell who somebody is. */
import { ActorType, type Camps } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import {
  VQHQ2Tbl,
  VQMonsterTbl,
  VQNPCPartnerTbl,
  VQPartnerAppearanceTbl,
  VQSkinTbl,
} from "../../tbl";
import { getActorName, isBigBoss } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import type { Actor, CombatPlayer } from "../combat/playback";
import { ItemMgr } from "../item/ItemMgr";
import type { VQHead } from "../VQHead/VQHead";
import { petSkin } from "../VQPet/rules/looks";

/** Dog and lamp watch from the rim: nothing is aimed at their lives. */
export const isOnRim = ({ initParams: { type } }: Pick<Actor, "initParams">): boolean =>
  type === ActorType.Partner || type === ActorType.Ghost;

/** Those of a camp who have a life to lose: no soul, dog or lamp. */
export function fightersOf(player: CombatPlayer, camp: Camps): Actor[] {
  return player.actors.filter(
    (actor) => actor.camp === camp && actor.initParams.uid >= 0 && !isOnRim(actor),
  );
}

/** Who stands for a camp: its team's leader, else a hero, else its boss, else the first of its monsters, else the strongest. */
export function leaderOf(player: CombatPlayer, camp: Camps): Actor | undefined {
  const fighters = fightersOf(player, camp);
  const heroes = fighters.filter(({ initParams }) => initParams.type === ActorType.Hero);
  return (
    heroes.find(({ initParams: hero }) => "isLeader" in hero && hero.isLeader) ??
    heroes.at(0) ??
    fighters.find(({ initParams: one }) => "cfgID" in one && isBigBoss(one.type, one.cfgID)) ??
    fighters.find(({ initParams }) => initParams.type === ActorType.Monster) ??
    fighters.sort((a, b) => b.hpMax - a.hpMax).at(0)
  );
}

export function showActorHead(head: VQHead, actor: Actor): void {
  const { initParams, level } = actor;
  if (initParams.type === ActorType.Hero)
    return head.setHeroHead(initParams.headIcon, level, 0, initParams.showPlayerArgs.sex);
  head.setHeroHead(0, isOnRim(actor) ? 0 : level);
  if (initParams.type === ActorType.Ghost) {
    head.m_icon.icon = ItemMgr.getItemIcon(VQHQ2Tbl.getCfg(initParams.cfgID)?.icon ?? 0);
    return;
  }
  // In a ring belongs a round picture, not the one for cells.
  const name = VQSkinTbl.getCfg(skinOf(initParams) ?? 0)
    ?.icon?.split("/")
    .at(-1);
  head.m_icon.icon = name ? VQResUrlEm.npcHeadIcon + name : "";
}

export function showLeader(
  side: { m_head: VQHead; m_name: { text: string } },
  leader: Actor | undefined,
): void {
  side.m_name.text = leader ? getActorName(leader.initParams) : "";
  if (leader) showActorHead(side.m_head, leader);
  else side.m_head.clear();
}

function skinOf(params: ActorInitParams): number | undefined {
  if (params.type === ActorType.Pet)
    return petSkin(params.cfgID, params.petTalentData?.selectTalent);
  if (params.type === ActorType.NPC) return VQNPCPartnerTbl.getCfg(params.cfgID)?.skinId;
  if (params.type === ActorType.Partner) return VQPartnerAppearanceTbl.getCfg(params.apprID)?.skin;
  const isMonster = params.type === ActorType.Monster || params.type === ActorType.GuildBoss;
  return isMonster ? VQMonsterTbl.getCfg(params.cfgID)?.skin : undefined;
}
