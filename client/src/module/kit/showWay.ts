import type { UIProgressBar } from "../../../../engine";

/** Shows `value` of what the next step needs. Who stands at the last one needs nothing, and reads so. */
export function showWay(
  bar: UIProgressBar,
  value: number,
  need: number | undefined,
  full = "已满级",
): void {
  bar.set(need ? { max: need, value } : { max: 1, value: 1 });
  if (!need && bar.titleType !== "none") bar.text = full;
}
