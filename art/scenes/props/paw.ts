import { path } from "../../svg";
import { dots } from "../brush";

/** The mark of the house: about 60 wide, around 0, 0. */
export const pawPrint = (colour = "#FFF6E0"): string =>
  dots("-22 -4, -8 -20, 9 -20, 22 -4", 8, colour) +
  path("M0-8C14-8 24 8 18 18C12 26 6 20 0 20S-12 26-18 18C-24 8-14-8 0-8Z", colour);
