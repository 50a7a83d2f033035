/** The buffs that an actor shows, and what they do to its looks. */
import { tweenMs } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { BuffEffectType, BuffStatusType, StateType } from "../../../../message/enums";
import type { TEBuffBegin, TEBuffEnd } from "../../../../message/fight/turnRecords";
import { VQBuffEffectTbl, VQBuffTbl } from "../../../tbl";
import { addLink, removeLinks } from "./links";
import {
  type Actor,
  ActorEvents,
  ActorFlags,
  type CombatPlayer,
  SpineViewState,
  VFXFlags,
} from "./records";
import { beginLoopVFX, endLoopVFX } from "./vfx";
import { frozenActor } from "./views";

const CONTROL_VFX_IDS = 2_000_000_000;
/** The height of the figure that loop effects are drawn for. */
const USUAL_HEIGHT = 200;

/** The icons whose sign shines in an element's colour; any other is golden. */
const ELEMENT_ICONS = Object.entries({
  fire: /火|灯|爆|炉|烟花|利爪|剑|攻击|增伤|暴击|吸血/,
  ice: /冰|雪|水|月|盾|守护|格挡|防御|减伤|铠甲/,
  wind: /风|叶|木|云|药|生命|恢复|速度|闪避/,
  violet: /毒|眩晕|束缚|定身/,
});

export interface LoopLook {
  GID: number;
  URL: string;
  /** 0 at the feet, 1 on the head. */
  yOffsetFactor: number;
  scale: number;
}

export function getControlVFXInfo(state: StateType): LoopLook | undefined {
  const GID = CONTROL_VFX_IDS + state;
  if (state === StateType.Dizzy) return { GID, URL: zvCfg.DIZZY_VFX, yOffsetFactor: 1, scale: 1 };
  if (state === StateType.Frozen)
    return { GID, URL: zvCfg.FROZEN_VFX, yOffsetFactor: 0, scale: 0.7 };
  return undefined;
}

export function isFrozenBuff(buffID: number): boolean {
  return VQBuffEffectTbl.getCfgByBuffID(buffID).some(
    ({ buffType, param1 }) => buffType === BuffEffectType.States && param1[0] === StateType.Frozen,
  );
}

/** True when the actor has not shown this kind of buff before. */
export function refreshBuffInfo(
  player: Pick<CombatPlayer, "logicRound">,
  actor: Actor,
  { id, buffID, layer, life, level }: Omit<TEBuffBegin, "init" | "type" | "timing" | "targetUID">,
): boolean {
  const row = VQBuffTbl.getCfg(buffID);
  if (!row) return true;
  const { statusType } = row;
  const now = { stackNum: layer, endRound: player.logicRound + row.buffTime - life, level };
  const shown = actor.buffs.find((buff) => buff.buffID === buffID);
  actor.buffInstances.set(id, buffID);
  actor.events |= ActorEvents.BuffsChanged;
  if (shown) Object.assign(shown, now);
  else {
    actor.buffs.push({ buffID, ...now, order: statusType, statusType });
    actor.buffs.sort((a, b) => a.order - b.order);
  }
  return !shown;
}

/** The entry goes with the last buff of its kind. */
export function removeBuffInfo(
  actor: Actor,
  { id, buffID }: Pick<TEBuffEnd, "id" | "buffID">,
): void {
  actor.buffInstances.delete(id);
  if ([...actor.buffInstances.values()].includes(buffID)) return;
  actor.buffs = actor.buffs.filter((buff) => buff.buffID !== buffID);
  actor.events |= ActorEvents.BuffsChanged;
}

/** For what a unit has for good: the sign of its icon, which sinks into him. Nothing for other buffs. */
export function getInbornVFX(buffID: number): string | undefined {
  const row = VQBuffTbl.getCfg(buffID);
  if (!row) return undefined;
  const { statusType, buffTime, icon } = row;
  const isInborn =
    statusType === BuffStatusType.LastingGood ||
    (statusType === BuffStatusType.Special && !buffTime);
  if (!isInborn) return undefined;
  const [element] = ELEMENT_ICONS.find(([, icons]) => icons.test(icon)) ?? ["plain"];
  return `${element}_sign_${icon}`;
}

