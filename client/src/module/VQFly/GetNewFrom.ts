/** Where a newly shown pet or treasure came from. */
export enum GetNewFrom {
  /** Its showcase resumes the exploration when it closes. */
  VQDrop = 1,
  LotteryMsg = 2,
  Turntable = 3,
}
