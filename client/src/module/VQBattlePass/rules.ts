/** The passes of thirty days: one rises with the days come, one with exploring, one with the draws. */
import { enumBPType, PassRewardKind, ServerCounter } from "../../../message/enums";
import type { OneBPData } from "../../../message/game/BattlePassMsg";
import type { PassLevel } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";

/** The function that opens them. */
export const PASSES_FUNCTION = 360;

/** What each kind counts. */
export const PASS_COUNTERS: Partial<Record<enumBPType, readonly ServerCounter[]>> = {
  [enumBPType.loginDay]: [ServerCounter.LoginDays],
  [enumBPType.career]: [ServerCounter.Explorations],
  [enumBPType.lottery3]: [ServerCounter.PetDraws, ServerCounter.TreasureDraws],
};

export const PASS_NAMES: Record<enumBPType, string> = {
  [enumBPType.def]: "探索令",
  [enumBPType.loginDay]: "登录令",
  [enumBPType.career]: "探宝令",
  [enumBPType.lottery3]: "寻宝令",
};

/** How many days who has come on so many can still make. A track ends as a day begins. */
export const reachableDays = (come: number, endsAt: number, now: number): number =>
  come + Math.max(0, Math.ceil((endsAt - now) / SECONDS_PER_DAY) - 1);

/** Of a reward on a track. */
export enum PassState {
  NoReceive = 0,
  CanReceive = 1,
  Recevied = 2,
}

export const isPaidTrack = (kind: PassRewardKind): boolean => kind === PassRewardKind.Paid;

export function passState(
  pass: OneBPData,
  { level, exp }: Pick<PassLevel, "level" | "exp">,
  kind: PassRewardKind.Free | PassRewardKind.Paid,
): PassState {
  const isPaid = isPaidTrack(kind);
  if ((isPaid ? pass.r1Arr : pass.rnArr).includes(level)) return PassState.Recevied;
  const isDue = pass.value >= exp && (!isPaid || pass.pay === 1);
  return isDue ? PassState.CanReceive : PassState.NoReceive;
}

/** The tracks that can be claimed at a level, as a request names them; none gives undefined. */
export function claimableKind(
  pass: OneBPData,
  row: Pick<PassLevel, "level" | "exp">,
): PassRewardKind | undefined {
  const { Free, Paid, All } = PassRewardKind;
  const [free, paid] = ([Free, Paid] as const).map(
    (kind) => passState(pass, row, kind) === PassState.CanReceive,
  );
  if (free && paid) return All;
  return free ? Free : paid ? Paid : undefined;
}
