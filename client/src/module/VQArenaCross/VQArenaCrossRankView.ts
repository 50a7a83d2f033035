/*
 * Shows the arena's ranking together with the player's own row. On opening it draws what the
 * manager already holds and then asks for a new ranking, whose arrival redraws it by event.
 */
import { UI_VQArenaCrossRankView } from "../../../res/ui/VQArenaCross";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQArenaCrossMgr } from "./VQArenaCrossMgr";

/** Who sits where above the clouds. */
export class VQArenaCrossRankView extends FUIBase<UI_VQArenaCrossRankView> {
  static override ui = UI_VQArenaCrossRankView;

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_ARENA_CROSS_RANK_CHANGED, this, this.refresh)
      .on(EventName.VQ_COMBAT_POWER_CHANGED, this, this.refresh);
    this.refresh();
    VQArenaCrossMgr.ins.askRank();
  }

  private refresh(): void {
    const { my_rank, top_user_list } = VQArenaCrossMgr.ins.rank;
    // Rows look up their rank in top_user_list by index, so players must keep its order and
    // length.
    const players = top_user_list.map(({ userinfo }) => userinfo);
    this.ui.m_ranks.show(
      players,
      ({ combatPower }, at) => ({ rank: top_user_list[at].rank, score: combatPower }),
      { own: { rank: my_rank, score: DC.selfVo.combatPower } },
    );
  }
}
