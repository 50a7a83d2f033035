import { VQFlipLine as Dash } from "../../../res/ui/VQFlipFootball";

/** A dash of the line by which one aims. */
export class VQFlipLine {
  readonly ui = Dash.create();
}
