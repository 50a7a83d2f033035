/*
 * Puts the record of a turn into lines of text, in the order of its actions. A cast set off by
 * another is described by the same function, so its lines follow at the point where it happened.
 */
import { TurnActionType, TurnEffectType } from "../../message/enums";
import type { TurnAction, TurnRecord } from "../../message/fight/turnRecords";
import type { CombatPlayer } from "../../src/module/combat/playback";
import { VQSkillClientTbl } from "../../src/tbl";
import { getActorDebugName, getTEDamageDesc } from "../kit/editor-utils";

/** A line for each cast, and one for each blow. */
export function describeTurn(player: CombatPlayer, { actions }: TurnRecord): string[] {
  // Actions with nothing to tell add no line, so the result can be empty.
  return actions.flatMap((action) => describeAction(player, action));
}

function describeAction(player: CombatPlayer, action: TurnAction): string[] {
  if (action.type === TurnActionType.RoundBegin) return [`第${action.round}回合`];
  const lines: string[] = [];
  if (action.type === TurnActionType.Cast) {
    // A skill without a table entry is named by its ID.
    const name = VQSkillClientTbl.getCfg(action.skill)?.name ?? action.skill;
    lines.push(`${getActorDebugName(player, action.uid)}施放${name}`);
  }
  for (const effect of action.effects) {
    if (effect.type === TurnEffectType.Damage) lines.push(getTEDamageDesc(player, effect));
    if (effect.type === TurnEffectType.Cast) lines.push(...describeAction(player, effect.cast));
  }
  return lines;
}
