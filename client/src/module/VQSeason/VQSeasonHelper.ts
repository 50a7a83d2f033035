export enum SeasonState {
  None = 0,
  Ended = 3,
}

export interface SeasonStatus {
  id: number;
  state: SeasonState;
}

/** @standIn The seasons. */
export class VQSeasonHelper {
  /** No season runs. */
  static getSeasonStatus(): SeasonStatus {
    return { id: 0, state: SeasonState.None };
  }
}
