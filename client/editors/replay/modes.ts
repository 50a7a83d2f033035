/** The battle on screen: one that is simulated as it goes, or one that is known to its end. */
import { clock } from "../../../engine";
import {
  Arena,
  getUnitInitInfos,
  simulateToEndWithInputs,
  TurnInput,
} from "../../src/module/combat/logic";
import type { UnitInitInfo } from "../../message/fight/turnRecords";
import * as combat_player from "../../src/module/combat/playback";
import { LocalWorld } from "../../src/module/combat/world/LocalWorld";
import { VQMainLevelTbl } from "../../src/tbl";
import { createPlayerOf, ShownFight } from "../battle/ShownFight";
import { createCamps, type ReplayCamps } from "./camps";
import { EditorMode, type GEditor, type ShownReplay } from "./state";
import { describeTurn } from "./turnTexts";

const FAST = 10;

export type ReplayDatas = Pick<ReplayCamps, "idAllocator" | "redParams" | "blueParams"> & {
  uidToInitInfos: Map<number, UnitInitInfo>;
};

/** What the player does in it is written down anew. */
export function beginLocalSim(editor: GEditor): void {
  endMode(editor, true);
  const { combat, redParams: red, blueParams: blue } = createCamps(editor);
  const options = { bgURL: groundOf(editor), finishCallback: () => (editor.isOver = true) };
  const world = new LocalWorld(editor.layers, { combat, red, blue }, options);
  const shown = new ShownFight(editor.layers, world.player);
  Object.assign(editor, { mode: EditorMode.LocalSim, world, shown });
}

/** The battle of the settings and inputs as they stand. */
export function beginReplay(editor: GEditor): void {
  const datas = generateReplayDatas(editor);
  showReplay(editor, { ...datas, turns: editor.replayTurns, bgURL: groundOf(editor) });
}

/** From its first turn. */
function showReplay(editor: GEditor, replay: ShownReplay): void {
  endMode(editor);
  const { redParams, blueParams, uidToInitInfos, turns, bgURL } = replay;
  const player = createPlayerOf(editor.layers, redParams, blueParams, bgURL);
  combat_player.setActorsPowers(player, uidToInitInfos);
  const shown = new ShownFight(editor.layers, player);
  Object.assign(editor, { mode: EditorMode.Replay, player, shown, replay });
  editor.turnTexts = turns.map((turn) => describeTurn(player, turn));
  shown.play(turns);
}

/** The battle's last round ends it at the latest, also when nobody can be beaten. */
export function generateReplayDatas(editor: GEditor): ReplayDatas {
  const { combat, ...datas } = createCamps(editor);
  const uidToInitInfos = getUnitInitInfos(combat);
  editor.replayCombat = combat;
  editor.replayTurns = simulateToEndWithInputs(new Arena(), combat, editor.inputs, combat.roundMax);
  return { ...datas, uidToInitInfos };
}

/** Time goes on at its usual pace, whatever was being skipped. */
export function endMode(editor: GEditor, clearInputs = false): void {
  editor.world?.destroy();
  editor.shown?.dispose();
  editor.world = editor.player = editor.shown = editor.replay = undefined;
  editor.resumeOnTurn = editor.stopOnTurn = undefined;
  editor.pause = editor.isOver = false;
  clock.timeScale = 1;
  if (clearInputs) editor.inputs.length = 0;
}

export function getModePlayer({ mode, world, player }: GEditor): GEditor["player"] {
  return mode === EditorMode.LocalSim ? world?.player : player;
}

export function updateEditorWorld(editor: GEditor, dt: number): void {
  const { world, shown, pause, resumeOnTurn } = editor;
  const player = getModePlayer(editor);
  if (!player || pause) return;
  if (resumeOnTurn !== undefined && (editor.isOver || hasReached(player, resumeOnTurn)))
    editor.resumeOnTurn = undefined;
  clock.timeScale = resumeOnTurn === undefined ? 1 : FAST;
  if (world) {
    if (editor.autoInput) castAutomatically(editor, world);
    world.update(dt, 1);
    shown?.follow();
  } else if (shown?.update(dt)) editor.isOver = true;
  const { stopOnTurn } = editor;
  if (stopOnTurn === undefined || !(editor.isOver || hasReached(player, stopOnTurn))) return;
  setPause(editor, true);
  editor.resumeOnTurn = undefined;
}

export function setPause(editor: GEditor, pause: boolean): void {
  editor.pause = pause;
  editor.stopOnTurn = undefined;
  if (pause) clock.timeScale = 1;
}

/** Plays up to where the next turn begins. */
export function step(editor: GEditor): void {
  const player = getModePlayer(editor);
  setPause(editor, false);
  editor.resumeOnTurn = undefined;
  editor.stopOnTurn = player && player.globalTurnIndex + 1;
}

/** Hurries to a turn, and pauses there. One that has passed is reached from the start. */
export function goToTurn(editor: GEditor, turn: number): void {
  const { player, replay } = editor;
  if (!player || !replay) return;
  if (player.globalTurnIndex >= turn) showReplay(editor, replay);
  setPause(editor, false);
  editor.resumeOnTurn = editor.stopOnTurn = turn;
}

/** In the turn after the one on screen, for which only the last tap counts. */
export function castBigSkill({ world, inputs }: GEditor, slot: number): void {
  if (!world?.castBigSkill(slot)) return;
  const [frame, input] = [world.combat.turn, TurnInput.CastBigSkill1 + slot];
  const noted = inputs.find((entry) => entry.frame === frame);
  if (noted) noted.input = input;
  else inputs.push({ frame, input });
}

function castAutomatically({ inputs }: GEditor, world: LocalWorld): void {
  const frame = world.combat.turn;
  world.autoCastBigSkill();
  if (inputs.at(-1)?.frame !== frame) inputs.push({ frame, input: TurnInput.AutoCast });
}

function hasReached(player: combat_player.CombatPlayer, turn: number): boolean {
  return !combat_player.isSimulating(player) && player.globalTurnIndex >= turn;
}

function groundOf({ levelID }: GEditor): string | undefined {
  return VQMainLevelTbl.getCfg(levelID)?.battleBg;
}
