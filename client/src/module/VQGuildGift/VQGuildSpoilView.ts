import { UI_VQGuildSpoilView } from "../../../res/ui/VQGuildYard";
import { goTo } from "../VQTask/goTo";
import { GiftPage } from "./GiftPage";
import { VQGuildGiftMgr } from "./VQGuildGiftMgr";

/** The panel of the guild's map. */
const GUILD_MAP = 1258;

/** What the members' fights have brought home. */
export class VQGuildSpoilView extends GiftPage<UI_VQGuildSpoilView> {
  static override ui = UI_VQGuildSpoilView;

  protected readonly areSpoils = true;
  protected readonly logged = "点击战利品一键领取";

  protected get takenToday(): number {
    return VQGuildGiftMgr.ins.giftSpoilReceiveCount;
  }

  protected onClickGo(): void {
    goTo(GUILD_MAP);
  }
}
