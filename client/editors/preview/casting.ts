/** The two figures, and a cast from one onto the other. */
import { CastType, DamageEffectFlags, DamageOrHealType, EffectTiming } from "../../message/enums";
import { TACast, TEDamage, TurnData } from "../../message/fight/turnRecords";
import { getTargetCamp } from "../../src/module/combat/core/utils";
import { Camps } from "../../src/module/combat/logic";
import * as combat_player from "../../src/module/combat/playback";
import { standAtEase } from "../../src/module/combat/playback/movement";
import { ShownFight } from "../battle/ShownFight";
import {
  BLUE_ID,
  createActorInitParamsFromActorSelection,
  type GEditor,
  type PreviewSelection,
  RED_ID,
} from "./state";

const LIFE = 100;
/**
 * Far above `LIFE`, so one hit is enough.
 */
const TEST_DAMAGE = 10_000;

/** Both stand there, or nobody. */
export function refreshPlayer(editor: GEditor): void {
  const { layers, caster, target } = editor;
  editor.shown?.dispose();
  // Cleared before the two sides are checked, so that no old player remains when one of them has
  // nobody.
  editor.shown = editor.player = undefined;
  const red = createActorInitParamsFromActorSelection(target, RED_ID);
  const blue = createActorInitParamsFromActorSelection(caster, BLUE_ID);
  if (!red || !blue) return;
  const player = (editor.player = combat_player.createCombatPlayer(layers, {}));
  combat_player.createActors(player, Camps.Red, [red]);
  combat_player.createActors(player, Camps.Blue, [blue]);
  raiseAll(player);
  editor.shown = new ShownFight(layers, player);
}

/** Each record follows its actor to the other side, with the skill chosen in it. */
export function swapCasterTarget(editor: GEditor): void {
  const { bluePreview, redPreview, caster, target, casterOffset, targetOffset } = editor;
  for (const preview of [bluePreview, redPreview]) {
    const { selfID, targetID, camp } = preview;
    // The old values were read out first, so the ids can trade places. The red preview goes from
    // self 1, target 2 to self 2, target 1, and is stored as the blue one below.
    Object.assign(preview, { selfID: targetID, targetID: selfID, camp: getTargetCamp(camp) });
  }
  // The right-hand values are the constants read at the top, so no assignment sees another's
  // result. The flag makes the frame update rebuild the player after its panels are done.
  Object.assign(editor, {
    caster: target,
    target: caster,
    casterOffset: targetOffset,
    targetOffset: casterOffset,
    bluePreview: redPreview,
    redPreview: bluePreview,
    playerDirty: true,
  });
}

/** In place of the cast before, whose victim gets up for it. */
export function castSkill({ player }: GEditor, preview: PreviewSelection): void {
  const { camp, selfID, targetID, value } = preview;
  // There is no player until both sides have an actor, and no value until a row was chosen.
  if (!player || !value) return;
  const cast = new TACast();
  cast.init(CastType.Normal, selfID, value.id, getTargetCamp(camp), targetID, targetID);
  cast.pushHitTarget(targetID);
  const hit = {
    timing: EffectTiming.Hit,
    targetUID: targetID,
    damage: TEST_DAMAGE,
    hpMax: LIFE,
    flags: DamageEffectFlags.Poison,
    damageType: DamageOrHealType.ShenJi_Bing,
  };
  cast.effects.push(Object.assign(new TEDamage(), hit)); // it leaves no life
  const turn = new TurnData().init(1);
  turn.actions.push(cast);
  turn.blueAliveNum = turn.redAliveNum = 1;

  // An earlier cast still has turn data. It is skipped to its end first and the figures are raised
  // after that; the other way round, the skipped hit could leave the victim down for the new cast.
  if (combat_player.isCombatPlayerHasTurnData(player)) {
    combat_player.skipCombatPlayerTurns(player);
    raiseAll(player);
  }
  combat_player.setCombatPlayerTurns(player, [turn], 0);
}

/**
 * Gives every actor full life again. It serves a new player, a cast that interrupts another, and
 * the frame update once the shown fight reports back.
 */
export function raiseAll({ actors }: combat_player.CombatPlayer): void {
  for (const actor of actors) {
    // Read before the life is reset, since afterwards nobody would count as fallen. An actor that
    // is still up gets its life back but keeps its present movement.
    const hasFallen = actor.hp <= 0;
    Object.assign(actor, { hp: LIFE, hpMax: LIFE });
    if (hasFallen) standAtEase(actor);
  }
}
