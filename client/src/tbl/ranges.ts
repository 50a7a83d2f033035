/** Whether [low, high] holds the value, both ends included; [place] is a range of one. */
export function inRange(range: readonly number[] | null, value: number): boolean {
  return !!range && range[0] <= value && value <= (range[1] ?? range[0]);
}
