/** "3/8" in markup for a dark ground or an outline: the first number is green once it is enough. */
export function ownedOfNeeded(
  owned: number,
  needed: number,
  write: (count: number) => string = String,
): string {
  return `[color=${owned >= needed ? "#2EFF42" : "#FF4040"}]${write(owned)}[/color]/${write(needed)}`;
}
