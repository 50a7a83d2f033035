/** The battle on screen, simulated a turn at a time. */
import { TurnActionType, TurnEffectType } from "../../message/enums";
import { debugLog, getRandomInt } from "../../src/module/combat/core/utils";
import {
  Arena,
  isCombatOver,
  simulateToCondition,
  turnByTurn,
  TurnInput,
  type TurnRecord,
} from "../../src/module/combat/logic";
import { createPlayerOf, ShownFight } from "../battle/ShownFight";
import { getTEDamageDesc } from "../kit/editor-utils";
import { createCombatFromUnitsEditor } from "./params";
import type { CombatEditor, GEditor } from "./state";

const LARGEST_SEED = 2 ** 32 - 1;

export function beginCombat(editor: GEditor, seed = getRandomInt(0, LARGEST_SEED)): void {
  // Read before `endCombat` drops the old state, so a restarted battle keeps its speed; the first
  // one runs at 1.
  const speed = editor.combatEditor?.speed ?? 1;
  // The old fight must go before a new one is built: a `ShownFight` listens for cast events from
  // its constructor on, and two would both answer.
  endCombat(editor);
  editor.unitsEditor.selection = 0;
  const fight = createCombatFromUnitsEditor(editor.unitsEditor, seed, debugLog);
  const player = createPlayerOf(editor.worldLayers, fight.redParams, fight.blueParams);
  const shown = new ShownFight(editor.worldLayers, player);
  const combatEditor: CombatEditor = {
    arena: new Arena(),
    player,
    combat: fight.combat,
    speed,
    turnInput: TurnInput.None,
    shown,
    log: [],
  };
  editor.combatEditor = combatEditor;
  // The first turn is simulated here, because `updateCombatEditor` asks for another only after
  // turns have been played out.
  simulateTurn(editor, combatEditor);
}

/**
 * Without a battle this does nothing, so `beginCombat` can call it every time.
 */
export function endCombat(editor: GEditor): void {
  editor.combatEditor?.shown.dispose();
  editor.combatEditor = undefined;
}

/** As long as turns play, the next one is simulated when the last has been shown. */
export function updateCombatEditor(editor: GEditor, dt: number): void {
  const { combatEditor } = editor;
  if (!combatEditor) return;
  const { player, shown, combat, speed } = combatEditor;
  // The speed counts for this update alone. `finally` takes it off even when the update throws;
  // otherwise the scales would pile up frame after frame.
  player.timeScales.push(speed);
  try {
    // `shown.update` stands first because it must run on each frame, also after the combat is
    // over, when no further turn is simulated.
    if (shown.update(dt) && !isCombatOver(combat)) simulateTurn(editor, combatEditor);
  } finally {
    player.timeScales.pop();
  }
}

function simulateTurn({ autoInput }: GEditor, combatEditor: CombatEditor): void {
  const { arena, combat, shown, player, turnInput } = combatEditor;
  // A waiting input goes before automatic casting. It is cleared on the next line, so it serves
  // one turn, and later turns follow `autoInput` again.
  const input = turnInput || (autoInput ? TurnInput.AutoCast : TurnInput.None);
  combatEditor.turnInput = TurnInput.None;
  const turns = simulateToCondition(arena, combat, turnByTurn, input);
  // The log is replaced, not extended: it holds the latest simulation's first turn, and is ready
  // before that turn is shown.
  combatEditor.log = describe(player, turns[0]);
  shown.play(turns);
}

/**
 * A round's beginning gives one line, such as 第3回合 for round 3. Other actions give text for their
 * damage effects alone; the empty arrays vanish in `flatMap`, so a turn without damage may leave
 * the log empty.
 */
function describe(player: CombatEditor["player"], { actions }: TurnRecord): string[] {
  return actions.flatMap((action) => {
    if (action.type === TurnActionType.RoundBegin) return [`第${action.round}回合`];
    return action.effects.flatMap((effect) =>
      effect.type === TurnEffectType.Damage ? getTEDamageDesc(player, effect) : [],
    );
  });
}
