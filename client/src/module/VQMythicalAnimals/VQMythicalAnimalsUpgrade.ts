/*
 * Wraps three page objects around the content parts of one panel and enables the one that
 * controller m_c1 selects. Opening data goes straight to the appearance page before that page is
 * selected, because showPage passes none on. Later changes of the controller come back through
 * showPage.
 */
import { UI_VQMythicalAnimalsUpgrade } from "../../../res/ui/VQMythicalAnimals";
import { FUIBase } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ShrineView } from "./ShrineView";
import { VQMythicalAnimalsUpgradeContent1 } from "./VQMythicalAnimalsUpgradeContent1";
import { VQMythicalAnimalsUpgradeContent2 } from "./VQMythicalAnimalsUpgradeContent2";
import { VQMythicalAnimalsUpgradeContent3 } from "./VQMythicalAnimalsUpgradeContent3";

const APPEARANCE = 1;

/** Stage, appearance and attributes. `[true]` opens it on the change of looks. */
export class VQMythicalAnimalsUpgrade extends ShrineView<UI_VQMythicalAnimalsUpgrade> {
  static override ui = UI_VQMythicalAnimalsUpgrade;

  /**
   * The order must match the controller's pages: showPage uses its index as a position here, and
   * so does APPEARANCE.
   */
  readonly pages = [
    new VQMythicalAnimalsUpgradeContent1(),
    new VQMythicalAnimalsUpgradeContent2(),
    new VQMythicalAnimalsUpgradeContent3(),
  ] as const;

  override onAwake(): void {
    super.onAwake();
    const { ui, pages } = this;
    pages[0].wrap(ui.m_content1);
    pages[1].wrap(ui.m_content2);
    pages[2].wrap(ui.m_content3);
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.mythicalAnimalsUpgrade);
  }

  override onEnable(dataArr?: [showsChange: boolean, skinId?: number]): void {
    const { m_c1 } = this.ui;
    if (dataArr?.[0]) {
      this.pages[APPEARANCE].enable(dataArr);
      m_c1.selectedIndex = APPEARANCE;
    }
    // The listener is added after the selection above, so the direct call below shows the page
    // that is already selected.
    m_c1.onChanged(this, this.showPage);
    this.showPage();
  }

  private showPage(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_c1.selectedIndex);
  }
}