/** The effects that loop on whoever bears a buff. */
export function getBuffLooks(buffID: number): LoopLook[] {
  const looks = VQBuffEffectTbl.getCfgByBuffID(buffID)
    .filter(({ buffType }) => buffType === BuffEffectType.States)
    .flatMap(({ param1 }) => getControlVFXInfo(param1[0]) ?? []);
  const row = VQBuffTbl.getCfg(buffID);
  if (!row?.buffVFX) return looks;
  const yOffsetFactor = (row.buffVFXYRatio ?? 0) / 100;
  return [...looks, { GID: buffID, URL: row.buffVFX, yOffsetFactor, scale: row.buffVFXScale || 1 }];
}

/** Brings loops, frost, banishment and links in line with the list of buffs. */
export function refreshBuffLooks(player: CombatPlayer, actor: Actor): void {
  const { view } = actor;
  const ids = actor.hp > 0 ? actor.buffs.map(({ buffID }) => buffID) : [];
  // Two buffs with the same effect show it once.
  const looks = [...new Map(ids.flatMap(getBuffLooks).map((look) => [look.URL, look])).values()];
  for (const id of actor.buffVFXs) if (!looks.some(({ GID }) => GID === id)) fadeOut(actor, id);
  for (const { GID, URL, yOffsetFactor, scale } of looks) {
    if (actor.buffVFXs.has(GID) || !view.sk) continue;
    actor.buffVFXs.add(GID);
    // What stands around a figure grows with it, in steps, so that figures share its pixels.
    const size =
      yOffsetFactor > 0 ? 1 : Math.max(1, Math.round((2 * view.height) / USUAL_HEIGHT) / 2);
    const y = -view.height * yOffsetFactor;
    beginLoopVFX(actor, player, GID, URL, 0, y, scale * size, view.defaultDir, VFXFlags.ActorTop);
  }

  const isFrozen = ids.some(isFrozenBuff);
  if (isFrozen !== Boolean(actor.flags & ActorFlags.Frozen)) {
    actor.flags ^= ActorFlags.Frozen;
    frozenActor(view, isFrozen);
  }
  const isPhased = ids.some((id) => hasEffect(id, BuffEffectType.Sheep));
  view.state = isPhased ? SpineViewState.Phased : SpineViewState.Normal;
  refreshLinks(player, actor);
}

function fadeOut(actor: Actor, id: number): void {
  actor.buffVFXs.delete(id);
  const vfx = actor.loopVFXs.get(id);
  const ms = VQBuffTbl.getCfg(id)?.buffVFXEndTime;
  const onComplete = () => endLoopVFX(actor, vfx);
  if (ms && vfx?.sk) tweenMs.to(vfx.sk, { alpha: 0 }, ms, { onComplete });
  else onComplete();
}

/** Those of a camp who share their damage stand in a chain. */
function refreshLinks(player: CombatPlayer, { camp }: Actor): void {
  const mates = player.actors.filter((actor) => actor.camp === camp && actor.hideFlags === 0);
  const chain = mates.filter(
    ({ hp, buffs }) =>
      hp > 0 && buffs.some(({ buffID }) => hasEffect(buffID, BuffEffectType.ShareDamage)),
  );
  const nextOf = (actor: Actor) =>
    chain.includes(actor) ? chain[chain.indexOf(actor) + 1] : undefined;
  const stale = mates.filter((actor) => actor.view.links[0]?.target !== nextOf(actor));
  stale.forEach(removeLinks);
  for (const actor of stale) {
    const next = nextOf(actor);
    if (next) addLink(player, actor, next);
  }
}

function hasEffect(buffID: number, type: BuffEffectType): boolean {
  return VQBuffEffectTbl.getCfgByBuffID(buffID).some(({ buffType }) => buffType === type);
}
