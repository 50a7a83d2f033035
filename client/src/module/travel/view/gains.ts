import { travelArt } from "../../../../res/ui/VQTravel";
import type { ItemPair, TravelEventTbl } from "../../../tbl";

/** The key of a reward that lets the dog walk around events. */
export const CANCEL_KEY = "del";

type Cells = readonly (readonly (number | string)[])[];

const isPoints = ([key]: readonly (number | string)[]): boolean => String(key).includes(CANCEL_KEY);

export const itemPairs = (reward: Cells): ItemPair[] =>
  reward.filter((pair) => !isPoints(pair)) as ItemPair[];

export const pointsIn = (reward: Cells): number => Number(reward.find(isPoints)?.[1] ?? 0);

/** The picture of an event, on the board and in its box. */
export const eventIcon = (row: TravelEventTbl): string =>
  travelArt(`xjmh_icon${row.getType()}${row.special_resources ?? ""}`);
