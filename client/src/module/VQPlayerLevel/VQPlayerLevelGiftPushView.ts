import { PopupType } from "../../../message/enums";
import { UI_VQPlayerLevelGiftPushView } from "../../../res/ui/VQPlayerLevelRoad";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQPlayerLevelTbl } from "../../tbl";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { LevelGiftView } from "./LevelGiftView";

/** The row of `VQGamePanel` that leads to the titles' packs. */
const TITLE_GIFTS = 88;

/** Offers the pack of the player's title. It sells nothing itself. */
export class VQPlayerLevelGiftPushView extends LevelGiftView<UI_VQPlayerLevelGiftPushView> {
  static override ui = UI_VQPlayerLevelGiftPushView;

  override onAwake(): void {
    const { m_blankBtn, m_content } = this.ui;
    m_blankBtn.onClick(this, this.onClosePanel);
    m_content.m_img_touch.onClick(this, () => m_content.m_t0.play());
    m_content.m_btn_buy.onClick(this, this._onClickPurchaseBtn);
    this.curTbl = VQPlayerLevelTbl.getCfg(DC.selfVo.cLv);
    void showLocalPlayer(m_content.m_img_role);
  }

  override onDestroy(): void {
    if (PopupCtrl.ins.isRunningPopOpen(PopupType.VQPlayerLevelGift))
      E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  onRefresh(): void {
    const { m_img_headt, m_img_zi, m_list_award } = this.ui.m_content;
    const pack = this.info?.areaGiftTbl;
    m_img_headt.text = pack?.name ?? "";
    m_img_zi.text = pack?.zi ?? "";
    m_list_award.setData(pack?.reward ?? [], (pair, cell) => this.onAwardItemRender(pair, cell));
  }

  _onClickPurchaseBtn(): void {
    // The next popup comes as this one closes, and must lie over the page.
    JumpView.jump(TITLE_GIFTS);
    this.close();
  }
}
