/*
 * Shows the opponents in a full window, with ticket buying, a preview of the rank rewards and an
 * animation of the rows. `RivalList` does the drawing and asking, and this class adds the
 * animation, which has to be started after each drawing. New opponents draw the rows again, stock
 * and arena updates only the ticket count, and a new scene closes the window.
 */
import { enumArenaType } from "../../../message/enums";
import { ArenaStartGS2C } from "../../../message/game/ArenaMsg";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { UI_VQArenaChallengeListViewNew } from "../../../res/ui/VQArena";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { ArenaMgr } from "./ArenaMgr";
import { RivalList } from "./RivalList";
import { askToBuyTicket } from "./tickets";

/** Whom the player may challenge. */
export class VQArenaChallengeListViewNew extends FUIBase<UI_VQArenaChallengeListViewNew> {
  static override ui = UI_VQArenaChallengeListViewNew;
  override beginsAnew = true;

  private readonly rivals = new RivalList(this);
  private listAni!: VQListAni;

  override onAwake(): void {
    const { ui, rivals } = this;
    // Made once for the window's list and ended in `onDestroy`; opening and new data only start it
    // again.
    this.listAni = new VQListAni(ui.m_list);
    this.listAni.onAwake();
    ui.m_btn_refresh.onClick(rivals, rivals.onRefresh);
    offer(this, ui.m_btn_buy, () => ArenaMgr.whyNoTicket(), askToBuyTicket);
    ui.m_btn_info.onClick(this, this.onOpenPreview);
  }

  override onEnable(arenaType: enumArenaType = enumArenaType.common): void {
    const { rivals } = this;
    GSMIns.onRecord(ArenaStartGS2C, this, this.onUpdateListData).onRecord(
      JoinNewSceneGS2C,
      this,
      () => this.close(),
    );
    E.ins
      .on(EventName.STOCK_CHANGED, this, () => rivals.refreshTicket())
      .on(EventName.VQ_ARENA_UPDATE, this, () => rivals.refreshTicket());
    rivals.open(arenaType);
    // Has to follow `open`, because `names` is read from the opponents that were stored while
    // drawing.
    this.listAni.onEnable(this.rivals.names);
  }

  override onDestroy(): void {
    this.listAni.onDestroy();
  }

  /**
   * The same order as on opening: draw first, then hand over the names of the rows now shown.
   */
  private onUpdateListData(): void {
    this.rivals.refreshList();
    this.listAni.onEnable(this.rivals.names);
  }

  private onOpenPreview(): void {
    FGUITipsManager.ins.getData(EventName.VQ_ARENA_RANK_REWARD).show();
  }
}
