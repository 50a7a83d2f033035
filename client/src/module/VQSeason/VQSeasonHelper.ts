import { game } from "../../game";

export enum SeasonState {
  None = 0,
  Ended = 3,
}

export interface SeasonStatus {
  id: number;
  state: SeasonState;
}

export class VQSeasonHelper {
  /** No season runs. */
  static getSeasonStatus(): SeasonStatus {
    return { id: 0, state: SeasonState.None };
  }
}

declare module "../../game" {
  interface Game {
    VQSeasonHelper: typeof VQSeasonHelper;
  }
}
game.VQSeasonHelper = VQSeasonHelper;
