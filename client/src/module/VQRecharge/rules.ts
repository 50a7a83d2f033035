/** What the top-ups' screens and the server both judge by. */
import { VQRechargeTbl } from "../../tbl";

const { TOP_UP } = VQRechargeTbl;

/** A seal opens a double reward anew: only that of the top-ups is ever used up. */
export function whyNoSeal(
  kind: number | undefined,
  { firstIdArr }: { firstIdArr: readonly number[] },
): string | undefined {
  const isUsed =
    kind === TOP_UP && VQRechargeTbl.getAllCfg(TOP_UP).some(({ id }) => firstIdArr.includes(id));
  return isUsed ? undefined : "不需要重置奖励";
}
