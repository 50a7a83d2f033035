import { single } from "../../single";

class LastShown {
  itemId = 0;
  x = 0;
  y = 0;
}

/** The item that the old book has shown last, and where on the stage its icon was. */
export const lastShown = (): LastShown => single(LastShown);
