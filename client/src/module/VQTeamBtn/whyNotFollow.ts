import { isEngaged } from "../combat/engaged";
import { whyNotFree } from "./rules";

/** A letter waits until he has left his team, and the fight. */
export const whyNotFollow = (isInTeam: boolean): string | undefined =>
  whyNotFree(isInTeam) ?? (isEngaged() ? "战斗结束后，方可加入队伍" : undefined);
