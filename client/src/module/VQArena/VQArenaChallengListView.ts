/*
 * Puts the opponents of the record's arena into a dialog and leaves their drawing to `RivalList`.
 * An `ArenaStartGS2C` record draws the rows again, while stock and arena updates touch only the
 * ticket count. `JoinNewSceneGS2C` closes the dialog.
 */
import { ArenaStartGS2C } from "../../../message/game/ArenaMsg";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { UI_VQArenaChallengListView } from "../../../res/ui/VQArena";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { VQArenaChallengListData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { RivalList } from "./RivalList";

/** The same opponents in a dialog of the tips. */
export class VQArenaChallengListView extends TipsBase<
  UI_VQArenaChallengListView,
  VQArenaChallengListData
> {
  static override ui = UI_VQArenaChallengListView;
  override beginsAnew = true;

  private readonly rivals = new RivalList(this);

  override onAwake(): void {
    const { ui, rivals } = this;
    // The list is passed as the caller, since `onRefresh` reads its own `arenaType` and cooldown.
    ui.m_btn_refresh.onClick(rivals, rivals.onRefresh);
  }

  override onEnable(record: VQArenaChallengListData): void {
    super.onEnable(record);
    const { rivals } = this;
    GSMIns.onRecord(ArenaStartGS2C, this, () => rivals.refreshList()).onRecord(
      JoinNewSceneGS2C,
      this,
      this.closePanel,
    );
    E.ins
      .on(EventName.STOCK_CHANGED, this, () => rivals.refreshTicket())
      .on(EventName.VQ_ARENA_UPDATE, this, () => rivals.refreshTicket());
    // Comes last, so that the listeners stand before the opponents are asked for.
    rivals.open(record.arenaType);
  }
}
