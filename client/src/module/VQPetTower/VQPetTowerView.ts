/*
 * Hosts three content pages in one window, with the controller `m_c1` deciding which of them is
 * live. Waking ties each page object to its part of the UI and subscribes to the controller;
 * enabling starts the music and shows the selected page, and disabling stops both. The page
 * objects are built together with the view, so they have nothing to draw on until `onAwake` has
 * wrapped them.
 */
import { UI_VQPetTowerView } from "../../../res/ui/PetTower";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ViewMusic } from "../../manager/ViewMusic";
import { PetTowerSettingTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQPetTowerContent1 } from "./VQPetTowerContent1";
import { VQPetTowerContent2 } from "./VQPetTowerContent2";
import { VQPetTowerContent3 } from "./VQPetTowerContent3";

/** The `type` of its rows in `VQGameplayTutorial`. */
const TUTORIAL = 42;

/** The tower's window: storeys, ranking and shop. */
export class VQPetTowerView extends FUIBase<UI_VQPetTowerView> {
  static override ui = UI_VQPetTowerView;
  override blockOther = true;

  /**
   * The position here is the page number of `m_c1`: `showPage` and `onDisable` both index by it,
   * so the two orders must change together.
   */
  readonly pages = [
    new VQPetTowerContent1(),
    new VQPetTowerContent2(),
    new VQPetTowerContent3(),
  ] as const;
  private readonly music = new ViewMusic(this, PetTowerSettingTbl.bgm ?? 0);

  override onAwake(): void {
    const { ui, pages } = this;
    pages[0].wrap(ui.m_content1);
    pages[1].wrap(ui.m_content2);
    pages[2].wrap(ui.m_content3);
    ui.m_c1.onChanged(this, this.showPage);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_help.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.playPetTowerReceive);
  }

  override stepsAhead(): (() => void)[] {
    return this.pages[0].stepsAhead();
  }

  override onEnable(): void {
    this.music.start();
    this.showPage();
  }

  override onDisable(): void {
    this.pages[this.ui.m_c1.selectedIndex].disable();
    this.music.stop();
  }

  private showPage(): void {
    // Runs on enabling as well as on a change of `m_c1`, since reopening on the same tab changes
    // nothing there.
    FUIBase.enableOnly(this.pages, this.ui.m_c1.selectedIndex);
  }
}
