import { PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQPlayerlevelGiftTbl } from "../../tbl";
import { PopupExecutor } from "../popup/PopupExecutor";
import { isFree } from "./rules";

/** Offers a new title's pack once, after all else that the title brings. A free one has its dot. */
export class VQPlayerLevelGiftPushCtrl extends PopupExecutor<number> {
  constructor() {
    super(PopupType.VQPlayerLevelGift);
    E.ins.on(EventName.VQ_PLAYER_LEVEL_LVUP_CLOSE, this, this.onTitleShown);
  }

  protected show(level: number): void {
    if (level === DC.selfVo.cLv) this.openView(UINameConst.VQPlayerLevelGiftPushView);
    else this.finish();
  }

  private onTitleShown(): void {
    const gift = VQPlayerlevelGiftTbl.getCfgByArea(DC.selfVo.cLv);
    if (gift && !isFree(gift))
      E.ins.event(EventName.START_POPUP, [PopupType.VQPlayerLevelGift, gift.unlock_level]);
  }
}
