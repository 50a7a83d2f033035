/** Of some things a second one is of no use: the server takes it for its worth as soon as it comes. */
import { DC } from "../../manager/DataCenter";
import type { ItemKey } from "../../tbl";
import { hasEnoughOf } from "../VQDogHouse/rules";
import { hangsThere } from "../VQFashion/rules/looks";
import { isHadForGood } from "../VQHeadTitle/rules/achievements";

/** Whether he has the look, title or frame that an item brings, without an end. */
export const hasLook = (key: ItemKey): boolean =>
  hangsThere(DC.selfVo, Number(key)) || isHadForGood(DC.selfVo.titleData, Number(key));

/** The same, or what stands in the dog's home already. */
export const hasForGood = (key: ItemKey): boolean => hasLook(key) || hasEnoughOf(key, DC.selfVo);
