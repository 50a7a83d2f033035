/*
 * Lists the season's top climbers with points, grade and wins, and the player's own place beside
 * them. It draws from LadderMgr.rank and draws again when a new ranking arrives.
 */
import { UI_VQLadderRankView } from "../../../res/ui/VQLadderBattle";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { LadderMgr } from "./LadderMgr";

/** Who has climbed highest this season. */
export class VQLadderRankView extends FUIBase<UI_VQLadderRankView> {
  static override ui = UI_VQLadderRankView;

  override onEnable(): void {
    E.ins.on(EventName.LADDER_BATTLE_RANK_CHANGED, this, this.refresh);
    // Shows the ranking already held, so the page need not wait for the answer to askRank; the
    // listener above is in place before that question goes out.
    this.refresh();
    LadderMgr.inst.askRank();
  }

  private refresh(): void {
    const { my_rank, top_user_list } = LadderMgr.inst.rank;
    this.ui.m_ranks.show(
      top_user_list,
      ({ rank, duan_exp, win_count, total_count }) => ({
        rank,
        score: duan_exp,
        detail: `${LadderMgr.inst.getLadderGradeName(duan_exp)} · ${win_count}胜/${total_count}场`,
      }),
      { own: { rank: my_rank, score: DC.selfVo.tiantiData.duan_exp } },
    );
  }
}
