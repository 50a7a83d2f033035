/*
 * Fills the common page of looks with the clothes and passes the chosen outfit to the window
 * around it, which owns the figure and the background. The page itself draws only the background
 * effect. The window is looked up at each use and may be absent, in which case the calls to it do
 * nothing.
 */
import { FashionPropType } from "../../../../message/enums";
import { UI_VQFashionHeroView } from "../../../../res/ui/VQFashion";
import { DC } from "../../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQHeroTbl } from "../../../tbl";
import { canActiveFashionHero, outfitURL } from "../lookStates";
import { type LookRow, PAID, pieceOfLook } from "../rules/looks";
import { VQFashionCtr } from "../VQFashionCtr";
import { FashionPage } from "../VQFashionMainCtrl";
import { loadBgEffect } from "./loadBgEffect";
import { LookPage } from "./LookPage";
import type { VQFashionMainView } from "./VQFashionMainView";

/** The two rows of the role itself, which are no clothes. */
const ROLES = [1, 2];

/** The clothes. The window around the page shows them on the hero. */
export class VQFashionHeroView extends LookPage {
  static override ui = UI_VQFashionHeroView;

  protected readonly kind = FashionPropType.Hero;
  protected readonly page = FashionPage.Hero;
  protected readonly clickWords = "点击英雄时装";

  protected get looks(): readonly LookRow[] {
    // The second tab holds the paid clothes, the first all the others. The list is built anew at
    // each reading, so it follows the tab and the player's sex.
    const isPaidList = this.ui.m_c1.selectedIndex === 1;
    return VQHeroTbl.getAllCfg().filter(
      ({ id, gender, fashion_type }) =>
        !ROLES.includes(id) &&
        (gender === 0 || gender === DC.selfVo.sex) &&
        (fashion_type === PAID) === isPaidList,
    );
  }

  private get window(): VQFashionMainView | undefined {
    return FGUIManager.ins.getPanel(UINameConst.VQFashionMainView.uiName);
  }

  onViewChange(): void {
    this.window?.turn();
  }

  refreshSp(): void {
    // The selection may be 0, with no row behind it; background and effect then get empty paths,
    // and the window falls back to its room.
    const row = VQHeroTbl.getCfg(this.selectId);
    const skinCloth = pieceOfLook(FashionPropType.Hero, this.selectId, DC.selfVo.sex);
    this.window?.showRole({ skinCloth }, row?.show_bj ? `dynamic/fashion/${row.show_bj}.png` : "");
    const effect = row?.show_bj ? `dynamic/uieffect/fashion/${row.show_effect}` : "";
    void loadBgEffect(effect, this.ui.m_effect_bg);
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_change.onClick(this, this.onViewChange);
    this.ui.m_btn_closet.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionClosetView, {
        args: this.selectId,
        destroyOther: false,
      }),
    );
  }

  override onDisable(): void {
    // The stage is shared with the other pages, so the figure and its background are cleared when
    // this page goes.
    this.window?.showRole(undefined, "");
  }

  /** As it would be cut for him or her. */
  protected override pictureOf({ id }: LookRow): string {
    return outfitURL(id);
  }

  /** One that can be activated is, at the first tap; the page follows the server's answer. */
  protected override afterClick({ id }: LookRow): void {
    // The id is already chosen at this point, and the redraw after the answer finds it again. Only
    // a tap that sends nothing has to refresh by itself.
    if (canActiveFashionHero(id)) VQFashionCtr.ins.fashionActive(id, FashionPropType.Hero);
    else this.refresh();
  }
}
