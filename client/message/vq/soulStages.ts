/** One of the first to have reached a stage of a soul lamp. */
export interface StagePioneer {
  username: string;
  nickname: string;
  headIcon: number;
  cLv: number;
  curTitle: number;
  sex: number;
}

/** Who on the server has reached a stage. */
export interface HorcruxStage {
  num: number;
  topArr: StagePioneer[]; // at most ten, the first ahead
}
