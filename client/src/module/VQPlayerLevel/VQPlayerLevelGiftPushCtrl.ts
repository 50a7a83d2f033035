import { timer } from "../../../../engine/core";
import { PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPlayerlevelGiftTbl } from "../../tbl";
import { PopupExecutor } from "../popup/PopupExecutor";
import { isFree } from "./rules";

/** By then the view that announces a new title is open, or loads. */
const ANNOUNCED_MS = 1000;

/** Offers a new title's pack once, after all else that the title brings. A free one has its dot. */
export class VQPlayerLevelGiftPushCtrl extends PopupExecutor<number> {
  private isDue = false;

  constructor() {
    super(PopupType.VQPlayerLevelGift);
    E.ins
      .on(EventName.ON_PLAYER_LV_UP, this, this.onLevelUp)
      .on(EventName.VQ_PLAYER_LEVEL_LVUP_CLOSE, this, this.onTitleShown);
  }

  owes(level: number): [number, number] {
    return [level, level];
  }

  isPointless(level: number): boolean {
    return level !== DC.selfVo.cLv;
  }

  protected show(level: number): void {
    if (this.isPointless(level)) this.finish();
    else this.openView(UINameConst.VQPlayerLevelGiftPushView);
  }

  /** Without a title page that is still open, or without the answer, nothing announces the title. */
  private onLevelUp(): void {
    this.isDue = true;
    const { uiName } = UINameConst.VQPlayerLevelLvUpViewNew;
    timer.once(ANNOUNCED_MS, this, () => {
      const manager = FGUIManager.ins;
      if (!manager.getActivePanel(uiName) && !manager.isUIOpening(uiName)) this.onTitleShown();
    });
  }

  private onTitleShown(): void {
    if (!this.isDue) return;
    this.isDue = false;
    const gift = VQPlayerlevelGiftTbl.getCfgByArea(DC.selfVo.cLv);
    if (gift && !isFree(gift))
      E.ins.event(EventName.START_POPUP, [PopupType.VQPlayerLevelGift, gift.unlock_level]);
  }
}
