import { shortName } from "../../single";
import type * as BattleWorlds from "./battleWorlds";
import type { BattleWorld, CombatLayers } from "./world/BattleWorld";

export type Worlds = typeof BattleWorlds;
export type OnAbort = (isLineCut: boolean) => void;

class CurrentFight {
  world: BattleWorld | undefined = undefined;
  layers: CombatLayers | undefined = undefined;
  /** Who holds the screen, from `reserveFight` to `endFight`. */
  claim: { onAbort: OnAbort; isActiveOpen: boolean } | undefined = undefined;
  /** There once the first fight has been loaded. */
  worlds: Worlds | undefined = undefined;
}

export let GMgr: CurrentFight;
shortName(CurrentFight, (holder) => (GMgr = holder));
