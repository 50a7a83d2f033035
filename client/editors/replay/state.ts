import { storage } from "../../../engine";
import type { ActorInitParams } from "../../message/fight/actorParams";
import type { UnitInitInfo } from "../../message/fight/turnRecords";
import type { Vec2 } from "../../src/module/combat/core/rect";
import {
  type Combat,
  Positions,
  type TurnInputFrame,
  type TurnRecord,
} from "../../src/module/combat/logic";
import type { CombatLayers, CombatPlayer } from "../../src/module/combat/playback";
import type { LocalWorld } from "../../src/module/combat/world/LocalWorld";
import type { ShownFight } from "../battle/ShownFight";
import type { DuiContext } from "../dui";

const cLastSave = "combatReplayEditor";

export enum EditorMode {
  /** A battle world that simulates as it is watched, and notes what the player does. */
  LocalSim,
  /** A battle that has been simulated whole. */
  Replay,
}

/** Who fights. */
export interface Settings {
  levelID: number;
  /** A monster for each place of the board, or 0. */
  redUnits: number[];
  /** "0", "1" for the hero, or a pet with its level: "10104:30". */
  blueUnits: string[];
  /** The hero stays out, and with him the dog and the lamp. */
  onlyPets: boolean;
  /** The player's own pets, as he has raised them. */
  truePets: boolean;
}

/** All that its battle needs to begin anew, whatever is set up for the next one. */
export interface ShownReplay {
  redParams: ActorInitParams[];
  blueParams: ActorInitParams[];
  uidToInitInfos: Map<number, UnitInitInfo>;
  turns: TurnRecord[];
  bgURL: string | undefined;
}

export interface GEditor extends Settings {
  dui: DuiContext;
  layers: CombatLayers;
  mode: EditorMode;
  world: LocalWorld | undefined;
  player: CombatPlayer | undefined;
  /** The bars and banners of either. */
  shown: ShownFight | undefined;
  pause: boolean;
  /** Time runs faster until this turn is reached. */
  resumeOnTurn: number | undefined;
  /** Pauses where this turn begins. */
  stopOnTurn: number | undefined;
  /** The last turn has been shown. */
  isOver: boolean;
  autoInput: boolean;
  inputs: TurnInputFrame[];
  replayCombat: Combat | undefined;
  replayTurns: TurnRecord[];
  /** The replay on screen, and what happens in each of its turns. */
  replay: ShownReplay | undefined;
  turnTexts: string[][];
  turnsOffset: Vec2;
  inputsOffset: Vec2;
}

export function load(): Settings {
  return settingsFrom(storage.getItem(cLastSave) ?? "") ?? emptySettings();
}

export function save(settings: Settings): void {
  storage.setItem(cLastSave, JSON.stringify(settingsOf(settings)));
}

export function settingsOf(from: Settings): Settings {
  const { levelID, redUnits, blueUnits, onlyPets, truePets } = from;
  return { levelID, redUnits, blueUnits, onlyPets, truePets };
}

/** None when the text is not that of settings. */
export function settingsFrom(text: string): Settings | undefined {
  try {
    const saved = JSON.parse(text) as Settings;
    const { levelID, redUnits, blueUnits, onlyPets, truePets } = saved;
    const isWhole =
      Number.isInteger(levelID) &&
      isFull(redUnits, Number.isInteger) &&
      isFull(blueUnits, (unit) => typeof unit === "string");
    if (!isWhole) return undefined;
    return { levelID, redUnits, blueUnits, onlyPets: !!onlyPets, truePets: !!truePets };
  } catch {
    return undefined;
  }
}

function emptySettings(): Settings {
  return {
    levelID: 0,
    redUnits: Array<number>(Positions.Num).fill(0),
    blueUnits: Array<string>(Positions.Num).fill("0"),
    onlyPets: false,
    truePets: false,
  };
}

function isFull(list: unknown, test: (entry: unknown) => boolean): boolean {
  return Array.isArray(list) && list.length === Positions.Num && list.every(test);
}
