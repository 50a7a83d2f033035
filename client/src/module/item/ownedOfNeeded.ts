import { StringUtils } from "../../utils/StringUtils";

/** "3/8" in markup for a dark ground or an outline: the first number is green once it is enough. */
export function ownedOfNeeded(owned: number, needed: number): string {
  const colour = owned >= needed ? "#2EFF42" : "#FF4040";
  return `[color=${colour}]${StringUtils.convertNum(owned)}[/color]/${StringUtils.convertNum(needed)}`;
}
