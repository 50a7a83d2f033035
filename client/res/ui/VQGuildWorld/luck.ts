import { component, stack } from "../../../../engine";
import { banner } from "../VQCommon";

/** Floats over the guild's world when luck makes a gift to a wonder count for more. */
export const img_godLucky = component(
  "VQGuildWorld",
  "img_godLucky",
  stack(
    { width: 760, height: 240 },
    { banner: banner("鸿运当头", "reward", { left: 0, right: 0, centerY: 0 }) },
  ),
);
