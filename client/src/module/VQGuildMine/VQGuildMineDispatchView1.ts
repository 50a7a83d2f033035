import { UI_VQGuildMineDispatchView1 } from "../../../res/ui/VQGuildMine";
import { SiteDispatch } from "./SiteDispatch";

/** The pets for a site of the player's own. */
export class VQGuildMineDispatchView1 extends SiteDispatch<UI_VQGuildMineDispatchView1> {
  static override ui = UI_VQGuildMineDispatchView1;
}
