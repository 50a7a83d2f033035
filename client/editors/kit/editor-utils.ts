/** How the combat tools speak of units and blows. */
import { Camps, DamageEffectFlags } from "../../message/enums";
import type { TEDamage } from "../../message/fight/turnRecords";
import type { CombatPlayer } from "../../src/module/combat/playback";

/** Asks for the coloured form of the sign before it. */
const AS_EMOJI = "\uFE0F";

/**
 * Both can be set in one blow; their texts are then joined with "+" in this order.
 */
const AVOIDED: [DamageEffectFlags, string][] = [
  [DamageEffectFlags.Dodge, `闪避⚡${AS_EMOJI}`],
  [DamageEffectFlags.Block, `格挡🛡${AS_EMOJI}`],
];

/**
 * Places count from 0 but are named from 1: pos 0 in the Red camp gives "怪1", in another camp
 * "我1". An id that no actor has gives "未知".
 */
export function getActorDebugName({ actors }: Pick<CombatPlayer, "actors">, uid: number): string {
  const actor = actors.find(({ initParams }) => initParams.uid === uid);
  return actor ? `${actor.camp === Camps.Red ? "怪" : "我"}${actor.pos + 1}` : "未知";
}

/**
 * A critical, deadly blow of 120 on Red's pos 0 gives "怪1受到暴击伤害[-120点],嘎了" and the skull. Nothing
 * was avoided there, so that empty piece is filtered out and leaves no stray comma.
 */
export function getTEDamageDesc(
  player: Pick<CombatPlayer, "actors">,
  { targetUID, damage, flags }: Pick<TEDamage, "targetUID" | "damage" | "flags">,
): string {
  const avoided = AVOIDED.flatMap(([flag, text]) => (flags & flag ? text : [])).join("+");
  const kind = flags & DamageEffectFlags.Critical ? "暴击伤害" : "伤害";
  const pieces = [avoided, `受到${kind}[-${damage}点]`];
  if (flags & DamageEffectFlags.Kill) pieces.push(`嘎了☠${AS_EMOJI}`);
  return getActorDebugName(player, targetUID) + pieces.filter(Boolean).join(",");
}
