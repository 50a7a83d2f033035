import { UI_VQGuildMirageView } from "../../../res/ui/VQGuildMirage";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { MirageBoard } from "./MirageBoard";

/** The pier of the mirage, as one comes to it over the map. */
export class VQGuildMirageView extends MirageBoard {
  static override ui = UI_VQGuildMirageView;

  override onEnable(): void {
    closeWithoutGuild(this);
    this.ui.m_cars.visible = false; // their road is on the other side
    super.onEnable();
  }
}
