import { UI_VQGambleStoneBarrageView } from "../../../res/ui/VQGambleStoneCommon";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { PlayerContainer } from "./PlayerContainer";

/** The crowd of a stone sale, over its screen. Taps go through it. */
export class VQGambleStoneBarrageView extends FUIBase<UI_VQGambleStoneBarrageView> {
  static override ui = UI_VQGambleStoneBarrageView;

  readonly players = new PlayerContainer();

  override onAwake(): void {
    this.ui.touchable = false;
    this.players.wrap(this.ui.m_players);
  }

  override onEnable(): void {
    this.players.enable();
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.followRoom);
  }

  override onDisable(): void {
    this.players.disable();
  }

  /** A way into the room that is open already brings it forward, past its crowd. */
  private followRoom(top: string): void {
    const { VQGambleStoneView, VQGambleStoneAuctionMainView } = UINameConst;
    const isRoom = [VQGambleStoneView, VQGambleStoneAuctionMainView].some((r) => r.uiName === top);
    const { pageNameOrderList: names } = FGUIManager.ins;
    if (isRoom && names.indexOf(top) > names.indexOf(this.ui.name))
      FGUIManager.ins.bringForward(this.ui.name);
  }
}
