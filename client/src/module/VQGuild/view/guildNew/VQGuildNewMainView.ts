import { UI_VQGuildNewMainView } from "../../../../../res/ui/VQGuild";
import type { PageMainCtrl } from "../../../../manager/FGUI";
import { TabbedWindow } from "../../../VQTask/TabbedWindow";
import { VQGuildNewMainCtrl } from "../../ctrl/VQGuildNewMainCtrl";
import { closeWithoutGuild } from "../closeWithoutGuild";

export class VQGuildNewMainView extends TabbedWindow<UI_VQGuildNewMainView> {
  static override ui = UI_VQGuildNewMainView;

  protected readonly ctrl: PageMainCtrl = VQGuildNewMainCtrl.ctrl;

  override onEnable(tab?: number): void {
    super.onEnable(tab);
    closeWithoutGuild(this);
  }
}
