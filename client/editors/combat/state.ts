import type { DisplayNode } from "../../../engine";
import type { Vec2 } from "../../src/module/combat/core/rect";
import type { Arena, Camps, Combat, TurnInput } from "../../src/module/combat/logic";
import type { CombatLayers, CombatPlayer } from "../../src/module/combat/playback";
import type { ShownFight } from "../battle/ShownFight";
import type { DuiContext } from "../dui";
import type { BothCamps, UnitsEditor } from "./camps";

/** What the panel about the unit under the pointer tells. */
export enum PeekFlags {
  None = 0,
  Power = 1,
  Stats = 2,
  Buffs = 4,
  Skills = 8,
  All = 15,
}

/** The battle that is shown. */
export interface CombatEditor {
  arena: Arena;
  player: CombatPlayer;
  combat: Combat;
  speed: number;
  /** For the next simulated turn alone. */
  turnInput: TurnInput;
  shown: ShownFight;
  /** What happened in the turn on screen. */
  log: string[];
}

export interface UnitTotals {
  name: string;
  camp: Camps;
  damage: number;
  beDamage: number;
  heal: number;
  survived: number;
}

/** Many battles of the same camps, each with a seed of its own. */
export interface Profile {
  /** As they stood when it began. */
  camps: BothCamps & Pick<UnitsEditor, "idAllocator">;
  done: number;
  total: number;
  wins: number;
  rounds: number;
  units: Map<number, UnitTotals>;
}

/** What the list to choose units from shows. */
export interface Picker {
  offset: Vec2;
  /** A part of the name or the id. */
  filter: string;
  /** The place of the kind in its row of tabs. */
  kind: number;
}

export interface GEditor {
  testTimes: number;
  root: DisplayNode;
  dui: DuiContext;
  worldLayers: CombatLayers;
  unitsEditor: UnitsEditor;
  combatEditor: CombatEditor | undefined;
  autoInput: boolean;
  peekFlags: PeekFlags;
  /** The run in progress, and the last one that came to its end. */
  profile: Profile | undefined;
  report: Profile | undefined;
  picker: Picker;
  /** How far the middle is scrolled. */
  offset: Vec2;
}
