/*
 * Holds the two pages in one window and lets the controller `m_c1` choose between them. The pages
 * are wrapped around their parts once on awaking, and the choice is applied on each enabling and
 * each change.
 */
import { UI_VQMythicalAnimalsBloodTalent } from "../../../res/ui/VQMythicalAnimals";
import { FUIBase } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ShrineView } from "./ShrineView";
import { VQMythicalAnimalsBloodView } from "./VQMythicalAnimalsBloodView";
import { VQMythicalAnimalsTalentView } from "./VQMythicalAnimalsTalentView";

/** The window of the bloodlines and the talents. */
export class VQMythicalAnimalsBloodTalent extends ShrineView<UI_VQMythicalAnimalsBloodTalent> {
  static override ui = UI_VQMythicalAnimalsBloodTalent;

  /**
   * The order is a rule: the controller's index picks from this list, 0 for the bloodlines and 1
   * for the talents.
   */
  readonly pages = [new VQMythicalAnimalsBloodView(), new VQMythicalAnimalsTalentView()] as const;

  override onAwake(): void {
    super.onAwake();
    const { ui, pages } = this;
    pages[0].wrap(ui.m_blood);
    pages[1].wrap(ui.m_talent);
    ui.m_c1.onChanged(this, this.showPage);
    VQReddotManager.ins.bindReddot(ui.m_btn_blood.m_red, VQReddotConst.mythicalAnimalsBlood);
    VQReddotManager.ins.bindReddot(ui.m_btn_talent.m_red, VQReddotConst.mythicalAnimalsTalent);
  }

  override onEnable(): void {
    // Enabling the window need not change the controller, so the chosen page is applied here as
    // well.
    this.showPage();
  }

  private showPage(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_c1.selectedIndex);
  }
}
