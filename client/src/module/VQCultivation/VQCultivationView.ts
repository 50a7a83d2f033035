/*
 * Shows the three cultivated parts beside the hero, his combat power and the stage they share.
 * onAwake builds a panel for each part, and refresh redraws these panels and then the figures from
 * DC.selfVo. onDisable ends what the panels have under way but keeps them, so that onEnable can
 * refresh the same ones.
 */
import { UI_VQCultivationView } from "../../../res/ui/VQCultivation";
import { UIAniEm } from "../../Enum";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQRoleCultivationSuitTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { Cultivation } from "./Cultivation";
import { suitURL } from "./suitURL";

const HERO_SCALE = 1.7;

/** The terrace on which the hero sits and grows. */
export class VQCultivationView extends FUIBase<UI_VQCultivationView> {
  static override ui = UI_VQCultivationView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_CULTIVATION_REFRESH,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.STOCK_CHANGED,
  ];

  private panels: Cultivation[] = [];

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui } = this;
    for (const panel of this.panels) panel.refresh();
    const { shipLvSuit } = DC.selfVo;
    // Without a row for the stage, both the button and the picture are hidden.
    const suit = VQRoleCultivationSuitTbl.getAllCfg().find(({ grade }) => grade === shipLvSuit);
    ui.m_fight.title = `战力   ${StringUtils.convertNum(DC.getHeroPower())}`;
    ui.m_suit.set({ title: `共鸣${shipLvSuit}重`, visible: suit !== undefined });
    ui.m_img_suit.set({ url: suit ? suitURL(suit.icon) : "", visible: suit !== undefined });
  }

  override onAwake(): void {
    const { ui } = this;
    // Parts count from 1: m_part1 at index 0 becomes part 1, whose level is shipLvArr[0].
    this.panels = [ui.m_part1, ui.m_part2, ui.m_part3].map(
      (panel, at) => new Cultivation(panel, at + 1, ui.m_fight),
    );
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_suit.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCultivationSuitView, {
        destroyOther: false,
      }),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    this.refresh();
    void showLocalPlayer(this.ui.m_container, HERO_SCALE).then(([hero]) =>
      hero?.play(UIAniEm.Idle, true),
    );
  }

  override onDisable(): void {
    // This also clears the level last asked for, which realUp would otherwise refuse to ask for
    // again.
    for (const panel of this.panels) panel.end();
    // Cultivation starts its flights under this same name.
    VQFlyMgr.inst.clearTween(UINameConst.VQCultivationView.uiName);
  }
}
