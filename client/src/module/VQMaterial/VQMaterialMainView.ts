/*
 * Lets the player choose a kind of material and shows its land, pile, rewards and the number of
 * piles dug out. The choice is written to `VQMaterialCtr`, where the list, the ranking and the
 * digging view read it, so no kind is passed on when they are opened. A change of tab and each
 * enabling of the view go through `redraw`.
 */
import { Skeleton } from "../../../../engine";
import { UI_VQMaterialMainView } from "../../../res/ui/VQMaterial";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQMaterialSetTbl, VQRaterewardRandomTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { landURL, spineURL } from "./materialLook";
import { VQMaterialCtr } from "./VQMaterialCtr";

const PILE_SCALE = 2;

/** The three places where material is dug, a tab each. */
export class VQMaterialMainView extends FUIBase<UI_VQMaterialMainView> {
  static override ui = UI_VQMaterialMainView;

  private readonly pile = new Skeleton();

  override onAwake(): void {
    const { ui, pile } = this;
    const kinds = VQMaterialSetTbl.getCfgAll();
    const ctr = VQMaterialCtr.ins;
    // Tabs and rows are matched by position, so the table needs at least three rows, in the order
    // of the tabs.
    [ui.m_tab0, ui.m_tab1, ui.m_tab2].forEach((tab, index) => (tab.title = kinds[index].name));
    // `indexOf` compares objects: the controller must hold a row of this very table, or the result
    // is -1.
    ui.m_c1.selectedIndex = kinds.indexOf(ctr.setting);
    ui.m_c1.onChanged(this, () => {
      ctr.setting = kinds[ui.m_c1.selectedIndex];
      this.redraw();
    });
    pile.scaleX = pile.scaleY = PILE_SCALE;
    ui.m_ore.addChild(pile);
    VQCurrencyBar.fill(ui.m_top, ctr.setting.module);
    // The purse below shows the same, and not two kinds through each other.
    this.setUIModule(ctr.setting.module);
    const { VQMaterialListView, VQMaterialRankList, VQMaterialCollectView } = UINameConst;
    ui.m_btn_list.onClick(this, () => JumpView.openNamed(VQMaterialListView.uiName));
    ui.m_btn_rank.onClick(this, () => JumpView.openNamed(VQMaterialRankList.uiName));
    ui.m_btn_go.onClick(this, () => {
      FGUIManager.ins.createOrOpenPanel2(VQMaterialCollectView);
      this.close();
    });
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, pile } = this;
    const { setting } = VQMaterialCtr.ins;
    ui.m_picture.url = landURL(setting);
    pile.load(spineURL(setting.k_spine));
    pile.play(setting.idle_res, true);
    ui.m_present.text = setting.present;
    ui.m_dug.m_value.text = `${VQMaterialCtr.ins.getInfoByTp(setting.type).allCount} 堆`;
    // An id without a row adds no rewards.
    ui.m_rewards.show(
      setting.drop_config.flatMap((id) => VQRaterewardRandomTbl.getCfg(id)?.reward ?? []),
    );
  }
}
