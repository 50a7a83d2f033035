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
  }

  override onCloseView(): void {
    this.close();
  }

  override onDisable(): void {
    super.onDisable();
    E.ins.event(EventName.VQ_TEAM_NPC_FIGHT_COMPLETED);
  }

  /** Also after a cut line: the server tells again what he has turned. */
  protected override onOwnOpened(): void {
    this.ui.m_btn_close.visible = true;
  }

  protected override turn(pos: number): void {
    this.request(pos);
  }
}
