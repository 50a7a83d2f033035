/** A player's progress in the circuit activity. The activity's record carries it as JSON. */
export class DianluData {
  /** Of the run to which it belongs. */
  id = "";
  group = "";
  startTime = 0;
  /** The paid track is bought. */
  isVip = false;
  /** The last level solved. */
  level = 0;
  /** What has been claimed, 1 or 0 for each reward: [free track, paid track]. */
  milestoneReward: number[][] = [];
  /** The server's own mark: nothing is left to claim. */
  rewardClear = false;
}
