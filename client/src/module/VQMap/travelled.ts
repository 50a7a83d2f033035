import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";

const PLACE = [CustomIndexEm.VQBigMap, CustomKey.VQBigMapTravelNode] as const;

/** The furthest node to which the player has seen himself travel; 0 before the first. */
export const travelledNode = (): number => DC.getCustomData<number>(...PLACE) ?? 0;

export function noteTravel(node: number): void {
  if (node > travelledNode()) DC.setCustomData(...PLACE, node);
}
