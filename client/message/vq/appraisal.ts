/** What the master has said of a player's thing. */
export interface AppraisalVerdict {
  username: string;
  nickname: string;
  cfgId: number; // row of `VQPlayinghouseReward`
  guess: number; // what its owner had thought
  time: number;
}

/** The appraisal pavilion as one player finds it. */
export interface Appraisals {
  guess: number; // of the thing that he has handed in this round; 0 for none
  present: number;
  verdicts: AppraisalVerdict[]; // the newest first
}
