import { circuitSounds } from "./circuits";
import { craftSounds } from "./craft";
import { fightSounds } from "./fight";
import { interfaceSounds } from "./interface";
import { luckSounds } from "./luck";
import { mineSounds } from "./mines";
import { puzzleSounds } from "./puzzles";
import { slingshotSounds } from "./slingshot";
import type { Effect } from "./synth";
import { voices } from "./voices";

export { type Effect, playEffect, takesOf } from "./synth";

/** By the name of their address. */
export const effects: Record<string, Effect> = {
  ...circuitSounds,
  ...craftSounds,
  ...fightSounds,
  ...interfaceSounds,
  ...luckSounds,
  ...mineSounds,
  ...puzzleSounds,
  ...slingshotSounds,
  ...voices,
};
