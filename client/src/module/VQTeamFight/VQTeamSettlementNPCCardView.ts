import { UI_VQTeamSettlementNPCCardView } from "../../../res/ui/VQTeamFight";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { CardTable } from "./CardTable";

/** The cards of every other team fight: they cost nothing, and nobody leaves without his. */
export class VQTeamSettlementNPCCardView extends CardTable<UI_VQTeamSettlementNPCCardView> {
  static override ui = UI_VQTeamSettlementNPCCardView;

  override onEnable(closeHandler?: () => unknown): void {
    super.onEnable(closeHandler);
    this.ui.m_btn_close.visible = false;
    // What he has turned may have been lost with the line: then no card answers him any more.
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, this, () => (this.ui.m_btn_close.visible = true));
  }

  override onCloseView(): void {
    if (!this.isOpened) this.request(-1);
    this.close();
  }

  override onDisable(): void {
    super.onDisable();
    E.ins.event(EventName.VQ_TEAM_NPC_FIGHT_COMPLETED);
  }

  protected override onOwnOpened(): void {
    this.ui.m_btn_close.visible = true;
  }

  protected override turn(pos: number): void {
    this.request(pos);
  }
}
